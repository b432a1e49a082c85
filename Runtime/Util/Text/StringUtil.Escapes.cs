/*
 * Converts between raw characters and backslash escapes, one direction for display and one for
 * reading. Bytes are shown by passing each one through the single-character overload, so both
 * overloads write the same escapes. The reverse scans the text once and lets Unescape map the
 * character after each backslash; CSVSplit relies on it for quoted fields.
 */
using System.Text;

namespace Lattix.Util.Text;

public static partial class StringUtil
{
    /// <summary>Takes each byte for the character with that code.</summary>
    public static string ToPrintableString(byte[] bytes, int index, int count)
    {
        var text = new StringBuilder(count);
        foreach (var code in bytes.AsSpan(index, count))
            text.Append(ToPrintableString((char)code));
        return text.ToString();
    }

    /// <summary>Shows control characters as escapes.</summary>
    public static string ToPrintableString(char character) =>
        character switch
        {
            '\0' => @"\0",
            '\a' => @"\a",
            '\b' => @"\b",
            '\t' => @"\t",
            '\n' => @"\n",
            '\v' => @"\v",
            '\f' => @"\f",
            '\r' => @"\r",
            '\u00A0' or '\u00AD' => EscapeCode(character),
            _ => char.IsControl(character) ? EscapeCode(character) : character.ToString(),
        };

    /// <summary>Turns a backslash and a letter into the character they stand for.</summary>
    public static string WithAppliedEscapeCharacters(this string text)
    {
        if (!text.Contains('\\'))
            return text;

        var result = new StringBuilder(text.Length);
        for (var i = 0; i < text.Length; i++)
        {
            // The increment consumes the escaped character, so a second backslash cannot open
            // another escape: two backslashes and an n give one backslash and an n.
            if (text[i] != '\\')
                result.Append(text[i]);
            else if (++i < text.Length)
                result.Append(Unescape(text[i]));
            else
                throw new FormatException("Escape character at end of string");
        }

        return result.ToString();
    }

    private static char Unescape(char character) =>
        character switch
        {
            '0' => '\0',
            '\\' => '\\',
            'a' => '\a',
            'b' => '\b',
            'f' => '\f',
            'n' => '\n',
            'r' => '\r',
            't' => '\t',
            'v' => '\v',
            _ => throw new FormatException($"Invalid escape character '{character}'"),
        };

    private static string EscapeCode(char character) => $"\\u{(int)character:X4}";
}
