using Lattix.GameData;

namespace PDLX.Menu.Shop;

/// <summary>An element of the shop's page: a section header, or an offer with the store item that was rolled for it.</summary>
public sealed class ShopItem
{
    /// <summary>Null for offers.</summary>
    public ShopSectionHeaderConfigItem? Header { get; init; }

    // Null for headers.

    public ShopOffer? Offer { get; init; }

    public StoreItem? StoreItem { get; init; }

    public ShopItemDisplay? Display { get; init; }

    public bool IsHidden { get; init; }

    public bool IsAvailable { get; init; } = true;

    public int Quantity { get; init; }

    /// <summary>Data that the offer attaches for its card.</summary>
    public object? Metadata { get; init; }

    /// <summary>The display type, which selects the template of the view.</summary>
    public string? Type => Header is null ? Display?.DisplayType : ShopSectionHeaderConfigItem.Type;

    /// <summary>Counts the purchases. Kept here, so that a purchase still counts if the page was rebuilt while its dialog was open.</summary>
    internal ShopItemSaveEntry? SaveEntry { get; private set; }

    internal ShopItem SavedAs(ShopItemSaveEntry entry)
    {
        SaveEntry = entry;
        return this;
    }
}
