/*
 * Turns the point bounds of the ladder configuration into the result of one race. Both methods
 * return an amount that is not yet signed: LadderService negates a loss before adding it to the
 * event's points.
 */
using PDLX.RaceEvents;

namespace PDLX.Ladder;

/// <summary>Rolls the ladder points that one race wins or loses.</summary>
internal static class LadderPoints
{
    private const float BotBaseWinRate = 0.5f;
    private const float ExpectedWinRateIfUnset = 0.6f;
    private const float BonusPerHeat = 0.1f;

    /// <summary>A win is worth the more, the less it was expected and the higher the player's heat is.</summary>
    public static float ComputeWinPoints(LadderConfiguration config, RaceEventOpponentModifier opponent, int heat, Random random)
    {
        var root =
            opponent.Type == RaceEventOpponentModifier.OpponentType.Bot ? BotBaseWinRate
            : opponent.BaseWinRate > 0f ? opponent.BaseWinRate
            : ExpectedWinRateIfUnset;
        // Heat lowers the expected win rate, and dividing by it raises the prize: a root of 0.6 at
        // heat 5 gives 0.6 / 1.5 = 0.4, so a roll of 12 pays 30 points; at heat 0 it pays 20.
        var expected = root / ((heat * BonusPerHeat) + 1f);
        var roll = Roll(config.WinPointsMin, config.WinPointsMax, random);
        Log.D(
            "Computed ladder points won:\n"
                + $"  Root event win rate: {root}.\n"
                + $"  Heat: {heat}.\n"
                + $"  Expected (root/(1+.1*heat)): {expected}.\n"
                + $"  Roll ({config.WinPointsMin} to {config.WinPointsMax}): {roll}.\n"
                + $" Result (roll/expected): {roll / expected}"
        );
        return roll / expected;
    }

    public static float ComputeLossPoints(LadderConfiguration config, Random random) =>
        Roll(config.LossPointsMin, config.LossPointsMax, random);

    private static float Roll(float min, float max, Random random) => min + ((max - min) * random.NextSingle());
}
