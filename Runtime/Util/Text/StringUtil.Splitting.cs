/*
 * Cuts text into pieces, either the fields of a separated line or the words of a compound name.
 * CSVSplit leaves a line without quotes to string.Split; otherwise it walks from field to field,
 * picks a reader by the first character, and learns through end where the field stopped.
 * CamelCaseSplit compares neighbouring characters and cuts where StartsWord says so. Misplaced
 * quotes raise ArgumentException, a bad escape in a quoted field FormatException.
 */
namespace Lattix.Util.Text;

public static partial class StringUtil
{
    /// <summary>
    /// Splits a line at separators that stand outside double quotes. Quoted fields may hold escapes and doubled quotes.
    /// </summary>
    /// <param name="separators">A comma when there are none.</param>
    public static List<string> CSVSplit(this string line, params char[] separators)
    {
        if (separators.Length == 0)
            separators = [','];
        if (!line.Contains('"'))
            return [.. line.Split(separators)];
        // An even count lets ReadQuotedField rely on finding a closing quote before the text ends.
        if (line.AsSpan().Count('"') % 2 != 0)
            throw new ArgumentException("Mismatched quotes");

        // The loop stops at the end of the content and would miss an empty field after a last
        // separator, so trailing separators come off here and each returns below as one empty
        // field: "a",b,, gives a, b and two empty fields.
        var content = line.TrimEnd(separators);
        var fields = new List<string>();
        for (var start = 0; start < content.Length; )
        {
            fields.Add(
                content[start] == '"'
                    ? ReadQuotedField(content, separators, start, out var end)
                    : ReadPlainField(content, separators, start, out end)
            );
            start = end + 1;
        }

        for (var i = content.Length; i < line.Length; i++)
            fields.Add("");
        return fields;
    }

    /// <summary>Cuts before capitals, before and after numbers, and around everything that is neither letter nor digit.</summary>
    public static string[] CamelCaseSplit(this string text)
    {
        var pieces = new List<string>();
        var start = 0;
        for (var i = 1; i < text.Length; i++)
        {
            if (!StartsWord(text[i - 1], text[i]))
                continue;

            pieces.Add(text[start..i]);
            start = i;
        }

        pieces.Add(text[start..]);
        return [.. pieces];
    }

    private static string ReadPlainField(string line, char[] separators, int start, out int end)
    {
        end = line.IndexOfAny(separators, start);
        if (end < 0)
            end = line.Length;
        var field = line[start..end];
        return field.Contains('"') ? throw new ArgumentException("Incorrect quotes") : field;
    }

    private static string ReadQuotedField(string line, char[] separators, int start, out int end)
    {
        var closing = start + 1;
        // Steps over doubled quotes in pairs: in "a""b" closing goes 1, 2, 4, 5 and stops at the
        // last quote.
        while (line[closing] != '"' || (closing + 1 < line.Length && line[closing + 1] == '"'))
            closing += line[closing] == '"' ? 2 : 1;

        end = closing + 1;
        if (end < line.Length && !separators.Contains(line[end]))
            throw new ArgumentException("Incorrect quotes");
        return line[(start + 1)..closing].Replace("\"\"", "\"").WithAppliedEscapeCharacters();
    }

    /// <summary>
    /// Capitals in a row stay together, as do symbols in a row: myURL2 gives my, URL and 2.
    /// </summary>
    private static bool StartsWord(char previous, char current) =>
        (char.IsUpper(current) && char.IsLower(previous))
        || char.IsLetterOrDigit(previous) != char.IsLetterOrDigit(current)
        || (char.IsNumber(current) && char.IsLetter(previous))
        || (char.IsLetter(current) && char.IsNumber(previous));
}
