using Lattix.Saving.Serialization;

namespace PDLX.Menu.Shop;

/// <summary>Today's page of the shop.</summary>
public sealed class ShopSaveData : ReflectionSerializable
{
    /// <summary>The midnight before the choice was made; the zero date before the first.</summary>
    public DateTime LastRefreshLocalDate { get; set; }

    /// <summary>In the order of the page.</summary>
    public List<ShopItemSaveEntry> Items { get; private set; } = [];
}

/// <summary>From which a <see cref="ShopItem"/> is made again.</summary>
public sealed class ShopItemSaveEntry : ReflectionSerializable
{
    public ShopItemSaveKind Kind { get; set; }

    public string? OfferID { get; set; }

    public string? HeaderID { get; set; }

    /// <summary>Whatever the offer has to remember.</summary>
    public string? Metadata { get; set; }

    public int PurchasesToday { get; set; }
}

/// <summary>Save games store the numbers.</summary>
public enum ShopItemSaveKind
{
    Header = 0,
    Literal = 1,
    VehicleParts = 2,
    FreeCrate = 3,
}
