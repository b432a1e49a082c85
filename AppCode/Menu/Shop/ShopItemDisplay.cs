using Engine.Assets;
using Engine.Drawing;
using Lattix.Util.Json;

namespace PDLX.Menu.Shop;

/// <summary>The texts, pictures and style of an offer's card.</summary>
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

    /// <summary>Replaces the price.</summary>
    public string CostDisplayOverride { get; set; } = "";

    /// <summary>Settings for the card's configurable elements, by object name.</summary>
    public JSONField UIConfiguration { get; set; } = new();
}
