/*
 * Turns the bytes of a binary property list into objects while the constructor runs. The Loader
 * checks the header, takes the sizes and the place of the offset table from the trailer, and
 * builds the top object. Load and Build call each other for whatever that object refers to, and
 * loadedObjects keeps each result under its number so that further references find it. With
 * deferred loading, map values are left as placeholders that call Load later, while lists and keys
 * are still built at once.
 */
using System.Buffers.Binary;
using System.Runtime.CompilerServices;
using System.Text;
using Engine.Json;

namespace Lattix.Util.Json;

/// <summary>
/// Reads binary property lists: trees of maps, lists, texts, numbers, booleans, dates and bytes. A value that is referred to
/// twice is one object.
/// </summary>
public sealed partial class PropertyList
{
    public static readonly DateTime Epoch = new(2001, 1, 1, 0, 0, 0, DateTimeKind.Utc);

    /// <summary>
    /// The writer puts this in front, but Loader compares with a literal of its own, so both must
    /// change together.
    /// </summary>
    internal const string Header = "bplist00";
    /// <summary>
    /// Two single bytes for the sizes, then three numbers of eight bytes: 1 + 1 + 3 * 8 = 26.
    /// </summary>
    internal const int TrailerLength = 26;

    /// <param name="deferLoading">Builds what lies in maps only when it is asked for.</param>
    public PropertyList(Stream stream, bool deferLoading = false)
        : this(ReadAll(stream), deferLoading) { }

    /// <summary>
    /// Reads the array in place, without a copy; with deferred loading it must stay unchanged while
    /// values are still unread.
    /// </summary>
    public PropertyList(byte[] bytes, int offset, int length, bool deferLoading = false)
        : this(bytes.AsMemory(offset, length), deferLoading) { }

    public PropertyList(byte[] bytes)
        : this(bytes, deferLoading: false) { }

    public PropertyList(string path)
        : this(File.ReadAllBytes(path)) { }

    private PropertyList(ReadOnlyMemory<byte> data, bool deferLoading) => RootObject = new Loader(data, deferLoading).LoadRoot();

    public object? RootObject { get; }

    /// <summary>To the nearest millisecond; what lies outside the calendar becomes its first or last day.</summary>
    public static DateTime DateTimeFromPListDate(double secondsAfterJan1st2001)
    {
        var earliest = (DateTime.MinValue.Ticks - Epoch.Ticks) / TimeSpan.TicksPerMillisecond;
        var latest = (DateTime.MaxValue.Ticks - Epoch.Ticks) / TimeSpan.TicksPerMillisecond;
        // Halves move away from zero: 0.0625 seconds are 62.5 milliseconds and become 63, not 62.
        var milliseconds = Math.Round(secondsAfterJan1st2001 * 1000.0, MidpointRounding.AwayFromZero);
        // Clamped before the multiplication, so that neither the ticks nor the resulting date can
        // overflow.
        return Epoch.AddTicks(Math.Clamp((long)milliseconds, earliest, latest) * TimeSpan.TicksPerMillisecond);
    }

    /// <summary>The date as a property list would bring it back.</summary>
    public static DateTime NearestPListDateTime(DateTime dateTime) =>
        DateTimeFromPListDate(PropertyListWriter.PListDateFromDateTime(dateTime));

    private static ReadOnlyMemory<byte> ReadAll(Stream stream)
    {
        // A MemoryStream is taken whole, whatever its position, and stays open; other streams are
        // read from where they stand and then disposed.
        if (stream is MemoryStream held)
            return held.ToArray();

        using (stream)
        {
            var copy = new MemoryStream();
            stream.CopyTo(copy);
            return copy.ToArray();
        }
    }

    /// <summary>Builds objects by their numbers in the file.</summary>
    private sealed class Loader
    {
        private readonly ReadOnlyMemory<byte> data;
        private readonly bool deferObjectLoading;
        private readonly int offsetSize;
        private readonly int referenceSize;
        private readonly int topObject;
        private readonly int offsetTable;
        /// <summary>
        /// Indexed by object number. Null means not built yet or built as null, so a null object is
        /// simply built again for the next reference.
        /// </summary>
        private readonly object?[] loadedObjects;

        public Loader(ReadOnlyMemory<byte> data, bool deferObjectLoading)
        {
            if (!data.Span.StartsWith("bplist00"u8))
                throw new FormatException("Unsupported File Format");

            this.data = data;
            this.deferObjectLoading = deferObjectLoading;
            var trailer = data.Length - TrailerLength;
            offsetSize = data.Span[trailer];
            referenceSize = data.Span[trailer + 1];
            var count = ReadLong(trailer + 2, sizeof(long));
            if (count > int.MaxValue)
                throw new FormatException("Property lists with more than 2 billion values are not supported");

            topObject = checked((int)ReadLong(trailer + 10, sizeof(long)));
            offsetTable = checked((int)ReadLong(trailer + 18, sizeof(long)));

            // Fails for a table that is longer than the file, before room is made for its objects.
            _ = data.Slice(offsetTable, checked((int)count * offsetSize));
            loadedObjects = new object?[count];
        }

