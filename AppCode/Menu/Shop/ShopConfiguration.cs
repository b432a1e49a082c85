using Lattix.GameData;

namespace PDLX.Menu.Shop;

/// <summary>The sections of the shop, and the offers from which their items are rolled each day.</summary>
public sealed class ShopConfiguration : ItemDatabase<ShopOffer, ShopOffer>
{
    /// <summary>In the order of the page.</summary>
    public List<ShopItemList> ShopItems { get; set; } = [];

    /// <summary>Headers that no section uses any more, but a saved page may still name.</summary>
    public List<ShopSectionHeaderConfigItem> SectionHeaders { get; set; } = [];

    public int MaxMinutesForSecondsDisplay { get; set; } = 5;

    public float NavigationSelectedThreshold { get; set; } = 200f;

    public float ScrollSpeed { get; set; } = 1f;

    /// <summary>A section of the page.</summary>
    public sealed class ShopItemList
    {
        public ShopSectionHeaderConfigItem? Header { get; set; }

        public List<ShopOffer> Offers { get; set; } = [];

        /// <summary>They compete for the last slot only.</summary>
        public List<ShopOffer> FinalSlotOffers { get; set; } = [];

        /// <summary>The number of slots. Below 1, every selectable offer appears once.</summary>
        public int NumberToChoose { get; set; } = 1;
    }
}
