using static PDLX.RaceEvents.LossStreakMatchmakingConfiguration;
using static PDLX.RaceEvents.RaceEventPoolSaveData;

namespace PDLX.RaceEvents;

/// <summary>Counts losses in a row and says what they do to the next opponent.</summary>
public static class LossStreakCalculator
{
    public static int NextLossStreak(int current, RaceResult result) =>
        result switch
        {
            RaceResult.PlayerWon => 0,
            RaceResult.PlayerLost or RaceResult.PlayerQuit or RaceResult.PlayerDisqualified => current + 1,
            _ => current,
        };

    /// <returns>The share of the races that the player would lose otherwise, 0 to 1.</returns>
    public static float GetWinRateModifier(List<ColorWinRateModifiers>? colorModifiers, RaceEventColor? color, int lossStreak) =>
        color is not null && colorModifiers?.Find(entry => entry.Color == color)?.ModifiersByLossCount is { Count: > 0 } modifiers
            ? modifiers[Math.Clamp(lossStreak, 0, modifiers.Count - 1)]
            : 0f;

    public static float GetAdjustedWinRate(
        List<ColorWinRateModifiers>? colorModifiers,
        float baseWinRate,
        RaceEventColor? color,
        int lossStreak
    ) => ((1f - baseWinRate) * GetWinRateModifier(colorModifiers, color, lossStreak)) + baseWinRate;
}
