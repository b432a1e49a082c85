/*
 * Turns the differences between two saves into text for the log. Describe lets the new save
 * collect them against the last one, writes the total and passes the list to AppendDifferences,
 * which can also be called alone with a list from elsewhere.
 */
using System.Globalization;
using System.Text;
using Lattix.Saving.Serialization;

namespace PDLX.SaveData;

/// <summary>Describes for the log how a synchronised save differs from the one that the running game saved last.</summary>
public static class SaveDifferences
{
    private const int MaxListed = 9;

    public static string Describe(SaveGame newSaveGame, SaveGame lastSaveGameDuringSync)
    {
        var differences = new List<Difference>();
        var context = new CollectDifferencesContext { EntryToString = static entry => entry?.ToString() ?? "" };
        newSaveGame.CollectDifferences(lastSaveGameDuringSync, differences, context);
        var text = new StringBuilder($"\nlastSaveGameDuringSync->newSaveGame has {differences.Count} differences.");
        AppendDifferences(text, differences);
        return text.ToString();
    }

    public static void AppendDifferences(StringBuilder text, IReadOnlyList<Difference> differences)
    {
        // Numbering starts at 0, so twelve differences give entries 0 to 8 and then "and 3
        // others".
        foreach (var (index, difference) in differences.Take(MaxListed).Index())
            text.Append(CultureInfo.InvariantCulture, $"\n  {index}. \"{difference.Path}\" {DescribeChange(difference)}");
        if (differences.Count > MaxListed)
            text.Append(CultureInfo.InvariantCulture, $"\n  and {differences.Count - MaxListed} others");
    }

    /// <summary>
    /// Describe turns a null entry into "", so an empty side means that the value is absent there.
    /// The new value is tested first: if both sides are empty, the text says REMOVED.
    /// </summary>
    private static string DescribeChange(Difference difference) =>
        difference switch
        {
            { NewValue: "" } => $"REMOVED \"{difference.OriginalValue}\"",
            { OriginalValue: "" } => $"ADDED \"{difference.NewValue}\"",
            _ => $"CHANGED \"{difference.OriginalValue}\" -> \"{difference.NewValue}\"",
        };
}
