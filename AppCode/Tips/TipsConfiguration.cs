using Engine.Assets;

namespace PDLX.Tips;

/// <summary>All help texts of the game.</summary>
public sealed class TipsConfiguration : DataAsset
{
    /// <summary>Each is shown once.</summary>
    public List<TipsContentEntry> FirstTimeTips { get; set; } = [];

    /// <summary>Shown whenever they are asked for, and one after the other.</summary>
    public List<TipsContentEntry> PermanentTips { get; set; } = [];

    public List<LoadingScreenTip> LoadingScreenTips { get; set; } = [];
}

public sealed class LoadingScreenTip
{
    public string Tip { get; set; } = "";

    // The player's levels that it is for; below 1 there is no limit.

    public int MinLevel { get; set; } = -1;

    public int MaxLevel { get; set; } = -1;
}
