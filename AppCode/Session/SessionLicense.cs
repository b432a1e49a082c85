using PDLX.GameData;
using PDLX.Ladder;
using PDLX.RaceEvents;
using PDLX.Services;
using static PDLX.RaceEvents.RaceEventPoolSaveData;

namespace PDLX.Session;

/// <summary>Whoever has won all its races has the licence.</summary>
public sealed class SessionLicense : ILicenseProgress
{
    private readonly RaceEvent[] events;

    public SessionLicense(AppConfiguration configuration, RaceControlService race, IRaceResults results)
    {
        events = configuration.LicenseEvents.GetItems<RaceEvent>();
        race.RaceOver += (result, _, duration) =>
        {
            if (results.CurrentLicenseEvent?.GetRaceResult(result, duration, progress: null) == RaceResult.PlayerWon)
                CurrentEventIndex++;
        };
    }

    public int CurrentEventIndex { get; private set; }

    public bool IsLicenseComplete => CurrentEventIndex >= events.Length;

    /// <summary>Null once the licence is complete.</summary>
    public RaceEvent? CurrentEvent => events.ElementAtOrDefault(CurrentEventIndex);

    /// <summary>For a player who needs no lessons.</summary>
    public void Complete() => CurrentEventIndex = events.Length;
}
