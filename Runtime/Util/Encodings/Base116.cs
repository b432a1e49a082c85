namespace Lattix.Util.Encodings;

/// <summary>
/// Writes bytes as text for storing: seven characters for six bytes. The characters are those from code 11 to 126, so some
/// cannot be shown.
/// </summary>
public static class Base116
{
    private const int BytesInGroup = 6;
    private const int CharactersInGroup = 7;
    private const int Base = 116;
    private const char FirstCharacter = '\u000B';
    private const long FirstTooLarge = 1L << 48;

    public static string Encode(byte[] data, int start = 0) => Encode(data, start, data.Length - start);

    public static string Encode(byte[] data, int start, int length)
    {
        Encode(data, start, length, out var output, 0);
        return new string(output);
    }

    /// <param name="output">A new array that leaves room for the caller at its front.</param>
    /// <param name="outputOffset">How much room that is.</param>
    public static void Encode(byte[] data, int start, int length, out char[] output, int outputOffset)
    {
        var (groups, rest) = Math.DivRem(length, BytesInGroup);
        output = new char[outputOffset + (groups * CharactersInGroup) + (rest == 0 ? 0 : rest + 1)];
        var source = data.AsSpan(start, length);
        for (var target = output.AsSpan(outputOffset); !target.IsEmpty; target = target[Math.Min(CharactersInGroup, target.Length)..])
        {
            EncodeGroup(source[..Math.Min(BytesInGroup, source.Length)], target[..Math.Min(CharactersInGroup, target.Length)]);
            source = source[Math.Min(BytesInGroup, source.Length)..];
        }
    }

    public static byte[] Decode(string text, int start = 0) => Decode(text, start, text.Length - start);

    public static byte[] Decode(string text, int start, int length)
    {
        for (var i = start; i < start + length; i++)
        {
            if (text[i] is < FirstCharacter or >= (char)(FirstCharacter + Base))
                throw new FormatException($"Invalid character {(int)text[i]} ('{text[i]}') at index {i}");
        }

        var (groups, rest) = Math.DivRem(length, CharactersInGroup);
        if (rest == 1)
            throw new FormatException("The last group of the text must contain more than one character.");

        var output = new byte[(groups * BytesInGroup) + (rest == 0 ? 0 : rest - 1)];
        var source = text.AsSpan(start, length);
        for (var target = output.AsSpan(); !target.IsEmpty; target = target[Math.Min(BytesInGroup, target.Length)..])
        {
            DecodeGroup(source[..Math.Min(CharactersInGroup, source.Length)], target[..Math.Min(BytesInGroup, target.Length)]);
            source = source[Math.Min(CharactersInGroup, source.Length)..];
        }

        return output;
    }

    /// <summary>A group that is not full counts as filled up with zeros, and only the digits that matter are written.</summary>
    private static void EncodeGroup(ReadOnlySpan<byte> bytes, Span<char> characters)
    {
        var value = 0L;
        for (var i = 0; i < BytesInGroup; i++)
            value = (value << 8) | (i < bytes.Length ? bytes[i] : 0L);

        for (var i = CharactersInGroup - 1; i >= 0; i--)
        {
            (value, var digit) = Math.DivRem(value, Base);
            if (i < characters.Length)
                characters[i] = (char)(FirstCharacter + digit);
        }
    }

    /// <summary>Missing digits count as the highest: leaving them out can only have lowered the value.</summary>
    private static void DecodeGroup(ReadOnlySpan<char> characters, Span<byte> bytes)
    {
        var value = 0L;
        for (var i = 0; i < CharactersInGroup; i++)
            value = (value * Base) + (i < characters.Length ? characters[i] - FirstCharacter : Base - 1);

        if (value >= FirstTooLarge && characters.Length == CharactersInGroup)
        {
            throw new FormatException(
                $"String contains invalid sequence: \"{characters}\", corresponding to {value} which is larger than {FirstTooLarge - 1}"
            );
        }

        for (var i = 0; i < bytes.Length; i++)
            bytes[i] = (byte)(value >> (8 * (BytesInGroup - 1 - i)));
    }
}
