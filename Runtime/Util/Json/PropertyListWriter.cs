/*
 * Flattens a tree of values into numbered objects and writes them as a binary property list. The
 * constructor gives out all the numbers first, because the width of a reference depends on the
 * highest one. WriteToStream then writes the objects in the order of their numbers, noting where
 * each starts, and ends with the offset table and the trailer that PropertyList reads first. The
 * output is gathered in a buffer, so the target stream receives nothing if a value cannot be
 * encoded.
 */
using System.Buffers.Binary;
using System.Collections;
using System.Globalization;
using System.Text;

namespace Lattix.Util.Json;

/// <summary>Writes binary property lists.</summary>
public sealed class PropertyListWriter
{
    /// <summary>
    /// Stands for null in globalObjectTable, since a dictionary does not accept null as a key.
    /// </summary>
    private static readonly object Null = new();

    /// <summary>
    /// The index of an entry is its object number; the root is 0.
    /// </summary>
    private readonly List<Entry> objects = [];
    /// <summary>
    /// Uses the values' own equality: equal strings share a number, while two arrays with the same
    /// bytes do not. Maps are not entered.
    /// </summary>
    private readonly Dictionary<object, int> globalObjectTable = [];
    private readonly MemoryStream output = new();
    private readonly int referenceSize;

    /// <exception cref="ArgumentException">A map holds itself.</exception>
    public PropertyListWriter(object? root)
    {
        Collect(root, parent: -1);
        // The list grows while the loop runs, so Count must be read on each pass. Working through
        // a list instead of recursing keeps deep trees off the stack. For {"a": [1]} the map is 0,
        // "a" is 1, the list is 2 and the 1 is 3.
        for (var i = 0; i < objects.Count; i++)
            objects[i].References = CollectChildren(objects[i].Value, i);
        referenceSize = GetBytesNeededForInt(objects.Count - 1);
    }

    public static void WriteObjectToStream(object? value, Stream stream) => new PropertyListWriter(value).WriteToStream(stream);

    /// <summary>Seconds since the start of 2001; a local time counts as it stands.</summary>
    public static double PListDateFromDateTime(DateTime dateTime) => (dateTime - PropertyList.Epoch).TotalSeconds;

    public void WriteToStream(Stream stream)
    {
        // Empties the buffer, so that the same writer can write more than once.
        output.SetLength(0);
        output.Write(Encoding.ASCII.GetBytes(PropertyList.Header));
        var offsets = new long[objects.Count];
        for (var i = 0; i < offsets.Length; i++)
        {
            offsets[i] = output.Position;
            Write(objects[i]);
        }

        var offsetTable = output.Position;
        // Offsets only grow, so the last is the largest; the root guarantees that there is one.
        var offsetSize = GetBytesNeededForInt(offsets[^1]);
        foreach (var offset in offsets)
            WriteLong(offset, offsetSize);

        // Padding in front of the 26 bytes that the reader counts back from the end.
        WriteLong(0, 6);
        output.WriteByte((byte)offsetSize);
        output.WriteByte((byte)referenceSize);
        WriteLong(objects.Count, sizeof(long));
        // The number of the top object, which is the root.
        WriteLong(0, sizeof(long));
        WriteLong(offsetTable, sizeof(long));
        output.WriteTo(stream);
    }

    /// <summary>
    /// Expects the highest number to be stored, not how many there are: 255 gives 7 / 8 + 1 = 1
    /// byte, 256 gives 8 / 8 + 1 = 2.
    /// </summary>
    private static int GetBytesNeededForInt(long count) => Math.Max(1, (BitOperations.Log2((ulong)count) / 8) + 1);

    /// <summary>Gives a value its number. Equal values share one; a map gets a new one wherever it stands.</summary>
    private int Collect(object? value, int parent)
    {
        var number = objects.Count;
        if (value is IDictionary<string, object?>)
            RefuseMapInItself(value, parent);
        else if (!globalObjectTable.TryAdd(value ?? Null, number))
            return globalObjectTable[value ?? Null];

        objects.Add(new Entry(value, parent));
        return number;
    }

    /// <summary>
    /// Arrays are lists too, so byte[] must come before IList, or each byte would become an object.
    /// Write keeps the same order.
    /// </summary>
    private int[] CollectChildren(object? value, int number) =>
        value switch
        {
            IDictionary<string, object?> map => [.. map.Keys.Concat(map.Values).Select(child => Collect(child, number))],
            byte[] => [],
            IList list => [.. list.Cast<object?>().Select(child => Collect(child, number))],
            _ => [],
        };

