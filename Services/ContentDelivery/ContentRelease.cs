using System.Security.Cryptography;
using Engine.Assets;
using Engine.Json;

namespace PDLX.Server.ContentDelivery;

/// <summary>The files of a folder as bundles. A file's path without its extension is the content key that needs it.</summary>
/// <param name="Bundles">By their paths within the folder.</param>
/// <param name="Hash">Changes whenever a bundle does.</param>
internal sealed record ContentRelease(IReadOnlyDictionary<string, byte[]> Bundles, string Hash, DateTime Created)
{
    private const int GuidDigits = 32;

    public string Id => Guid.Parse(Hash[..GuidDigits]).ToString();

    public int Size => Bundles.Values.Sum(static bytes => bytes.Length);

    public static ContentRelease Read(string folder)
    {
        var files = Directory.GetFiles(folder, "*", SearchOption.AllDirectories).Order(StringComparer.Ordinal).ToArray();
        var bundles = files.ToDictionary(file => Path.GetRelativePath(folder, file).Replace('\\', '/'), File.ReadAllBytes);
        return new ContentRelease(bundles, HashOf([.. bundles.Values.SelectMany(SHA256.HashData)]), files.Max(File.GetLastWriteTimeUtc));
    }

    /// <param name="addressPrefix">A bundle's address is this followed by its path.</param>
    public string WriteCatalog(string addressPrefix)
    {
        var catalog = new ContentCatalog();
        foreach (var (path, bytes) in Bundles)
        {
            catalog.Bundles.Add(
                new ContentBundle
                {
                    Name = path,
                    Address = addressPrefix + path,
                    Size = bytes.Length,
                    Hash = HashOf(bytes),
                }
            );
            catalog.Keys.Add(new ContentKey { Key = Path.ChangeExtension(path, null), Bundles = [path] });
        }

        return JsonRecord.Write(catalog);
    }

    private static string HashOf(byte[] bytes) => Convert.ToHexString(SHA256.HashData(bytes));
}
