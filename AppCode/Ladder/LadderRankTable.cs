/*
 * Supplies the ranks that LadderConfiguration falls back on when its own list does not have
 * exactly RankCount entries. The rows are built once and serve as templates, from which
 * CreateRanks makes new tiers on each call. A tier's rank and visual group follow from its row's
 * position, so moving a row changes both.
 */
using Lattix.Saving;

namespace PDLX.Ladder;

/// <summary>The built-in ladder: the points that each rank needs, and its reward.</summary>
internal static class LadderRankTable
{
    /// <summary>
    /// The first row is rank 1. Keep RankCount rows, because LadderConfiguration indexes its table
    /// up to that rank, and keep the points rising, because it takes the last row whose MinPoints
    /// are reached as the rank: 100 points pass 83 but not 128, which is rank 3. The empty reward
    /// of the first row makes rank 1 pay nothing.
    /// </summary>
    private static readonly (int MinPoints, RewardData Reward)[] Rows =
    [
        (0, []),
        (40, Crate("BronzeCrate")),
        (83, Cash(50)),
        (128, Crate("BronzeCrate")),
        (176, Cash(150)),
        (226, Crate("BronzeCrate")),
        (279, Cash(50)),
        (335, Crate("BronzeCrate")),
        (393, Cash(50)),
        (454, Crate("RubyCrate")),
        (517, Cash(50)),
        (583, Crate("BronzeCrate")),
        (651, Cash(75)),
        (722, Crate("SilverCrate")),
        (796, Cash(250)),
        (872, Crate("BronzeCrate")),
        (951, Cash(50)),
        (1032, Crate("SilverCrate")),
        (1116, Cash(75)),
        (1203, Cash(1)),
        (1292, Cash(50)),
        (1384, Crate("BronzeCrate")),
        (1478, Cash(100)),
        (1575, Crate("SilverCrate")),
        (1674, Cash(300)),
        (1776, Crate("BronzeCrate")),
        (1881, Cash(50)),
        (1988, Crate("SilverCrate")),
        (2098, Cash(100)),
        (2210, Crate("SapphireCrate")),
        (2325, Gold(25)),
        (2443, Crate("SilverCrate")),
        (2563, Cash(100)),
        (2686, Crate("SilverCrate")),
        (2811, Cash(500)),
        (2939, Crate("SilverCrate")),
        (3069, Gold(25)),
        (3202, Crate("SilverCrate")),
        (3338, Cash(100)),
        (3476, Cash(1)),
        (3617, Gold(25)),
        (3760, Crate("SilverCrate")),
        (3906, Cash(150)),
        (4055, Crate("GoldCrate")),
        (4206, Gold(300)),
        (4360, Crate("SilverCrate")),
        (4516, Gold(25)),
        (4675, Crate("GoldCrate")),
        (4836, Cash(150)),
        (5000, Crate("DiamondCrate")),
    ];

    /// <summary>A new list, which the caller may change.</summary>
    public static List<LadderRankTier> CreateRanks() =>
        [
            .. Rows.Select(
                static (row, index) =>
                    new LadderRankTier
                    {
                        Rank = index + 1,
                        MinPoints = row.MinPoints,
                        RankGroupIndex = LadderConfiguration.GetRankGroupIndexForRank(index + 1),
                        Reward = new RewardData(row.Reward),
                    }
            ),
        ];

    private static RewardData Cash(int amount) => new RewardData().AddCurrency(CurrencyType.Cash, amount);

    private static RewardData Gold(int amount) => new RewardData().AddCurrency(CurrencyType.Gold, amount);

    /// <summary>
    /// The id is an inventory key, and the amount is one crate for each rank.
    /// </summary>
    private static RewardData Crate(string id) => new RewardData().AddInventory(id, 1);
}