        public object? LoadRoot() => Load(topObject, force: true);

        /// <param name="force">Builds the object even when that may wait.</param>
        public object? Load(int id, bool force)
        {
            // A stored placeholder does not count as loaded for a forced call, which replaces it
            // with the real object.
            if (loadedObjects[id] is { } loaded && !(force && loaded is DeferredLoadObject))
                return loaded;
            if (deferObjectLoading && !force)
                return loadedObjects[id] = new DeferredLoadObject(id, this);

            // Files are untrusted: the depth limit prevents a stack overflow.
            RuntimeHelpers.EnsureSufficientExecutionStack();
            // The lookup in loadedObjects has already refused a number out of range. With a table
            // at 100 and offsets of 2 bytes, object 3 has its offset at 106.
            var position = checked((int)ReadLong(offsetTable + (id * offsetSize), offsetSize));
            return loadedObjects[id] = Build(id, data.Span[position], position + 1);
        }

        private object? Build(int id, byte marker, int position)
        {
            // The high four bits of a marker choose the kind, the low four give its size or count.
            var size = marker & 15;
            switch (marker >> 4)
            {
                case 0x0:
                    return marker is 0x08 or 0x09 ? marker == 0x09 : null;
                case 0x1:
                    // The size is a power of two: marker 0x12 is followed by 1 << 2 = 4 bytes.
                    return size <= 3 ? ReadLong(position, 1 << size) : (object)0;
                case 0x2:
                    return ReadReal(position, size);
                case 0x3:
                    return marker == 0x33 ? DateTimeFromPListDate(ReadDouble(position)) : default(DateTime);
                case 0x8:
                    return 0;
            }

            // 15 announces a separate count, and ReadCount moves the position past it: 0x5F 0x10
            // 0x14 starts a text of 20 bytes.
            var count = size == 15 ? ReadCount(ref position) : size;
            return (marker >> 4) switch
            {
                0x4 => data.Slice(position, count).ToArray(),
                0x5 => Encoding.UTF8.GetString(data.Span.Slice(position, count)),
                0x6 => Encoding.BigEndianUnicode.GetString(data.Span.Slice(position, checked(count * sizeof(char)))),
                0xA or 0xC => BuildList(id, position, count),
                0xD => BuildMap(id, position, count),
                _ => null,
            };
        }

        private List<object?> BuildList(int id, int position, int count)
        {
            // Stored before it is filled, so that it may hold itself.
            var list = new List<object?>();
            loadedObjects[id] = list;
            // Elements are forced even when loading is deferred, because a plain list could not
            // replace a placeholder on access.
            for (var i = 0; i < count; i++)
                list.Add(Load(ReadReference(position, i), force: true));
            return list;
        }

        private IDictionary<string, object?> BuildMap(int id, int position, int count)
        {
            IDictionary<string, object?> map = deferObjectLoading ? new DeferredLoadDictionary() : new JsonMap();
            loadedObjects[id] = map;
            // All key references come before all value references: with two entries, references 0
            // and 1 are keys and 2 and 3 their values. A key must be forced, as a placeholder is
            // no string and its entry would be dropped. Of equal keys the last wins.
            for (var i = 0; i < count; i++)
            {
                var key = Load(ReadReference(position, i), force: true);
                var value = Load(ReadReference(position, count + i), force: false);
                if (key is string text)
                    map[text] = value;
            }

            return map;
        }

        private int ReadReference(int position, int index) => checked((int)ReadLong(position + (index * referenceSize), referenceSize));

        /// <summary>A count too large for its marker follows as a whole number of its own.</summary>
        private int ReadCount(ref int position)
        {
            var marker = data.Span[position++];
            // A marker that is no whole number of 1 to 8 bytes counts as 0, which leaves the value
            // empty.
            if (marker is < 0x10 or > 0x13)
                return 0;

            var length = 1 << (marker & 15);
            position += length;
            return checked((int)ReadLong(position - length, length));
        }

        /// <summary>
        /// The cast to object keeps each result in its own type; without it, the switch would widen
        /// a float to double.
        /// </summary>
        private object ReadReal(int position, int size) =>
            size switch
            {
                2 => (object)BinaryPrimitives.ReadSingleBigEndian(data.Span[position..]),
                3 => ReadDouble(position),
                _ => 0,
            };

        private double ReadDouble(int position) => BinaryPrimitives.ReadDoubleBigEndian(data.Span[position..]);

        /// <summary>High byte first; only eight bytes can hold a number below 0.</summary>
        private long ReadLong(int position, int length)
        {
            // The bytes 0x01 0x2C give 1 * 256 + 44 = 300.
            var value = 0L;
            foreach (var part in data.Span.Slice(position, length))
                value = (value << 8) | part;
            return value;
        }
    }
}
