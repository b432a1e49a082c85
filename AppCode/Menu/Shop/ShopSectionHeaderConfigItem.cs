using Engine.Assets;

namespace PDLX.Menu.Shop;

/// <summary>Stands above a section of the shop.</summary>
public sealed class ShopSectionHeaderConfigItem : DataAsset
{
    public const string Type = "header";

    public string ID => AssetName;

    public string Title { get; set; } = "";

    /// <summary>Shows how long the offers last.</summary>
    public bool HasTimer { get; set; }
}
