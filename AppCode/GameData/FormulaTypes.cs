using Lattix.Saving;
using Lattix.Util.VKS.Parser;
using PDLX.Gameplay.Timing;
using PDLX.Menu.Garage.Model;

namespace PDLX.GameData;

/// <summary>Registers the members of game objects that abilities and reward formulas may use.</summary>
public static class FormulaTypes
{
    public static void Register()
    {
        // The arguments of the race hooks.
        ScriptTypes.Register(typeof(LaunchData));
        ScriptTypes.Register(typeof(ShiftData));
        ScriptTypes.Register(typeof(QTEDifficulty));
        ScriptTypes.Register(typeof(QTEWindowRange));
        ScriptTypes.Register(typeof(QTEResult));

        // "$rewards"
        ScriptTypes.Register(
            typeof(RewardData),
            nameof(RewardData.Count),
            nameof(RewardData.AddCurrency),
            nameof(RewardData.AddInventory),
            nameof(RewardData.GetCurrency),
            nameof(RewardData.GetInventory)
        );
        ScriptTypes.Register(typeof(RewardEntry), nameof(RewardEntry.Amount));
        ScriptTypes.Register(typeof(CurrencyType));

        // "$vehicleSnapshot", and each equipped part under its type's ID. Both are read only.
        ScriptTypes.Register(
            typeof(VehicleInstanceSnapshot),
            nameof(VehicleInstanceSnapshot.Instance),
            nameof(VehicleInstanceSnapshot.Durability)
        );
        ScriptTypes.RegisterReadOnly(typeof(VehicleInstanceData));
        ScriptTypes.RegisterReadOnly(typeof(VehiclePartInstanceData));
        ScriptTypes.RegisterReadOnly(typeof(VehiclePart));
        ScriptTypes.RegisterReadOnly(typeof(VehicleBody));
        ScriptTypes.RegisterReadOnly(typeof(PartRarity));
        ScriptTypes.RegisterReadOnly(typeof(Brand));

        // "$SaveGame": balances can be read, but only rewards change them.
        ScriptTypes.Register(typeof(ISaveGameBase), nameof(ISaveGameBase.Currency));
        ScriptTypes.Register(typeof(CurrencyManager), nameof(CurrencyManager.GetCurrency));
        ScriptTypes.Register(typeof(Currency), nameof(Currency.Balance), nameof(Currency.MaxBalance));
    }
}
