using Lattix.GameData;

namespace PDLX.Menu.Shop;

/// <summary>Something on the page of the shop: a header, or an offer as it is today.</summary>
public sealed class ShopItem
{
    /// <summary>Null for offers.</summary>
    public ShopSectionHeaderConfigItem? Header { get; init; }

    // Null for headers

    public ShopOffer? Offer { get; init; }

    public StoreItem? StoreItem { get; init; }

    public ShopItemDisplay? Display { get; init; }

    public bool IsHidden { get; init; }

    public bool IsAvailable { get; init; } = true;

    public int Quantity { get; init; }

    /// <summary>What the offer needs to know of it.</summary>
    public object? Metadata { get; init; }

    /// <summary>Chooses the card that shows it.</summary>
    public string? Type => Header is null ? Display?.DisplayType : ShopSectionHeaderConfigItem.Type;

    /// <summary>Counts its purchases, also when the page was rebuilt while the player was still deciding.</summary>
    internal ShopItemSaveEntry? SaveEntry { get; private set; }

    internal ShopItem SavedAs(ShopItemSaveEntry entry)
    {
        SaveEntry = entry;
        return this;
    }
}
