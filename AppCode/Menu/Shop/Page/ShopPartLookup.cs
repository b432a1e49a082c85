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
        item.StoreItem?.PrimaryInventoryItem is { } material
        && Array.Find(configuration.Inventory.GetItems<VehiclePart>(), part => part.UpgradeMaterial?.ID == material) is { } found
            ? garage.GetOwnedInstances(found).FirstOrDefault() ?? new VehiclePartInstanceData(found, 1, alreadySeen: true)
            : null;

    public string? DescribeAbility(VehiclePartInstanceData instance) =>
        instance.Part.AbilityDescription is { IsEmpty: false } description
            ? description.GetValue<string>(VehiclePartStatsCalculator.PrepareForAbility(variables.Create(), instance))
            : "No Ability";
}
