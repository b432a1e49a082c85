using PDLX.Gameplay.Race;
using PDLX.RaceEvents;

namespace PDLX.Analytics;

/// <summary>Follows each race of the player for the statistics.</summary>
public interface IRaceAnalytics
{
    /// <param name="finalTargetWinRate">How often the player should beat such an opponent; -1 when nobody was matched.</param>
    void InitializeForRace(
        AbstractRaceEvent raceEvent,
        RacingGameManager racingGameManager,
        int lossStreakAtStart,
        float finalTargetWinRate
    );

    /// <summary>Reports a race that was left before its end.</summary>
    void CheckPendingAnalytics();
}