    /// <summary>
    /// Maps get a new number each time, so one inside itself would keep the constructor's loop
    /// adding entries. Walking up the parents also finds it through lists in between.
    /// </summary>
    private void RefuseMapInItself(object map, int parent)
    {
        for (; parent >= 0; parent = objects[parent].Parent)
        {
            if (ReferenceEquals(objects[parent].Value, map))
                throw new ArgumentException("A property list cannot hold a map that holds itself.");
        }
    }

    private void Write(Entry entry)
    {
        switch (entry.Value)
        {
            case null:
                output.WriteByte(0x00);
                break;
            case bool flag:
                output.WriteByte(flag ? (byte)0x09 : (byte)0x08);
                break;
            case sbyte or byte or short or ushort or int or uint or long:
                WriteInteger(Convert.ToInt64(entry.Value, CultureInfo.InvariantCulture));
                break;
            case ulong number:
                WriteInteger(unchecked((long)number));
                break;
            case float number:
                WriteSingle(number);
                break;
            // Takes four bytes where nothing is lost: 0.5 fits and comes back as a float, 0.1
            // needs all eight.
            case double number when (float)number == number:
                WriteSingle((float)number);
                break;
            case double number:
                WriteDouble(0x23, number);
                break;
            case DateTime date:
                WriteDouble(0x33, PListDateFromDateTime(date));
                break;
            case byte[] bytes:
                WriteMarker(0x40, bytes.Length);
                output.Write(bytes);
                break;
            case string text:
                WriteText(text);
                break;
            case IDictionary<string, object?> map:
                WriteMarker(0xD0, map.Count);
                WriteReferences(entry.References);
                break;
            case IList list:
                WriteMarker(0xA0, list.Count);
                WriteReferences(entry.References);
                break;
            default:
                throw new ArgumentException($"Cannot encode object \"{entry.Value}\" of unknown type: {entry.Value.GetType()}");
        }
    }

    private void WriteInteger(long value)
    {
        // Negative numbers need all eight bytes, as the reader takes shorter ones as positive. 300
        // becomes 0x11 0x01 0x2C.
        var size = value switch
        {
            < 0 => 3,
            <= byte.MaxValue => 0,
            <= ushort.MaxValue => 1,
            <= uint.MaxValue => 2,
            _ => 3,
        };
        output.WriteByte((byte)(0x10 | size));
        WriteLong(value, 1 << size);
    }

    private void WriteSingle(float value)
    {
        output.WriteByte(0x22);
        WriteLong(BitConverter.SingleToUInt32Bits(value), sizeof(float));
    }

    private void WriteDouble(byte marker, double value)
    {
        output.WriteByte(marker);
        WriteLong(BitConverter.DoubleToInt64Bits(value), sizeof(double));
    }

    private void WriteText(string text)
    {
        // The count is in UTF-16 units for both forms, so a character outside the basic plane
        // counts as two.
        var isAscii = Ascii.IsValid(text);
        WriteMarker(isAscii ? 0x50 : 0x60, text.Length);
        foreach (var character in text)
            WriteLong(character, isAscii ? 1 : sizeof(char));
    }

    private void WriteMarker(int marker, int count)
    {
        // A count of exactly 15 must also be written separately, because the reader takes 15 as
        // the sign for that.
        output.WriteByte((byte)(marker | Math.Min(count, 15)));
        if (count >= 15)
            WriteInteger(count);
    }

    private void WriteReferences(int[] references)
    {
        foreach (var number in references)
            WriteLong(number, referenceSize);
    }

    /// <summary>Writes the low bytes of a number, the highest of them first.</summary>
    private void WriteLong(long value, int length)
    {
        Span<byte> bytes = stackalloc byte[sizeof(long)];
        BinaryPrimitives.WriteInt64BigEndian(bytes, value);
        output.Write(bytes[^length..]);
    }

    private sealed class Entry(object? value, int parent)
    {
        public object? Value => value;

        /// <summary>The number of the collection that this one stands in.</summary>
        public int Parent => parent;

        /// <summary>The numbers of what a collection holds: for maps first the keys, then the values.</summary>
        public int[] References { get; set; } = [];
    }
}
