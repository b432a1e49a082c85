using System.Buffers.Binary;
using Lattix.Util.Text;

namespace Lattix.Util.Encodings;

/// <summary>Reads the text form that writes four bytes as five characters.</summary>
public static class Ascii85
{
    private const char FirstCharacter = '!';
    private const char LastCharacter = 'u';
    private const char FourZeros = 'z';
    private const int CharactersInGroup = 5;
    private const int Base = 85;

    public static byte[] Decode(string text, int start = 0)
    {
        ArgumentNullException.ThrowIfNull(text);
        var bytes = new List<byte>((text.Length - start) / CharactersInGroup * sizeof(uint));
        var (value, count) = (0UL, 0);
        for (var i = start; i < text.Length; i++)
        {
            if (text[i] == FourZeros && count == 0)
            {
                Write(bytes, 0, sizeof(uint));
                continue;
            }

            if (text[i] is < FirstCharacter or > LastCharacter)
                throw new FormatException($"Invalid character '{StringUtil.ToPrintableString(text[i])}' in Ascii85 block at index {i}.");

            value = (value * Base) + (ulong)(text[i] - FirstCharacter);
            if (++count == CharactersInGroup)
            {
                Write(bytes, value, sizeof(uint));
                (value, count) = (0UL, 0);
            }
        }

        if (count == 1)
            throw new FormatException("The final Ascii85 block must contain more than one character.");
        if (count > 1)
        {
            // Missing digits count as the highest: leaving them out can only have lowered the value.
            for (var missing = count; missing < CharactersInGroup; missing++)
                value = (value * Base) + Base - 1;
            Write(bytes, value, count - 1);
        }

        return [.. bytes];
    }

    /// <exception cref="OverflowException">The group stands for more than four bytes.</exception>
    private static void Write(List<byte> bytes, ulong value, int count)
    {
        Span<byte> group = stackalloc byte[sizeof(uint)];
        BinaryPrimitives.WriteUInt32BigEndian(group, checked((uint)value));
        bytes.AddRange(group[..count]);
    }
}
