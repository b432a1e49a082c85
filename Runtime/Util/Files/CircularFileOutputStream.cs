using System.Buffers.Binary;

namespace Lattix.Util.Files;

/// <summary>
/// Writes a file of limited size that, once full, overwrites its oldest bytes. A new writer goes on where the last one
/// stopped; whatever else stands in the file is thrown away.
/// </summary>
/// <remarks>
/// Header: tag, then the place of the next byte as a 32-bit little-endian offset. It is rewritten with every write, so the
/// file is whole whenever the game dies.
/// </remarks>
public sealed class CircularFileOutputStream : IDisposable
{
    internal const int HeaderSize = 12;

    private readonly FileStream file;
    private readonly int maxSize;

    public CircularFileOutputStream(string filePath, int maxSize)
    {
        if (maxSize < 0)
            throw new IOException("Invalid max file size");

        this.maxSize = maxSize;
        file = new FileStream(filePath, FileMode.OpenOrCreate, FileAccess.ReadWrite, FileShare.Read, bufferSize: 0);
        try
        {
            file.Position = FindStart();
        }
        catch
        {
            file.Dispose();
            throw;
        }
    }

    internal static ReadOnlySpan<byte> Tag => [0, 0, 0, 0, (byte)'C', 0, (byte)'F', 0];

    public bool CanWrite => file.CanWrite;

    public void Write(byte[] buffer) => Write(buffer, 0, buffer.Length);

    public void Write(int oneByte) => Write([(byte)oneByte]);

    public void Write(byte[] buffer, int offset, int count) => Write(buffer.AsSpan(offset, count));

    public void Write(ReadOnlySpan<byte> bytes)
    {
        // What is longer than the whole ring would overwrite itself.
        var kept = bytes[Math.Max(0, bytes.Length - maxSize)..];
        var position = (int)file.Position;
        var beforeEnd = Math.Min(kept.Length, HeaderSize + maxSize - position);
        file.Write(kept[..beforeEnd]);
        if (beforeEnd == kept.Length)
        {
            StorePosition(position + beforeEnd);
            return;
        }

        var wrapped = kept[beforeEnd..];
        StorePosition(HeaderSize + wrapped.Length);
        file.Position = HeaderSize;
        file.Write(wrapped);
    }

    public void Close() => file.Dispose();

    public void Dispose() => Close();

    /// <returns>The write position of a ring file, or null when the file is none.</returns>
    internal static int? ReadPosition(FileStream file)
    {
        Span<byte> header = stackalloc byte[HeaderSize];
        file.Position = 0;
        return file.ReadAtLeast(header, HeaderSize, throwOnEndOfStream: false) == HeaderSize && header.StartsWith(Tag)
            ? BinaryPrimitives.ReadInt32LittleEndian(header[Tag.Length..])
            : null;
    }

    private int FindStart()
    {
        var stored = ReadPosition(file);
        if (stored is not null && file.Length > HeaderSize + maxSize)
            file.SetLength(HeaderSize + maxSize);

        if (stored is not { } position || position < HeaderSize || position > file.Length)
        {
            if (file.Length > 0)
                file.SetLength(0);
            file.Position = 0;
            file.Write(Tag);
            StorePosition(HeaderSize);
            return HeaderSize;
        }

        return position == file.Length && position == maxSize ? HeaderSize : position;
    }

    private void StorePosition(int position)
    {
        Span<byte> bytes = stackalloc byte[sizeof(int)];
        BinaryPrimitives.WriteInt32LittleEndian(bytes, position);
        file.Position = Tag.Length;
        file.Write(bytes);
        file.Position = position;
    }
}
