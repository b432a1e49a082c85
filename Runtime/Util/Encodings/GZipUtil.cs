using System.IO.Compression;

namespace Lattix.Util.Encodings;

public static class GZipUtil
{
    /// <summary>Far above any save. A few kilobytes of hostile input could otherwise fill the memory.</summary>
    public const int MaxDecompressedBytes = 64 * 1024 * 1024;

    private const int ChunkBytes = 4096;

    public static byte[] Compress(byte[] bytes)
    {
        using var compressed = new MemoryStream();
        using (var compressor = new GZipStream(compressed, CompressionLevel.Optimal))
            compressor.Write(bytes);
        return compressed.ToArray();
    }

    /// <exception cref="InvalidDataException">The input is not gzip data, or unpacks to more than <see cref="MaxDecompressedBytes"/>.</exception>
    public static byte[] Decompress(byte[] bytes)
    {
        using var decompressor = new GZipStream(new MemoryStream(bytes), CompressionMode.Decompress);
        using var plain = new MemoryStream();
        Span<byte> chunk = stackalloc byte[ChunkBytes];
        for (int count; (count = decompressor.Read(chunk)) > 0; )
        {
            if (plain.Length + count > MaxDecompressedBytes)
                throw new InvalidDataException($"The data unpacks to more than {MaxDecompressedBytes} bytes.");
            plain.Write(chunk[..count]);
        }

        return plain.ToArray();
    }
}
