using Engine.Assets;

namespace Lattix.GameData;

/// <summary>When players are asked to rate the game. All times are seconds.</summary>
public sealed class RatingsPromptConfiguration : DataAsset
{
    public bool Enabled { get; set; } = true;

    /// <summary>The share of players who get the platform's own prompt.</summary>
    public float IosStoreKitPromptPercentage { get; set; } = 1f;

    public int MinTotalSessionTime { get; set; } = 2400;

    public int MinCurrentSessionTime { get; set; } = 120;

    /// <summary>How often one version of the game asks.</summary>
    public int SameVersionPromptCount { get; set; } = 1;

    public int DelayAfterNo { get; set; }

    /// <summary>The delays, indexed by how often the player has answered "later".</summary>
    public int[] PerRequestSessionDelaySecondsAfterLater { get; set; } = [1800];

    public int SessionTimeDelaySecondsAfterRate { get; set; } = 43200;

    public int RealTimeDelaySecondsAfterRate { get; set; } = 5184000;

    public int MaxPromptsPerYear { get; set; } = 3;
}
