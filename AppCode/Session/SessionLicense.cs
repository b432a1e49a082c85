using PDLX.Ladder;
using PDLX.Services;
using static PDLX.RaceEvents.RaceEventPoolSaveData;

namespace PDLX.Session;

/// <summary>A few wins make a driver.</summary>
public sealed class SessionLicense : ILicenseProgress
{
    private const int WinsNeeded = 3;

    public SessionLicense(RaceControlService race) =>
        race.RaceOver += (result, _, _) => CurrentEventIndex += result == RaceResult.PlayerWon && !IsLicenseComplete ? 1 : 0;

    public int CurrentEventIndex { get; private set; }

    public bool IsLicenseComplete => CurrentEventIndex >= WinsNeeded;

    /// <summary>For a player who needs no lessons.</summary>
    public void Complete() => CurrentEventIndex = WinsNeeded;
}
