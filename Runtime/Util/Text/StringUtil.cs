using System.Globalization;
using System.Text;
using Engine.Text;

namespace Lattix.Util.Text;

/// <summary>String helpers.</summary>
public static partial class StringUtil
{
    private const string PathSeparators = @"\/";

    /// <summary>What a key of a US keyboard writes with shift held, where that is not the capital letter.</summary>
    private static readonly Dictionary<char, char> ShiftMap = new()
    {
        ['1'] = '!',
        ['2'] = '@',
        ['3'] = '#',
        ['4'] = '$',
        ['5'] = '%',
        ['6'] = '^',
        ['7'] = '&',
        ['8'] = '*',
        ['9'] = '(',
        ['0'] = ')',
        ['-'] = '_',
        ['='] = '+',
        ['['] = '{',
        [']'] = '}',
        ['\\'] = '|',
        [';'] = ':',
        ['\''] = '"',
        [','] = '<',
        ['.'] = '>',
        ['/'] = '?',
        ['`'] = '~',
    };

    /// <summary>Knows the separators of all systems, because source paths come from the machine that built the game.</summary>
    [return: NotNullIfNotNull(nameof(path))]
    public static string? GetPlatformAgnosticFileNameWithoutExtension(string? path)
    {
        if (path is null)
            return null;

        var name = path[(path.AsSpan().LastIndexOfAny(PathSeparators) + 1)..];
        var dot = name.LastIndexOf('.');
        return dot < 0 ? name : name[..dot];
    }

    public static string SafeToString(this object? obj) => obj is null ? "null" : obj.ToString() ?? "";

    public static string ToStringInvariant(this object? obj) =>
        obj is IFormattable value ? value.ToString("G", CultureInfo.InvariantCulture) : obj.SafeToString();

    public static bool StartsWithVowel(this string? text) =>
        text is [var first, ..] && char.ToLowerInvariant(first) is 'a' or 'e' or 'i' or 'o' or 'u';

    /// <summary>The text from where the delimiter begins, moved by the offset; empty when there is none.</summary>
    public static string Substring(this string value, int startIndex, string delimiter, int offset)
    {
        var found = value.IndexOf(delimiter, startIndex, StringComparison.InvariantCulture);
        var position = found + offset;
        return found >= 0 && position >= 0 && position < value.Length ? value[position..] : "";
    }

    /// <summary>
    /// The text between two delimiters; empty when either is missing. The offsets count from the start of the first and
    /// from the end of the second.
    /// </summary>
    public static string Substring(
        this string value,
        int startIndex,
        string startDelimiter,
        string endDelimiter,
        int startOffset,
        int endOffset
    )
    {
        var found = value.IndexOf(startDelimiter, startIndex, StringComparison.InvariantCulture);
        var start = found + startOffset;
        if (found < 0 || start < 0 || start >= value.Length)
            return "";

        var endFound = value.IndexOf(endDelimiter, start + 1, StringComparison.InvariantCulture);
        var end = endFound + endDelimiter.Length + endOffset;
        return endFound >= 0 && end >= start && end <= value.Length ? value[start..end] : "";
    }

    [return: NotNullIfNotNull(nameof(value))]
    public static string? MaxSubstring(this string? value, int maxLength) => value?.Length > maxLength ? value[..maxLength] : value;

    /// <summary>Leaves out what the font cannot draw.</summary>
    public static string RemoveInvalidCharacters(string value, ITextEngine font)
    {
        var kept = new StringBuilder(value.Length);
        for (var i = 0; i < value.Length; )
        {
            Rune.DecodeFromUtf16(value.AsSpan(i), out var character, out var length);
            if (font.CanDraw(character.Value))
                kept.Append(value, i, length);
            i += length;
        }

        return kept.Length == value.Length ? value : kept.ToString();
    }

    /// <summary>Writes typographic quotes as plain ones.</summary>
    [return: NotNullIfNotNull(nameof(text))]
    public static string? ReplaceFancyQuotes(this string? text) =>
        text?.Replace('\u2018', '\'').Replace('\u2019', '\'').Replace('\u00B4', '\'').Replace('\u201C', '"').Replace('\u201D', '"');

    public static void CopyToClipboard(this string? text) => World.Current.Platform.Clipboard = text ?? "";

    [return: NotNullIfNotNull(nameof(text))]
    public static string? CapitalizeFirstLetter(this string? text) =>
        text is [var first, ..] && char.IsLower(first) ? char.ToUpperInvariant(first) + text[1..] : text;

    [return: NotNullIfNotNull(nameof(text))]
    public static string? EndWithPeriod(this string? text) => text is null or "" or [.., '.'] ? text : text + ".";

    public static string Repeat(this string? text, int times) =>
        string.IsNullOrEmpty(text) || times < 1 ? "" : new StringBuilder(text.Length * times).Insert(0, text, times).ToString();

    public static int CharacterSum(this string text)
    {
        var sum = 0;
        foreach (var character in text)
            sum += character;
        return sum;
    }

    /// <summary>Replaces only the first <paramref name="count"/> of them.</summary>
    public static string Replace(this string text, char oldChar, char newChar, int count) =>
        string.Join(newChar, text.Split(oldChar, count + 1));

    public static string RandomString(int length, string? validCharacters, Random? rng = null)
    {
        if (string.IsNullOrEmpty(validCharacters))
            throw new ArgumentException("no characters available to build a string from");
        if (length < 1)
            throw new ArgumentException("length must be at least one");

        return new string((rng ?? SeededRandom.Shared).GetItems<char>(validCharacters, length));
    }

    /// <summary>Takes the middle out of a text that is too long; the start keeps the odd character.</summary>
    public static string TruncateFromMiddle(this string text, int maxLength, string? ellipses)
    {
        if (maxLength >= text.Length)
            return text;

        ArgumentOutOfRangeException.ThrowIfNegative(maxLength);
        var room = maxLength - (ellipses?.Length ?? 0);
        if (room <= 0)
            return text[..maxLength];

        var tail = room / 2;
        return text[..(room - tail)] + ellipses + text[^tail..];
    }

    /// <summary>"st", "nd", "rd" or "th".</summary>
    public static string GetOrdinalSuffix(int number) =>
        Math.Abs(number % 100) switch
        {
            >= 10 and <= 19 => "th",
            var rest => (rest % 10) switch
            {
                1 => "st",
                2 => "nd",
                3 => "rd",
                _ => "th",
            },
        };

    public static string ToOrdinalNumber<T>(this T number)
        where T : IBinaryInteger<T> => number + GetOrdinalSuffix(int.CreateChecked(number % T.CreateChecked(100)));

    /// <summary>What the key of a US keyboard writes with shift held.</summary>
    public static char ToKeyboardShifted(this char character) =>
        ShiftMap.TryGetValue(character, out var shifted) ? shifted : char.ToUpperInvariant(character);
}
