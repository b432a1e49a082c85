using Engine.Assets;
using Lattix.Badges;
using Lattix.Saving;
using PDLX.FlyingCoins;

namespace PDLX.Ladder;

/// <summary>The ranks that players climb each month, and by which points.</summary>
public sealed class LadderConfiguration : DataAsset
{
    public const int RankCount = 50;

    /// <summary>The first and the last ranks look different from those between, which change their look every five.</summary>
    public const int LadderRankGroupCount = 11;

    private static readonly List<LadderRankTier> UsualRanks = LadderRankTable.CreateRanks();

    /// <summary>The lowest first. Only a complete list counts.</summary>
    public List<LadderRankTier> Ranks { get; set; } = [];

    // The points of a race are rolled between these bounds.

    public float WinPointsMin { get; set; } = 11f;

    public float WinPointsMax { get; set; } = 15f;

    public float LossPointsMin { get; set; } = 13f;

    public float LossPointsMax { get; set; } = 20f;

    /// <summary>Ranks lost at the monthly reset.</summary>
    public int MonthlyRankDrop { get; set; } = 20;

    /// <summary>The reset drops nobody below this rank.</summary>
    public int MonthlyFloorRank { get; set; } = 5;

    /// <summary>The trophies that fly into the ladder bar.</summary>
    public CustomFlyingCoinType? LadderFlyingCoinType { get; set; }

    /// <summary>The badge that counts claimable rewards.</summary>
    public BadgeLocation? RewardBadgeLocation { get; set; }

    public Color ClaimableCardColor { get; set; } = new(0.2f, 0.75f, 0.35f);

    public Color ClaimedCardColor { get; set; } = new(0.08f, 0.15f, 0.35f);

    public Color NextCardColor { get; set; } = new(0.2f, 0.45f, 0.85f);

    private List<LadderRankTier> Table => Ranks.Count == RankCount ? Ranks : UsualRanks;

    /// <summary>The visual group of a rank in the built-in table.</summary>
    public static int GetRankGroupIndexForRank(int rank) =>
        rank switch
        {
            < 5 => 0,
            >= RankCount => LadderRankGroupCount - 1,
            _ => ((rank - 5) / 5) + 1,
        };

    /// <summary>All ranks that may have a reward.</summary>
    public static IEnumerable<int> GetOrderedMilestoneRanks() => Enumerable.Range(1, RankCount);

    public int GetRankForPoints(float points) => Math.Max(1, Table.FindLastIndex(tier => points >= tier.MinPoints) + 1);

    public int GetMinPointsForRank(int rank) => rank < 2 ? 0 : Table[Math.Min(rank, RankCount) - 1].MinPoints;

    public int GetMaxLadderPointsThreshold() => GetMinPointsForRank(RankCount);

    /// <summary>How much of the way to the next rank is done, 0 to 1.</summary>
    public float GetNormalizedProgressInCurrentRank(float points) =>
        GetRankForPoints(points) is var rank and < RankCount ? GetProgressFrom(rank, points) : 1f;

    /// <summary>How full a bar is that gives each rank the same room, 0 to 1.</summary>
    public float GetLadderPointsProgressBarFill(float points)
    {
        if (!(points > 0f))
            return 0f;
        if (points >= GetMaxLadderPointsThreshold())
            return 1f;

        var steps = Table.FindIndex(1, tier => tier.MinPoints >= points) - 1;
        return (steps + GetProgressFrom(steps + 1, points)) / (RankCount - 1);
    }

    /// <summary>Null when the rank pays nothing.</summary>
    public RewardData? GetRewardForMilestone(int rank) => FindTier(rank)?.Reward is { Count: > 0 } reward ? reward : null;

    public int GetRankGroupIndex(int rank) => FindTier(rank)?.RankGroupIndex ?? 0;

    /// <summary>Hosted configuration changes single ranks, so all of them are there.</summary>
    protected override void OnLoaded()
    {
        if (Ranks.Count != RankCount)
            Ranks = LadderRankTable.CreateRanks();
        foreach (var tier in Ranks)
            tier.RankGroupIndex = GetRankGroupIndexForRank(tier.Rank);
    }

    private float GetProgressFrom(int rank, float points)
    {
        var (start, end) = (GetMinPointsForRank(rank), GetMinPointsForRank(rank + 1));
        return end > start ? Math.Clamp((points - start) / (end - start), 0f, 1f) : 1f;
    }

    private LadderRankTier? FindTier(int rank) => Table.ElementAtOrDefault(rank - 1);
}
