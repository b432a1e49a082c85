using Lattix.Saving.Serialization;

namespace PDLX.Menu.Shop;

/// <summary>The items that the shop rolled for the day.</summary>
public sealed class ShopSaveData : ReflectionSerializable
{
    /// <summary>The local midnight that began the day of the last roll; the minimum date before the first.</summary>
    public DateTime LastRefreshLocalDate { get; set; }

    /// <summary>Headers and offers, in the order of the page.</summary>
    public List<ShopItemSaveEntry> Items { get; private set; } = [];
}

/// <summary>The stored form of a <see cref="ShopItem"/>.</summary>
public sealed class ShopItemSaveEntry : ReflectionSerializable
{
    public ShopItemSaveKind Kind { get; set; }

    public string? OfferID { get; set; }

    public string? HeaderID { get; set; }

    /// <summary>Data of the offer, such as the ID of the part that was picked.</summary>
    public string? Metadata { get; set; }

    public int PurchasesToday { get; set; }
}

/// <summary>Save games store the numbers, so they must not change.</summary>
public enum ShopItemSaveKind
{
    Header = 0,
    Literal = 1,
    VehicleParts = 2,
    FreeCrate = 3,
}
