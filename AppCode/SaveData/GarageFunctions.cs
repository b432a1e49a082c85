/*
 * Registers the functions that formulas call by their @ names. One group works on the snapshot
 * values in the evaluation context, the other on the save game found through that context. Both go
 * through Replace, so setting up again swaps a function for the new one. Only the save game group
 * has a matching removal. Results are numbers, with 0 when the car or save game is missing.
 */
using Lattix.Saving;
using Lattix.Util.VKS;
using PDLX.GameData;
using PDLX.Menu.Garage.Model;

namespace PDLX.SaveData;

/// <summary>The functions with which formulas ask about owned cars and equipped parts.</summary>
public static class GarageFunctions
{
    /// <summary>
    /// Shared by registration and removal, which must use the same name.
    /// </summary>
    private const string OwnedWithTag = "@NumOwnedVehiclesWithTag";
    private const string TimeRemaining = "@TimeRemaining";

    /// <summary>These read the car whose stats are being computed; they give 0 in a context without one.</summary>
    public static void AddEquippedCarFunctions()
    {
        Replace(
            "@NumEquippedPartsWithRarity",
            static (EvaluatorVariables? context, string rarity) =>
                (double)GetEquippedParts(context).Count(part => Matches(part.Rarity?.DisplayName, rarity))
        );
        Replace(
            "@NumEquippedPartsWithBrand",
            static (EvaluatorVariables? context, string brand) =>
                (double)GetEquippedParts(context).Count(part => Matches(part.Brand?.DisplayName, brand))
        );
        // Compares the whole tag without regard to case, unlike the rarity and brand counts, which
        // accept part of a name. Without a car the comparison with true fails and gives 0.
        Replace(
            "@EquippedVehicleHasTag",
            static (EvaluatorVariables? context, string tag) =>
                GetBody(context)?.Tags.Contains(tag, StringComparer.OrdinalIgnoreCase) == true ? 1.0 : 0.0
        );
        // Brands A, A and B give 2. Parts whose brand is null form one group together.
        Replace(
            "@NumUniqueEquippedBrands",
            static (EvaluatorVariables? context) => (double)GetEquippedParts(context).DistinctBy(static part => part.Brand).Count()
        );
    }

    /// <summary>These look their save game up on each call, because a parsed formula outlives a reload of the save.</summary>
    public static void AddSaveGameFunctions()
    {
        Replace(
            OwnedWithTag,
            static (EvaluatorVariables? context, string tag) =>
                (double)(
                    context.GetSaveGame()?.Resolve<GameDataManager>().GetAllOwnedVehicles().Count(car => car.Vehicle.Tags.Contains(tag))
                    ?? 0
                )
        );
        Replace(
            TimeRemaining,
            static (EvaluatorVariables? context, string id) =>
                context.GetSaveGame()?.Expirables.GetCurrentTimeRemaining(id).TotalSeconds ?? 0.0
        );
    }

    public static void RemoveSaveGameFunctions()
    {
        EvaluatorFunctions.RemoveFunction(OwnedWithTag);
        EvaluatorFunctions.RemoveFunction(TimeRemaining);
    }

    private static void Replace(string name, Delegate function)
    {
        // Removed first so that a function left from an earlier setup gives way to this one. It is
        // not constant, because the same arguments give another result once the car or the save
        // changes.
        EvaluatorFunctions.RemoveFunction(name);
        EvaluatorFunctions.AddFunction(name, function, constant: false);
    }

    /// <summary>
    /// The text may be any part of the name: "rare" also matches "Ultra Rare". A null name never
    /// matches.
    /// </summary>
    private static bool Matches(string? name, string text) => name?.Contains(text, StringComparison.OrdinalIgnoreCase) == true;

    private static VehicleBody? GetBody(EvaluatorVariables? context) =>
        context?.GetContextValue<VehicleInstanceSnapshot>(VehiclePartStatsCalculator.SnapshotKey)?.Instance.Vehicle;

    /// <summary>
    /// The body lists its part types, and each part is looked up under "$" and the type's ID. The
    /// body's own type is left out, and OfType drops slots without a part: four other types with
    /// one empty give three parts.
    /// </summary>
    private static IEnumerable<VehiclePart> GetEquippedParts(EvaluatorVariables? context) =>
        GetBody(context) is { } body
            ? body
                .PartTypes.Where(type => type != body.PartType)
                .Select(type => context!.GetContextValue<VehiclePartInstanceData>("$" + type.ID)?.Part)
                .OfType<VehiclePart>()
            : [];
}
