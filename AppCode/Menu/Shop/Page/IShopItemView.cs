namespace PDLX.Menu.Shop.Page;

/// <summary>A header or card on the shop's page.</summary>
public interface IShopItemView
{
    event Action? Clicked;

    SceneObject SceneObject { get; }

    /// <summary>Called again whenever the item's price or availability may have changed.</summary>
    void Initialize(ShopItem item, string? cost);
}

/// <summary>The display types of the catalogue; each names a template.</summary>
public static class ShopDisplayKeys
{
    public const string SectionHeader = ShopSectionHeaderConfigItem.Type;
    public const string SingleItem = "single";
    public const string TripleItem = "triple";
    public const string BundleItem = "bundle";
    public const string ValueItem = "value";
    public const string FreeCrate = "crate";
    public const string CardItem = "card";
}
