using System.Collections;
using Engine.Assets;
using Engine.Frames;
using Lattix.Saving;
using Lattix.Util;
using Lattix.Util.VKS.Expressions;

namespace PDLX.Content.Data;

/// <summary>
/// Finds what is wrong with the catalogue before anybody plays with it: formulas that cannot be read, pictures, cars and sounds that do
/// not exist, and what breaks the <see cref="CatalogueRules"/>. References between items are safe once the files have been read.
/// </summary>
public static class CatalogueCheck
{
    /// <summary>One line for each mistake, with the file and the item that it is in.</summary>
    public static IReadOnlyList<string> FindMistakes(World world)
    {
        // Formulas may ask for numbers of items.
        InventoryManager.Initialize();
        var catalogue = new CatalogueLoader();
        return
        [
            .. from item in catalogue.Items
               from mistake in FindMistakes(world, item.Item)
               select $"{item.File} '{item.Item.AssetName}': {mistake}",
            .. CatalogueRules.FindMistakes(catalogue),
            .. ProgressRules.FindMistakes(catalogue.Result),
        ];
    }

    private static IEnumerable<string> FindMistakes(World world, object settings)
    {
        foreach (var field in SerializedField.Of(settings.GetType()))
        {
            var value = field.GetValue(settings);
            var entries = value is IList list ? list : new[] { value };
            foreach (var mistake in entries.Cast<object?>().SelectMany(entry => Check(world, entry)))
                yield return $"{field.Name}: {mistake}";
        }
    }

    private static IEnumerable<string> Check(World world, object? value)
    {
        switch (value)
        {
            case SerializableExpression { IsEmpty: false } formula:
                return IsReadable(formula) ? [] : [$"The formula {formula.Expr} cannot be read."];
            case SerializableProgram { IsEmpty: false } program:
                return FindMistake(program) is { } mistake ? [mistake] : [];
            case AssetReference { IsValid: true } reference:
                var kind = reference.GetType().GetGenericArguments().FirstOrDefault(typeof(object));
                return world.Content.Exists(reference.Address, kind) ? [] : [$"There is no {kind.Name} '{reference.Address}'."];

            // Named items are checked by themselves.
            case null or string or DataAsset { AssetName.Length: > 0 }:
                return [];
            default:
                return value.GetType().Namespace?.StartsWith(nameof(System), StringComparison.Ordinal) == true ? [] : FindMistakes(world, value);
        }
    }

    private static bool IsReadable(SerializableExpression formula) => formula.Expression is not ConstantExpression<double> { Value: double.NaN };

    private static string? FindMistake(SerializableProgram program)
    {
        try
        {
            return program.Program is null ? "There is no program." : null;
        }
        catch (StatementParserException failure)
        {
            return failure.Message;
        }
    }
}
