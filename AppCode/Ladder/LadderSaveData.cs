using Lattix.Saving.Serialization;

namespace PDLX.Ladder;

/// <summary>Where a player stands on the ladder.</summary>
public sealed class LadderSaveData : ReflectionSerializable
{
    /// <summary>The bar has nothing to show.</summary>
    public const float NothingPending = -1f;

    public float Points { get; set; }

    /// <summary>What the races of the running event have brought. It counts when the event ends.</summary>
    public float PointsOfCurrentEvent { get; set; }

    /// <summary>Such as 202612; 0 before the first month.</summary>
    public int LastResetYearMonth { get; set; }

    /// <summary>The month that the clock showed before it was set back; otherwise 0.</summary>
    public int YearMonthBeforeSetBack { get; set; }

    /// <summary>Those of this month, in rising order.</summary>
    public List<int> ClaimedRewardMilestoneRanks { get; private set; } = [];

    /// <summary>Rewards up to here belong to earlier months.</summary>
    public int MonthStartRank { get; set; }

    public int HighestRankReachedSinceReset { get; set; }

    // What the bar has not shown yet.

    [TrivialValue(NothingPending)]
    public float BarNormalizedBeforePendingUi { get; set; } = NothingPending;

    public float PointsBeforePendingUi { get; set; }

    public float PointsAfterPendingUi { get; set; }

    public int PendingPositiveTrophyVisualCount { get; set; }

    /// <summary>For a list that comes from somewhere else.</summary>
    public void SortClaimedMilestones() => ClaimedRewardMilestoneRanks.Sort();
}
