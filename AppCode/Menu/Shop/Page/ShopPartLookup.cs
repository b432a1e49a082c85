using PDLX.GameData;
using PDLX.Menu.Garage.Model;
using PDLX.SaveData;

namespace PDLX.Menu.Shop.Page;

/// <summary>Finds the part whose upgrade material a shop item sells.</summary>
public sealed class ShopPartLookup(AppConfiguration configuration, GameDataManager garage, EvaluatorVariablesFactory variables)
{
    public static string FormatQuantity(ShopItem item) => $"⚙{item.Quantity}";

    /// <returns>The player's own instance if there is one; null when no part uses the material.</returns>
    public VehiclePartInstanceData? FindPart(ShopItem item) =>
        item.StoreItem?.PrimaryInventoryItem is { } material && configuration.FindPartUpgradedWith(material) is { } found
            ? garage.GetOwnedInstances(found).FirstOrDefault() ?? new VehiclePartInstanceData(found, 1, alreadySeen: true)
            : null;

    public string DescribeAbility(VehiclePartInstanceData instance) =>
        VehiclePartStatsCalculator.DescribeAbility(instance, variables.Create()) ?? "No Ability";
}
