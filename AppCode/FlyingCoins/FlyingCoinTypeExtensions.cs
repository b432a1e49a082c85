/*
 * Maps a reward entry to the coin type that presents it: currencies through the currency
 * configuration, items through the inventory, season progress and heat through their own
 * configured types. A null entry, an unlisted currency or an item without a presentation gives
 * null.
 */
using Lattix.Saving;
using PDLX.GameData;
using PDLX.Rewards.Entries;

namespace PDLX.FlyingCoins;

public static class FlyingCoinTypeExtensions
{
    private const string MaterialSuffix = "UpgradeMaterial";

    /// <summary>The coin type that presents the entry; null when there is none.</summary>
    public static IFlyingCoinType? ToFlyingCoinType(this RewardEntry? reward, RewardDataContext context)
    {
        var configuration = (AppConfiguration)context.AppConfiguration;
        return reward switch
        {
            RewardEntryCurrency currency => configuration.CurrencyConfiguration.FlyingCoinTypes.Find(type =>
                type.CurrencyType == currency.Type
            ),
            RewardEntryInventory item => OfItem(item.ItemID, configuration),
            RewardEntrySeasonProgress => configuration.SeasonProgressFlyingCoinType,
            RewardEntryHeat => configuration.HeatFlyingCoinType,
            _ => null,
        };
    }

    /// <summary>
    /// The cases run in order, so an item that is itself a coin type never reaches the suffix test.
    /// Material is shown as the first part whose UpgradeMaterial equals it, or as nothing if no
    /// part uses it.
    /// </summary>
    private static IFlyingCoinType? OfItem(string id, AppConfiguration configuration) =>
        configuration.Inventory.Get(id) switch
        {
            IFlyingCoinType item => item,
            ProjectPart project => project.UnlockedVehicleBody,
            { } material when id.EndsWith(MaterialSuffix, StringComparison.Ordinal) => Array.Find(
                configuration.Inventory.GetItems<VehiclePart>(),
                part => part.UpgradeMaterial == material
            ),
            _ => null,
        };
}
