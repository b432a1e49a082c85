/*
 * Builds JSON text in a pooled character buffer that grows on demand. A caller opens and closes
 * maps and lists in matching pairs, writes a key before each value of a map, and takes the text
 * through Written or ToString before Dispose gives the buffer back. Keys and values alike pass
 * through BeginValue, which decides on comma and line break from level, needsComma and isAfterKey,
 * so each writing method must leave those three right for the next one. The object overload of
 * WriteValue walks a whole tree by recursion through WriteMap and WriteList, and Begin limits how
 * deep that goes.
 */
using System.Buffers;
using System.Collections;
using System.Globalization;

namespace Engine.Json;

/// <summary>
/// Writes JSON text piece by piece. Characters below 32 and above 255 are escaped.
/// </summary>
/// <param name="indent">What one level is indented by; null writes no white space at all.</param>
public sealed class JsonWriter(string? indent = null) : IDisposable
{
    /// <summary>
    /// Number formats must fit in this room, because the results of TryFormat are used without a
    /// test. A double takes up to 24 characters, as in -1.7976931348623157E+308, and a long or
    /// ulong at most 20.
    /// </summary>
    private const int LongestNumber = 32;

    /// <summary>The common characters that need no escaping. The rest up to 255 does not either, but would slow the search.</summary>
    private static readonly SearchValues<char> Plain = SearchValues.Create([
        .. Enumerable.Range(32, 96).Select(code => (char)code).Except(['"', '\\']),
    ]);

    private char[] buffer = ArrayPool<char>.Shared.Rent(1024);
    private int length;
    private int level;
    /// <summary>
    /// False right after an opening mark and true once a value is complete. One flag serves all
    /// levels without a stack: closing a nested map or list sets it again, since that container is
    /// itself a finished value of its parent.
    /// </summary>
    private bool needsComma;
    private bool isAfterKey;

    /// <summary>The text so far, valid until more is written.</summary>
    public ReadOnlySpan<char> Written => buffer.AsSpan(0, length);

    public void BeginMap() => Begin('{');

    public void EndMap() => End('}');

    public void BeginList() => Begin('[');

    public void EndList() => End(']');

    public void WriteKey(string key)
    {
        BeginValue();
        AppendQuoted(key);
        Append(':');
        if (indent is not null)
            Append(' ');
        isAfterKey = true;
    }

    public void WriteNull() => WriteWord("null");

    public void WriteValue(bool value) => WriteWord(value ? "true" : "false");

    public void WriteValue(long value) => WriteNumber(value);

    public void WriteValue(ulong value) => WriteNumber(value);

    public void WriteValue(double value)
    {
        BeginValue();
        Reserve(LongestNumber);
        length += Format(FiniteOrZero(value), buffer.AsSpan(length));
        needsComma = true;
    }

    /// <summary>Writes the shortest text that round-trips in single precision.</summary>
    public void WriteValue(float value) => WriteNumber((float)FiniteOrZero(value));

    public void WriteValue(string? value)
    {
        if (value is null)
        {
            WriteNull();
            return;
        }

        BeginValue();
        AppendQuoted(value);
        needsComma = true;
    }

    /// <summary>Writes a whole tree, as <see cref="JsonText.Write"/> describes. All its real numbers count as double ones.</summary>
    public void WriteValue(object? value)
    {
        // The order of cases matters: texts and dictionaries are also IEnumerable, so they must be
        // caught before that case or they would come out as lists.
        switch (value)
        {
            case string text:
                WriteValue(text);
                break;
            case null:
                WriteNull();
                break;
            case long whole:
                WriteValue(whole);
                break;
            case bool flag:
                WriteValue(flag);
                break;
            case double real:
                WriteValue(real);
                break;
            // Widening shows the digits a float really holds: 0.1f becomes 0.10000000149011612,
            // where the float overload would write 0.1.
            case float real:
                WriteValue((double)real);
                break;
            case decimal real:
                WriteValue((double)real);
                break;
            case Enum name:
                WriteValue(name.ToString());
                break;
            case ulong whole:
                WriteValue(whole);
                break;
            case nint whole:
                WriteValue((long)whole);
                break;
            case nuint whole:
                WriteValue((ulong)whole);
                break;
            case int or uint or short or ushort or byte or sbyte:
                WriteValue(Convert.ToInt64(value, CultureInfo.InvariantCulture));
                break;
            case JsonMap map:
                WriteMap(map);
                break;
            case List<object?> list:
                WriteList(list);
                break;
            case IReadOnlyDictionary<string, object?> map:
                WriteMap(map);
                break;
            // Takes dictionaries whose values are not typed as object, such as one from string to
            // int. The keys are cast lazily, so a key that is not a text throws
            // InvalidCastException after the opening brace has been written.
            case IDictionary map:
                WriteMap(map.Keys.Cast<string>().Select(key => KeyValuePair.Create(key, map[key])));
                break;
            case IEnumerable list:
                WriteList(list);
                break;
            default:
                WriteValue(Convert.ToString(value, CultureInfo.InvariantCulture));
                break;
        }
    }

    public override string ToString() => Written.ToString();

    public void Dispose()
    {
        // The empty array and zero length keep a second call from returning the same rented array
        // twice, and leave Written empty.
        ArrayPool<char>.Shared.Return(buffer);
        buffer = [];
        length = 0;
    }

    /// <summary>Replaces NaN and infinities with 0. JSON cannot express them, and one would make a whole save unreadable.</summary>
    private static double FiniteOrZero(double value)
    {
        if (double.IsFinite(value))
            return value;

        EngineLog.Error($"JSON cannot hold the number {value}; 0 is written in its place.");
        return 0.0;
    }

