using System.Collections;
using Engine.Drawing;
using Engine.Rendering.Materials;
using Lattix.Util.Content;
using Lattix.Util.Files;

namespace Lattix.Util.UI;

/// <content>Pictures by their addresses.</content>
public sealed partial class ConfigurableUIComponent
{
    public static URLLoader Loader => World.State<URLLoader>();

    /// <param name="Result">A sprite, a texture, an object's template or another asset; null when it could not be loaded.</param>
    /// <param name="ThisDestroyableTexture">Whoever shows it frees it.</param>
    public readonly record struct URLLoadResult(object? Result, bool ThisDestroyableTexture = false);

    /// <summary>
    /// Loads from the web, from the game's own files ("file://"), from the address itself ("data:"), from what is built in
    /// ("res://") or from the game's content ("addr://", "sprite://").
    /// </summary>
    public sealed class URLLoader : MultiCallbackTaskPerformer<string, URLLoadResult>
    {
        private const int LongestLoggedAddress = 200;

        /// <summary>
        /// Addresses are untrusted. Besides the web they may name the game's own files, but no other local files and no network shares.
        /// </summary>
        public static bool MayLoad(string address)
        {
            if (!Uri.TryCreate(address, UriKind.Absolute, out var target) || !target.IsFile)
                return target?.Scheme is "http" or "https";

            var platform = World.Current.Platform;
            return Array.Exists(
                [platform.ShippedAssetsPath, platform.PersistentDataPath, platform.TemporaryCachePath],
                folder =>
                    Path.GetFullPath(target.LocalPath)
                        .StartsWith(Path.GetFullPath(folder) + Path.DirectorySeparatorChar, StringComparison.Ordinal)
            );
        }

        protected override IEnumerator DoPerformTask(string address, ResultCallback loadedCallback)
        {
            var (form, rest) = Split(address, ':');
            switch (form)
            {
                case "res":
                    return PrefabLoader.LoadCoroutine<object>(
                        rest.TrimStart('/'),
                        found => loadedCallback(new URLLoadResult(found)),
                        asynchronous: true
                    );
                case "sprite":
                case "addr" when rest.Contains('['):
                    return LoadContent<Sprite>(rest.TrimStart('/'), loadedCallback);
                case "addr":
                    return LoadContent<object>(rest.TrimStart('/'), loadedCallback);
                case "data"
                    when rest.StartsWith("image/png;base64,", StringComparison.Ordinal)
                        || rest.StartsWith("image/jpeg;base64,", StringComparison.Ordinal):
                    return LoadPicture(address, () => Task.FromResult(Convert.FromBase64String(Split(rest, ',').After)), loadedCallback);
                case "http" or "https" or "file" when MayLoad(address):
                    return LoadPicture(address, () => EngineWebRequestCache.LoadTextureFromCacheOrDownload(address), loadedCallback);
                default:
                    return Enumerable.Empty<object>().GetEnumerator();
            }
        }

        private static (string Before, string After) Split(string text, char separator) =>
            text.Split(separator, 2) is [var before, var after] ? (before, after) : ("", "");

        /// <summary>The content stays loaded.</summary>
        private static IEnumerator LoadContent<T>(string address, ResultCallback loadedCallback)
            where T : class
        {
            var handle = World.Current.Content.LoadAsync<T>(address);
            if (!handle.IsDone)
                yield return handle.Completion;
            loadedCallback(new URLLoadResult(handle.Result));
        }

        private static IEnumerator LoadPicture(string address, Func<Task<byte[]>> read, ResultCallback loadedCallback)
        {
            if (World.Current.Pictures is not { } pictures)
                yield break;

            var work = DecodeAsync(pictures, read);
            yield return work;
            if (work is { IsCompletedSuccessfully: true, Result: { } pixels })
                loadedCallback(new URLLoadResult(new PaintedTexture(address, pixels), ThisDestroyableTexture: true));
            else
                Log.D(
                    $"There is no picture under {address[..Math.Min(address.Length, LongestLoggedAddress)]}. {work.Exception?.InnerException?.Message}"
                );
        }

        private static async Task<TexturePixels?> DecodeAsync(IPictureMaker pictures, Func<Task<byte[]>> read)
        {
            var file = await read();
            return await Task.Run(() => pictures.Decode(file));
        }
    }
}
