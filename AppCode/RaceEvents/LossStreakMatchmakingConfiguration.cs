using Engine.Assets;

namespace PDLX.RaceEvents;

/// <summary>How much easier opponents get for a player who keeps losing.</summary>
public sealed class LossStreakMatchmakingConfiguration : DataAsset
{
    public List<ColorWinRateModifiers> ColorModifiers { get; set; } = [];

    public sealed record ColorWinRateModifiers
    {
        public RaceEventColor? Color { get; set; }

        /// <summary>By the number of losses in a row; the last holds for all longer streaks.</summary>
        public List<float> ModifiersByLossCount { get; set; } = [];
    }
}