    /// <summary>With 15 digits where they are enough to read the same number back, else with 17.</summary>
    private static int Format(double value, Span<char> room)
    {
        // The default format gives the shortest text that reads back the same, so 0.1 stays 0.1.
        // Only when that needs 16 or 17 digits is it overwritten in place with G17; the length
        // test comes first because a text of 15 characters cannot hold more digits.
        value.TryFormat(room, out var written, default, CultureInfo.InvariantCulture);
        if (written > 15 && CountDigits(room[..written]) > 15)
            value.TryFormat(room, out written, "G17", CultureInfo.InvariantCulture);
        return written;
    }

    private static int CountDigits(ReadOnlySpan<char> number)
    {
        // Sign, leading zeros, point and exponent do not count: -0.00125 has 3 digits and 1.5E+20
        // has 2.
        var exponent = number.IndexOf('E');
        var digits = (exponent < 0 ? number : number[..exponent]).TrimStart("-0.");
        return digits.Length - (digits.Contains('.') ? 1 : 0);
    }

    private void WriteMap(JsonMap map)
    {
        BeginMap();
        foreach (var (key, value) in map)
        {
            WriteKey(key);
            WriteValue(value);
        }

        EndMap();
    }

    private void WriteList(List<object?> list)
    {
        BeginList();
        foreach (var value in list)
            WriteValue(value);
        EndList();
    }

    private void WriteMap(IEnumerable<KeyValuePair<string, object?>> map)
    {
        BeginMap();
        foreach (var (key, value) in map)
        {
            WriteKey(key);
            WriteValue(value);
        }

        EndMap();
    }

    private void WriteList(IEnumerable list)
    {
        BeginList();
        foreach (var value in list)
            WriteValue(value);
        EndList();
    }

    private void WriteNumber<T>(T value)
        where T : ISpanFormattable
    {
        BeginValue();
        Reserve(LongestNumber);
        value.TryFormat(buffer.AsSpan(length), out var written, default, CultureInfo.InvariantCulture);
        length += written;
        needsComma = true;
    }

    private void WriteWord(string word)
    {
        BeginValue();
        Append(word);
        needsComma = true;
    }

    private void Begin(char mark)
    {
        // Checked before anything is written. Without it, a list that contains itself would
        // recurse until the stack overflows.
        if (level == JsonReader.DeepestLevel)
            throw new InvalidOperationException("JSON text cannot hold values that lie this deep in each other, or in themselves.");

        BeginValue();
        level++;
        Append(mark);
        needsComma = false;
    }

    private void End(char mark)
    {
        // The level drops first so that the closing mark lines up with the line that opened it. An
        // empty container has needsComma still false and stays on one line, as {} or [].
        level--;
        if (needsComma)
            BreakLine();
        Append(mark);
        needsComma = true;
    }

    private void BeginValue()
    {
        // A value after its key belongs on the same line, so it gets neither comma nor break.
        // Writing a = 1 and b = 2 into a map thus gives {"a":1,"b":2}, with the comma placed by
        // the second key.
        if (isAfterKey)
        {
            isAfterKey = false;
            return;
        }

        if (needsComma)
            Append(',');
        if (level > 0)
            BreakLine();
        needsComma = false;
    }

    private void BreakLine()
    {
        if (indent is null)
            return;

        Append("\n");
        for (var i = 0; i < level; i++)
            Append(indent);
    }

    private void AppendQuoted(ReadOnlySpan<char> text)
    {
        Append('"');
        // Text made up of plain characters is copied in one go. Otherwise only the part before the
        // first other character is, and the rest goes through AppendMixed.
        var plain = text.IndexOfAnyExcept(Plain);
        if (plain < 0)
        {
            Append(text);
        }
        else
        {
            Append(text[..plain]);
            AppendMixed(text[plain..]);
        }

        Append('"');
    }

    /// <summary>Goes character by character: in JSON that is nested in a string, the runs between escapes are too short for a search.</summary>
    private void AppendMixed(ReadOnlySpan<char> text)
    {
        foreach (var character in text)
        {
            if (character is '"' or '\\')
                Append('\\');
            if (character is >= ' ' and <= (char)255)
                Append(character);
            else
                AppendEscaped(character);
        }
    }

    private void AppendEscaped(char character)
    {
        var mark = character switch
        {
            '\b' => 'b',
            '\t' => 't',
            '\n' => 'n',
            '\f' => 'f',
            '\r' => 'r',
            _ => 'u',
        };
        Append(['\\', mark]);
        if (mark != 'u')
            return;

        Reserve(4);
        ((int)character).TryFormat(buffer.AsSpan(length), out var written, "x4", CultureInfo.InvariantCulture);
        length += written;
    }

    private void Append(char mark)
    {
        if (length == buffer.Length)
            Reserve(1);
        buffer[length++] = mark;
    }

    private void Append(ReadOnlySpan<char> text)
    {
        Reserve(text.Length);
        text.CopyTo(buffer.AsSpan(length));
        length += text.Length;
    }

    private void Reserve(int count)
    {
        if (length + count <= buffer.Length)
            return;

        // At least doubling keeps the total copying proportional to the text. The old array goes
        // back to the pool, so a span taken earlier from Written must not be used after this.
        var larger = ArrayPool<char>.Shared.Rent(Math.Max(length + count, buffer.Length * 2));
        Written.CopyTo(larger);
        ArrayPool<char>.Shared.Return(buffer);
        buffer = larger;
    }
}
