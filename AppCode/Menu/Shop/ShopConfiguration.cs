using Lattix.GameData;

namespace PDLX.Menu.Shop;

/// <summary>What the shop may offer. Every day it chooses anew.</summary>
public sealed class ShopConfiguration : ItemDatabase<ShopOffer, ShopOffer>
{
    /// <summary>In the order of the page.</summary>
    public List<ShopItemList> ShopItems { get; set; } = [];

    /// <summary>Further headers that saved pages may name.</summary>
    public List<ShopSectionHeaderConfigItem> SectionHeaders { get; set; } = [];

    public int MaxMinutesForSecondsDisplay { get; set; } = 5;

    public float NavigationSelectedThreshold { get; set; } = 200f;

    public float ScrollSpeed { get; set; } = 1f;

    /// <summary>A section of the page.</summary>
    public sealed class ShopItemList
    {
        public ShopSectionHeaderConfigItem? Header { get; set; }

        public List<ShopOffer> Offers { get; set; } = [];

        /// <summary>They join the others for the last place only.</summary>
        public List<ShopOffer> FinalSlotOffers { get; set; } = [];

        /// <summary>How many places there are; below 1 for one of each offer.</summary>
        public int NumberToChoose { get; set; } = 1;
    }
}
