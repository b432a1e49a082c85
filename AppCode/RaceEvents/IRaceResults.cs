using Lattix.Saving;
using static PDLX.RaceEvents.RaceEventPoolSaveData;

namespace PDLX.RaceEvents;

/// <summary>Knows which event is being raced, how far the player is in it and how the last race ended.</summary>
public interface IRaceResults
{
    /// <summary>The event that the player has chosen.</summary>
    RaceEvent? LastRaceEvent { get; }

    /// <summary>The event of a racing licence, while one is raced.</summary>
    AbstractRaceEvent? CurrentLicenseEvent { get; }

    bool IsRacingLicenseEvent { get; }

    /// <summary>Null outside events of several races.</summary>
    RaceEventProgress? CurrentMultiRaceProgress { get; }

    /// <summary>A race that has not ended counts as quit.</summary>
    RaceResult LastRaceResult { get; }

    /// <summary>How many races against matched opponents were lost in a row.</summary>
    int CurrentLossStreak { get; }

    void SetNextRaceEvent(RaceEvent raceEvent);

    /// <summary>For a race that could not be built.</summary>
    void CancelRace();

    /// <summary>What the last race has brought in; null for nothing.</summary>
    RewardData? GetLastRaceResultRewards();

    /// <summary>Takes the last result as seen.</summary>
    void ApplyLastRaceResult();
}
