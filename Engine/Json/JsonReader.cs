/*
 * Parses a JSON text by recursive descent. ReadAll starts ReadValue, which picks a method by the
 * next character, and ReadMap and ReadList call ReadValue again for what they contain. They share
 * place, the index of the next unread character, and level, the number of maps and lists now open.
 * Neither is reset, so a reader serves for one ReadAll. Text that does not parse ends in a
 * FormatException from Unexpected.
 */
using System.Buffers;
using System.Globalization;
using System.Text;

namespace Engine.Json;

/// <summary>
/// Reads JSON text into plain values. It works on characters and not on UTF-8, so that a text which was cut in the middle
/// of an emoji comes back as it was written.
/// </summary>
internal ref struct JsonReader(ReadOnlySpan<char> text)
{
    private static readonly SearchValues<char> NumberCharacters = SearchValues.Create("+-.0123456789Ee");

    /// <summary>Deeper texts are refused before they exhaust the stack.</summary>
    public const int DeepestLevel = 512;

    private readonly ReadOnlySpan<char> text = text;
    private int place;
    private int level;

    /// <summary>
    /// Past the end this gives '\0', which matches no expected mark, so callers can test it without
    /// checking the length first.
    /// </summary>
    private readonly char Next => place < text.Length ? text[place] : '\0';

    public object? ReadAll()
    {
        if (text is ['\uFEFF', ..])
            place = 1;

        var value = ReadValue();
        SkipBlanks();
        // Only blanks may follow the value: "1 2" stops at the 2.
        return place == text.Length ? value : throw Unexpected("the end");
    }

    private object? ReadValue()
    {
        SkipBlanks();
        switch (Next)
        {
            case '{':
                return ReadMap();
            case '[':
                return ReadList();
            case '"':
                return ReadText();
            case 't':
                return ReadWord("true", true);
            case 'f':
                return ReadWord("false", false);
            case 'n':
                return ReadWord("null", null);
            default:
                return ReadNumber();
        }
    }

    private JsonMap ReadMap()
    {
        var map = new JsonMap();
        Enter();
        if (!TryTake('}'))
        {
            do
            {
                // ReadText does not skip blanks itself, unlike Take and ReadValue.
                SkipBlanks();
                var key = ReadText();
                Take(':');
                // A repeated key replaces the earlier value but keeps its position:
                // {"a":1,"b":2,"a":3} gives a = 3, then b = 2.
                map[key] = ReadValue();
            } while (TryTake(','));

            Take('}');
        }

        level--;
        return map;
    }

    private List<object?> ReadList()
    {
        var list = new List<object?>();
        Enter();
        if (!TryTake(']'))
        {
            do list.Add(ReadValue());
            while (TryTake(','));

            Take(']');
        }

        level--;
        return list;
    }

    private string ReadText()
    {
        if (Next != '"')
            throw Unexpected("a text");

        place++;
        var length = text[place..].IndexOfAny('"', '\\');
        if (length < 0)
            throw Unexpected("the end of a text");

        var plain = text.Slice(place, length);
        place += length;
        // A text without escapes is copied once, with no builder.
        if (text[place] == '"')
        {
            place++;
            return plain.ToString();
        }

        var whole = new StringBuilder().Append(plain);
        // Each pass ends with place on a quote or a backslash, so the index stays in range.
        // ReadEscaped has already consumed an escaped quote, so the search does not take it for
        // the end.
        while (text[place] == '\\')
        {
            place++;
            whole.Append(ReadEscaped());
            length = text[place..].IndexOfAny('"', '\\');
            if (length < 0)
                throw Unexpected("the end of a text");

            whole.Append(text.Slice(place, length));
            place += length;
        }

        place++;
        return whole.ToString();
    }

    private char ReadEscaped()
    {
        var mark = Next;
        place++;
        switch (mark)
        {
            case '"' or '\\' or '/':
                return mark;
            case 'b':
                return '\b';
            case 'f':
                return '\f';
            case 'n':
                return '\n';
            case 'r':
                return '\r';
            case 't':
                return '\t';
            case 'u'
                when place + 4 <= text.Length
                    && ushort.TryParse(text.Slice(place, 4), NumberStyles.AllowHexSpecifier, CultureInfo.InvariantCulture, out var code):
                place += 4;
                return (char)code;
            default:
                // Steps back so that the message shows the refused character.
                place--;
                throw Unexpected("an escaped character");
        }
    }

    private object? ReadWord(string word, object? value)
    {
        // What follows the word is left to the caller: "trueish" fails there, at the i.
        if (!text[place..].StartsWith(word))
            throw Unexpected("a value");

        place += word.Length;
        return value;
    }

    private object ReadNumber()
    {
        var length = text[place..].IndexOfAnyExcept(NumberCharacters);
        var digits = length < 0 ? text[place..] : text.Slice(place, length);
        // The parsers below would accept "+1" and ".5", so these are refused here. Characters that
        // start no value also end up here, with no digits.
        if (digits is [] or ['+', ..] or ['.', ..])
            throw Unexpected("a value");

        object? number = null;
        // The order decides the type: 1.0 is a double, 1 a long, 9223372036854775808 a ulong, and
        // 18446744073709551616 a double again.
        if (digits.IndexOfAny('.', 'e', 'E') >= 0)
            number = double.TryParse(digits, NumberStyles.Float, CultureInfo.InvariantCulture, out var real) ? real : null;
        else if (long.TryParse(digits, NumberStyles.AllowLeadingSign, CultureInfo.InvariantCulture, out var whole))
            number = whole;
        else if (ulong.TryParse(digits, NumberStyles.None, CultureInfo.InvariantCulture, out var large))
            number = large;
        else if (double.TryParse(digits, NumberStyles.Float, CultureInfo.InvariantCulture, out var huge))
            number = huge;

        // Reached by "-" or "1-2"; place still stands at the number's start.
        if (number is null)
            throw Unexpected("a number");

        place += digits.Length;
        return number;
    }

    private void Enter()
    {
        place++;
        // Level 512 passes and 513 throws. The bracket is already consumed, so the message shows
        // the character after it.
        if (++level > DeepestLevel)
            throw Unexpected($"at most {DeepestLevel} levels");
    }

    private void SkipBlanks()
    {
        while (Next is ' ' or '\t' or '\n' or '\r')
            place++;
    }

    private void Take(char mark)
    {
        if (!TryTake(mark))
            throw Unexpected($"'{mark}'");
    }

    private bool TryTake(char mark)
    {
        // Blanks are consumed even when the mark is missing.
        SkipBlanks();
        if (Next != mark)
            return false;

        place++;
        return true;
    }

    /// <summary>
    /// Returned and not thrown, so that callers can use it in a throw expression. Places count from
    /// 0: "[1 2]" reports '2' at character 3 where ']' should be.
    /// </summary>
    private readonly FormatException Unexpected(string wanted)
    {
        var found = place < text.Length ? $"'{text[place]}'" : "the end";
        return new FormatException($"JSON text has {found} at character {place} where {wanted} should be.");
    }
}
