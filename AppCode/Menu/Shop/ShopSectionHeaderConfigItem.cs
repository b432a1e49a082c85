using Engine.Assets;

namespace PDLX.Menu.Shop;

/// <summary>The header of a section of the shop.</summary>
public sealed class ShopSectionHeaderConfigItem : DataAsset
{
    public const string Type = "header";

    public string ID => AssetName;

    public string Title { get; set; } = "";

    /// <summary>Whether the header shows the time until the next roll.</summary>
    public bool HasTimer { get; set; }
}
