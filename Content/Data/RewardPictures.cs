/*
 * Turns an event's rewards into texts and icons, currencies first and car parts after them; the
 * catalogue loader calls it once the inventory is loaded, as parts are looked up by ID.
 */
using System.Globalization;
using Lattix.GameData;
using Lattix.Saving;
using PDLX.GameData;
using PDLX.RaceEvents;

namespace PDLX.Content.Data;

/// <summary>How cards show what an event pays.</summary>
internal static class RewardPictures
{
    /// <summary>
    /// A currency that is missing here makes the lookup throw, so a new one that events pay needs
    /// an entry.
    /// </summary>
    private static readonly Dictionary<CurrencyType, string> Icons = new()
    {
        [CurrencyType.Cash] = "cash",
        [CurrencyType.Gold] = "gold",
        [CurrencyType.Wrenches] = "wrench",
        [CurrencyType.Tickets] = "ticket",
        [CurrencyType.Dice] = "dice",
        [CurrencyType.Zaps] = "zap",
        [CurrencyType.ConstructionMaterials] = "material",
    };

    /// <summary>
    /// Amounts get separators for thousands, such as "1,500". Items that are no vehicle parts are
    /// left out without an error.
    /// </summary>
    public static List<AbstractRaceEvent.DisplayedReward> Describe(RewardData rewards, InventoryItemDatabase inventory) =>
        [
            .. rewards
                .GetCurrencies()
                .Select(static entry => new AbstractRaceEvent.DisplayedReward
                {
                    Text = entry.Amount.ToString("N0", CultureInfo.InvariantCulture),
                    Icon = $"Icons/{Icons[entry.Type]}",
                }),
            .. rewards
                .GetInventory()
                .Select(entry => inventory.Get(entry.ItemID))
                .OfType<VehiclePart>()
                .Select(static part => new AbstractRaceEvent.DisplayedReward { Text = part.Name ?? "", Icon = part.Icon }),
        ];
}
