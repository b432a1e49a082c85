using PDLX.Analytics;
using PDLX.Gameplay.Race;
using PDLX.RaceEvents;
using static PDLX.RaceEvents.RaceEventPoolSaveData;

namespace PDLX.Session;

/// <summary>Writes down the races of this session.</summary>
public sealed class SessionRaceLog : IRaceAnalytics
{
    private readonly List<Entry> races = [];

    public IReadOnlyList<Entry> Races => races;

    public void InitializeForRace(
        AbstractRaceEvent raceEvent,
        RacingGameManager racingGameManager,
        int lossStreakAtStart,
        float finalTargetWinRate
    )
    {
        var entry = new Entry(raceEvent.ID, lossStreakAtStart, finalTargetWinRate);
        races.Add(entry);
        racingGameManager.RaceOver += (result, _, _) => entry.Result = result;
    }

    /// <summary>What a session leaves unfinished ends with it.</summary>
    public void CheckPendingAnalytics() { }

    public sealed record Entry(string EventId, int LossStreak, float TargetWinRate)
    {
        /// <summary>None while the race runs, or when it was quit.</summary>
        public RaceResult Result { get; set; }
    }
}
