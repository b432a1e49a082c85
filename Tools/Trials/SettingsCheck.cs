/*
 * Walks the serialized fields of a settings object by reflection and reports what can't be read or
 * found. FindMistakes hands each value to Check, which judges the kinds it knows and sends other
 * objects back to FindMistakes, so nested settings are covered too. Assets are looked up in the
 * world's content, rewards in the catalogue.
 */
using System.Collections;
using Engine.Assets;
using Engine.Frames;
using Lattix.GameData;
using Lattix.Saving;
using Lattix.Util.VKS;
using Lattix.Util.VKS.Expressions;
using Lattix.Util.VKS.Parser;
using PDLX.Crates;
using PDLX.Rewards.Entries;

namespace Tools.Trials;

/// <summary>Looks through settings for formulas that cannot be read, and for content and items that do not exist.</summary>
internal sealed class SettingsCheck(World world, EngineAppConfiguration catalogue)
{
    /// <summary>Each with the name of its setting.</summary>
    public IEnumerable<string> FindMistakes(object settings)
    {
        foreach (var field in SerializedField.Of(settings.GetType()))
        {
            var value = field.GetValue(settings);
            // A single value is wrapped so that it takes the same path as a list. Names pile up on
            // the way out: a mistake in field B of an object in field A reads "A: B: ...".
            var entries = value is IList list ? list : new[] { value };
            foreach (var mistake in entries.Cast<object?>().SelectMany(Check))
                yield return $"{field.Name}: {mistake}";
        }
    }

    private IEnumerable<string> Check(object? value)
    {
        // Empty formulas and programs and invalid references match none of their cases and fall
        // through to the default.
        switch (value)
        {
            case SerializableExpression { IsEmpty: false } formula:
                return CheckFormula(formula);
            case SerializableProgram { IsEmpty: false } program:
                return FindMistake(program) is { } mistake ? [mistake] : [];
            case StoreItemParseablePrice price:
                return CheckFormula(price.PriceString);
            case RewardData reward:
                return reward.Select(FindMissingItem).OfType<string>().Select(static id => $"There is no item '{id}'.");
            case AssetReference { IsValid: true } reference:
                // The type argument says which kind of asset must exist at the address; a
                // reference type without one accepts any object.
                var kind = reference.GetType().GetGenericArguments().FirstOrDefault(typeof(object));
                return world.Content.Exists(reference.Address, kind) ? [] : [$"There is no {kind.Name} '{reference.Address}'."];

            // Named items are checked by themselves.
            case null
            or string
            or DataAsset { AssetName.Length: > 0 }:
                return [];
            default:
                // Values from System namespaces, such as numbers, end the walk here; others are
                // searched field by field.
                return value.GetType().Namespace?.StartsWith(nameof(System), StringComparison.Ordinal) == true ? [] : FindMistakes(value);
        }
    }

    /// <summary>
    /// A constant NaN marks a formula that could not be read. The pattern does match NaN, which a
    /// comparison with == never would.
    /// </summary>
    private static IEnumerable<string> CheckFormula(SerializableExpression formula) =>
        formula.Expression is ConstantExpression<double> { Value: double.NaN } ? [$"The formula {formula.Expr} cannot be read."] : [];

    private static string? FindMistake(SerializableProgram program)
    {
        try
        {
            // Reading the property can itself throw on a bad program, so it has to happen inside
            // the try. Exceptions of other kinds are passed on.
            return program.Program is null ? "There is no program." : null;
        }
        catch (Exception failure) when (failure is StatementParserException or ArgumentException)
        {
            return failure.Message;
        }
    }

    /// <summary>
    /// Returns the ID that leads nowhere, or null if all is well. A crate slot is stricter: an item
    /// that exists but is no Crate counts as missing.
    /// </summary>
    private string? FindMissingItem(RewardEntry entry) =>
        entry switch
        {
            RewardEntryGenericInventory => null,
            RewardEntryInventory { ItemID: var id } when catalogue.Inventory.Get(id) is null => id,
            RewardEntryCrateSlot { CrateID: var id } when catalogue.Inventory.Get(id) is not Crate => id,
            RewardEntryExpirable { ExpirableItemID: var id } when catalogue.Expirables.Get(id) is null => id,
            _ => null,
        };
}
