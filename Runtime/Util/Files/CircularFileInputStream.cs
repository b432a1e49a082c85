namespace Lattix.Util.Files;

/// <summary>Reads what a <see cref="CircularFileOutputStream"/> has written, from the oldest byte to the newest.</summary>
public sealed class CircularFileInputStream : IDisposable
{
    private readonly FileStream file;
    private readonly long length;
    private long remaining;

    public CircularFileInputStream(string filePath)
    {
        file = new FileStream(filePath, FileMode.OpenOrCreate, FileAccess.ReadWrite, FileShare.ReadWrite);
        if (CircularFileOutputStream.ReadPosition(file) is not { } position || position < CircularFileOutputStream.HeaderSize)
        {
            file.Dispose();
            throw new IOException("File was not parsable as circular.");
        }

        // A position at the end means that the ring has not wrapped yet: the oldest byte is the first.
        file.Position = position < file.Length ? position : CircularFileOutputStream.HeaderSize;
        remaining = length = file.Length - CircularFileOutputStream.HeaderSize;
    }

    public long Size() => length;

    public long GetRemaining() => remaining;

    /// <returns>The number of bytes read, or -1 when nothing is left.</returns>
    public int Read(byte[] buffer, int offset, int count)
    {
        if (remaining <= 0)
            return -1;

        var wanted = (int)Math.Min(count, remaining);
        var done = 0;
        while (done < wanted)
        {
            if (file.Position >= file.Length)
                file.Position = CircularFileOutputStream.HeaderSize;

            var piece = file.Read(buffer, offset + done, (int)Math.Min(wanted - done, file.Length - file.Position));
            if (piece <= 0)
            {
                // Somebody cut the file short: there is nothing more to come.
                remaining = done;
                break;
            }

            done += piece;
        }

        remaining -= done;
        return done;
    }

    public int Read(byte[] buffer) => Read(buffer, 0, buffer.Length);

    /// <returns>One byte, or -1 when nothing is left.</returns>
    public int Read()
    {
        var one = new byte[1];
        return Read(one) == 1 ? one[0] : -1;
    }

    /// <returns>The number of bytes that were passed over.</returns>
    public long Skip(long bytes)
    {
        var skipped = Math.Clamp(bytes, 0, remaining);
        var data = file.Length - CircularFileOutputStream.HeaderSize;
        if (data > 0)
            file.Position = CircularFileOutputStream.HeaderSize + ((file.Position - CircularFileOutputStream.HeaderSize + skipped) % data);
        remaining -= skipped;
        return skipped;
    }

    public void Close() => file.Dispose();

    public void Dispose() => Close();
}
