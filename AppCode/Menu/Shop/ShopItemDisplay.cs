using Engine.Assets;
using Engine.Drawing;
using Lattix.Util.Json;

namespace PDLX.Menu.Shop;

/// <summary>What the card of an offer says.</summary>
public sealed class ShopItemDisplay
{
    /// <summary>The kind of card: "single", "triple", "bundle", "value", "card" or "crate".</summary>
    public string DisplayType { get; set; } = "";

    public string Title { get; set; } = "";

    public AssetReference<Sprite>? Image { get; set; }

    public AssetReference<Sprite>? Background { get; set; }

    public string Value { get; set; } = "";

    public string BottomText { get; set; } = "";

    public string BannerBottomText { get; set; } = "";

    public string BonusTitle { get; set; } = "";

    public string BonusValue { get; set; } = "";

    /// <summary>Stands in place of the price.</summary>
    public string CostDisplayOverride { get; set; } = "";

    /// <summary>Settings of the card's parts by their names.</summary>
    public JSONField UIConfiguration { get; set; } = new();
}
