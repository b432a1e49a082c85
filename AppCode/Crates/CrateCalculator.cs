using Lattix.Saving;
using Lattix.Util.Collections;
using Lattix.Util.Maths;
using PDLX.GameData;
using PDLX.Menu.Garage.Model;
using PDLX.SaveData;

namespace PDLX.Crates;

/// <summary>Draws the contents of crates. They only hold material for parts that the player owns and can still upgrade.</summary>
public static class CrateCalculator
{
    /// <summary>In catalogue order, so that a seeded draw can be repeated.</summary>
    public static List<VehiclePart> GetEligibleParts(
        AppConfiguration configuration,
        GameDataManager gameDataManager,
        InventoryManager inventory
    )
    {
        var owned = gameDataManager.GetAllOwnedParts().Where(part => !IsPartMaxedOut(part, inventory)).ToLookup(static part => part.Part);
        return [.. configuration.Inventory.GetItems<VehiclePart>().SelectMany(part => owned[part]).Select(static part => part.Part)];
    }

    /// <summary>Whether the part needs no more material from crates.</summary>
    public static bool IsPartMaxedOut(VehiclePartInstanceData part, InventoryManager inventory) =>
        part.Level >= (part.Part.Rarity?.PartsUpgradeCost.Length ?? 0)
        || inventory[part.Part.UpgradeMaterial!.ID] >= CalculateMaterialsNeededToMaxOut(part);

    public static int CalculateMaterialsNeededToMaxOut(VehiclePartInstanceData part) =>
        part.Part.Rarity?.PartsUpgradeCost.Values.Skip(part.Level - 1).Sum() ?? 0;

    /// <summary>Draws the part slots. A slot that finds no part is left out.</summary>
    public static List<CrateSlotResult> CalculateContents(
        IReadOnlyList<CrateSlotConfiguration> slots,
        IReadOnlyCollection<VehiclePart> eligibleParts,
        RandomNumberGenerator rng
    )
    {
        var results = new List<CrateSlotResult>();
        if (eligibleParts.Count == 0)
            return results;

        var selection = new CrateSelectionContext(rng);
        for (var slot = 0; slot < slots.Count; slot++)
        {
            if (ProcessSlotWithCascade(slots, slot, eligibleParts, selection, rng) is var (candidates, amount))
                results.Add(
                    new CrateSlotResult(selection.SelectPart(candidates, avoidDuplicates: true)!, amount, results.Count, selection)
                );
        }

        return results;
    }

    /// <summary>Finds the parts for a slot, by its own configuration or else by the ones before it.</summary>
    /// <returns>The parts to choose from, at least one of them not selected yet, and the amount of material; null for none.</returns>
    public static (IReadOnlyCollection<VehiclePart> Candidates, int Amount)? ProcessSlotWithCascade(
        IReadOnlyList<CrateSlotConfiguration> slots,
        int startSlotIndex,
        IReadOnlyCollection<VehiclePart> eligibleParts,
        CrateSelectionContext selection,
        RandomNumberGenerator rng
    )
    {
        for (var i = startSlotIndex; i >= 0; i--)
        {
            if (slots[i].SelectRarityOption() is not { } option)
                continue;

            var candidates = eligibleParts.Where(part => option.Rarities.Contains(part.Rarity)).ToArray();
            if (!Array.TrueForAll(candidates, selection.Contains))
                return (candidates, rng.Random.Next(option.MinParts, option.MaxParts + 1));
            if (option.Rarities.Length == 0 || !slots[i].CascadeToNextSlot)
                return null;
        }

        Log.D($"Slot {startSlotIndex}: No eligible parts found even after cascading to all lower slots");
        return null;
    }

    /// <summary>Draws parts for one of the restorations in progress; null when the crate has none.</summary>
    public static CrateSlotResult? CalculateProjectPartContents(
        CrateProjectPartConfiguration config,
        IEnumerable<ProjectPart> projectsInProgress,
        RandomNumberGenerator rng
    )
    {
        var chances = projectsInProgress
            .Select(project => (Project: (ProjectPart?)project, Weight: project.BaseCrateRewardChance * config.ChanceMultiplier))
            .ToList();
        if (chances.Count > 0 && chances.Sum(static chance => chance.Weight) is var sum and < 1f)
            chances.Add((null, 1f - sum));
        if (chances.RandomElementWeighted(static chance => chance.Weight, rng.Random).Project is not { } found)
            return null;

        var (min, max) = (
            found.BaseCrateRewardAmountMin * config.AmountMultiplier,
            found.BaseCrateRewardAmountMax * config.AmountMultiplier
        );
        var amount = (int)(min + (rng.Random.NextDouble() * (max - min)));
        return amount < 1 ? null : new CrateSlotResult(new RewardEntryInventory(found.ID, amount));
    }
}
