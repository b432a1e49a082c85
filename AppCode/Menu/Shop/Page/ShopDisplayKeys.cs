namespace PDLX.Menu.Shop.Page;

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
