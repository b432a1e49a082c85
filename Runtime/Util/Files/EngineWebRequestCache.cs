using System.Security.Cryptography;
using System.Text;
using Engine.Platform;
using Lattix.Util.Device;

namespace Lattix.Util.Files;

/// <summary>Keeps pictures from the web as files until the game starts again, so that each is downloaded once.</summary>
[SuppressMessage("Security", "CA5351", Justification = "MD5 serves as a checksum and for file names, not for secrecy.")]
public static class EngineWebRequestCache
{
    private const string FilePrefix = "vkwww";

    /// <summary>The picture's file as it was sent, from the cache when it is there. A finished download is kept.</summary>
    /// <param name="url">Of the web or of a file; an empty one gives no bytes.</param>
    /// <exception cref="HttpRequestException">The download failed.</exception>
    public static async Task<byte[]> LoadTextureFromCacheOrDownload(string url, CancellationToken cancellation = default)
    {
        if (url.Length == 0)
            return [];

        var path = UrlToCachePath(url);
        if (File.Exists(path))
            return await File.ReadAllBytesAsync(path, cancellation);

        var address = new Uri(url);
        if (address.IsFile)
            return await File.ReadAllBytesAsync(address.LocalPath, cancellation);

        var download = await World.Current.Http.GetByteArrayAsync(address, cancellation);
        await Task.Run(() => AddToCache(download, url), cancellation);
        return download;
    }

    /// <summary>A file that is there already stays as it is, and local files are not cached.</summary>
    public static void AddToCache(byte[] download, string originalUrl)
    {
        if (originalUrl.StartsWith("file://", StringComparison.OrdinalIgnoreCase))
            return;

        try
        {
            var path = UrlToCachePath(originalUrl);
            if (!File.Exists(path))
                AtomicFile.WriteBytes(path, download);
        }
        catch (Exception failure)
        {
            EngineLog.Error($"Unable to write file to cache. {failure}");
        }
    }

    /// <summary>What cannot be deleted stays until the next start.</summary>
    public static void ClearCache()
    {
        try
        {
            foreach (var file in Directory.GetFiles(ApplicationUtils.TemporaryCachePath, FilePrefix + "*"))
                File.Delete(file);
        }
        catch (Exception failure) when (failure is IOException or UnauthorizedAccessException) { }
    }

    public static string UrlToCachePath(string url) => Path.Combine(ApplicationUtils.TemporaryCachePath, FilePrefix + MD5Hash(url));

    /// <summary>24 characters that may stand in a file name.</summary>
    public static string MD5Hash(string text) =>
        Convert.ToBase64String(MD5.HashData(Encoding.UTF8.GetBytes(text))).Replace('/', '_').Replace('+', '_').Replace('=', '_');
}
