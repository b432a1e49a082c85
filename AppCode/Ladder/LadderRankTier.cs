using Lattix.Saving;

namespace PDLX.Ladder;

/// <summary>One rank of the ladder.</summary>
public sealed class LadderRankTier
{
    /// <summary>1 is the lowest.</summary>
    public int Rank { get; set; }

    /// <summary>Points needed for this rank.</summary>
    public int MinPoints { get; set; }

    /// <summary>Ranks of one group look alike.</summary>
    public int RankGroupIndex { get; set; }

    /// <summary>Paid once a month for reaching the rank; may be empty.</summary>
    public RewardData Reward { get; set; } = new();
}
