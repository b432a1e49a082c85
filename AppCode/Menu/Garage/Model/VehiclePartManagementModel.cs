using Lattix.GameData;
using Lattix.Saving;
using Lattix.Util.VKS;
using PDLX.GameData;
using PDLX.SaveData;
using static PDLX.Menu.Garage.Model.VehiclePartStatsCalculator;

namespace PDLX.Menu.Garage.Model;

/// <summary>The rules for owning, fitting and upgrading parts.</summary>
public sealed class VehiclePartManagementModel(
    GameDataManager gameData,
    CurrencyManager currencies,
    InventoryManager inventory,
    SpendingService spending,
    EvaluatorVariablesFactory variables,
    DurabilityController durability
)
{
    /// <summary>A cost table with n entries pays for the upgrades up to level n + 1.</summary>
    public static bool PartAtMaxLevel(VehiclePartInstanceData part) => part.Level > part.Part.Rarity!.PartsUpgradeCost.Length;

    public bool IsOwned(VehiclePartInstanceData part) => inventory.OwnAny(part.Part.ID);

    public IReadOnlyList<VehiclePartInstanceData> GetAllOwnedParts() => gameData.GetAllOwnedParts();

    public VehicleInstanceData? GetOwnedVehicle(VehicleBody body) => gameData.GetOwnedVehicle(body);

    public VehiclePartInstanceData? GetEquippedPartOfSameType(VehiclePartInstanceData part) =>
        gameData.GetSelectedPart(part.Part.PartType!);

    public bool IsEquippedPart(VehiclePartInstanceData part) => GetEquippedPartOfSameType(part) == part;

    public void EquipPart(VehiclePartInstanceData part) => gameData.SelectPart(part);

    /// <summary>The material, then the cash; null at the maximum level.</summary>
    public ISpendable[]? GetUpgradeCost(VehiclePartInstanceData part) =>
        PartAtMaxLevel(part) ? null : part.Part.GetUpgradeCost(currencies, inventory, part.Level);

    /// <summary>Whether the material suffices for the next upgrade, whatever the cash.</summary>
    public bool HasPartsToUpgrade(VehiclePartInstanceData part) =>
        IsOwned(part) && GetUpgradeCost(part) is [var material, ..] && material.CanAfford();

    /// <summary>Pays for the next level, whole or not at all. An upgraded car is also fully repaired.</summary>
    public bool UpgradePart(VehiclePartInstanceData part)
    {
        if (GetUpgradeCost(part) is not { } cost || !spending.Spend(cost))
            return false;

        part.Level++;
        if (part.Part is VehicleBody body && GetOwnedVehicle(body) is { } car)
            durability.SetDurability(car, car.MaxDurability);
        return true;
    }

    /// <summary>What the part adds to the current car: the car's stats with it minus those with its slot empty.</summary>
    /// <returns>The differences before and after effects. A stat that differs by less than 1 is absent.</returns>
    public (EvaluatorVariables Base, EvaluatorVariables Final) CalculatePartStats(VehiclePartInstanceData part)
    {
        var loadout = gameData.GetCurrentLoadout();
        var others = gameData.GetOwnedInstances(loadout).FindAll(fitted => fitted.Part.PartType != part.Part.PartType);
        var snapshot = durability.GetCurrentSnapshotForVehicle(GetOwnedVehicle(loadout.VehicleBody)!);

        var baseWith = CalculateBase([.. others, part]);
        var baseWithout = CalculateBase(others);
        var finalWith = ApplyEffects(baseWith, snapshot);
        var finalWithout = ApplyEffects(baseWithout, loadout.VehicleBody == part.Part ? null : snapshot);

        var earlier = others.FindAll(other => HasAbility(other) && other.Part.AbilityEvaluationOrder < part.Part.AbilityEvaluationOrder);
        ApplyPartAbilities(earlier, baseWith);
        ApplyPartAbilities(earlier, baseWithout);
        ApplyPartAbilities(earlier, finalWithout);
        ApplyPartAbilities(HasAbility(part) ? [.. earlier, part] : earlier, finalWith);
        return (Subtract(baseWith, baseWithout), Subtract(finalWith, finalWithout));
    }

    private static bool HasAbility(VehiclePartInstanceData part) => part.Part.AbilityProgram is { IsEmpty: false };

    private static EvaluatorVariables CalculateBase(List<VehiclePartInstanceData> parts) =>
        ApplyPreprocessingPartAbilities(parts, CalculateBaseStats(parts, null));

    private static EvaluatorVariables Subtract(EvaluatorVariables with, EvaluatorVariables without)
    {
        foreach (var stat in PartStat.All.Select(static stat => stat.Variable))
        {
            var difference = with[stat] - without[stat];
            if (Math.Abs(difference) >= 1.0)
                with[stat] = difference;
            else
                with.RemoveVariable(stat);
        }

        return with;
    }

    private EvaluatorVariables ApplyEffects(EvaluatorVariables baseStats, VehicleInstanceSnapshot? snapshot) =>
        ApplyStatPostProcessing(variables.Apply(new EvaluatorVariables(baseStats)), snapshot);
}
