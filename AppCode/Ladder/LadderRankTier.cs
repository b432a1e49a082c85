using Lattix.Saving;

namespace PDLX.Ladder;

/// <summary>One rank of the ladder.</summary>
public sealed class LadderRankTier
{
    /// <summary>1 is the lowest.</summary>
    public int Rank { get; set; }

    /// <summary>Points that it takes.</summary>
    public int MinPoints { get; set; }

    /// <summary>Ranks of one group look alike.</summary>
    public int RankGroupIndex { get; set; }

    /// <summary>For reaching it; empty for none.</summary>
    public RewardData Reward { get; set; } = new();
}
