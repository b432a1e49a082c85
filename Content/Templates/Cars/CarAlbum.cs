using System.Reflection;
using Engine.Drawing;
using Engine.Frames;
using Engine.Logging;
using Engine.Platform;
using PDLX.Kit.Painting;
using SkiaSharp;

namespace PDLX.Content.Templates.Cars;

/// <summary>Holds the pictures of cars that menus show. Each is taken when it is first wanted and kept on the disk from then on.</summary>
internal sealed class CarAlbum(World world, CarGarage garage)
{
    private const int Quality = 100;

    /// <summary>Changes with each build of the program, which invalidates the stored pictures.</summary>
    private static readonly string Edition = Assembly.GetExecutingAssembly().ManifestModule.ModuleVersionId.ToString("N");

    private static readonly PictureMaker Pictures = new();

    /// <summary>Pictures are taken one at a time, so that a page full of cars never stalls a frame for long.</summary>
    private readonly SemaphoreSlim studio = new(1);

    public async Task<Sprite> FindAsync(string carId)
    {
        var kind = world.Rendering.Quality.Current.IsPlain ? "plain" : "full";
        var path = Path.Combine(world.Platform.TemporaryCachePath, "cars", kind, $"{carId}-{Edition}.png");
        if (await Task.Run(() => ReadSprite(carId, path)) is { } kept)
            return kept;
        if (world.Rendering.Device is null)
            return new PaintedSprite(carId, new Vector2(CarPhotographer.Width, CarPhotographer.Height), static _ => { });

        await studio.WaitAsync();
        try
        {
            var model = await garage.FindAsync(carId);
            var (dark, bright) = CarPhotographer.Photograph(world, model);
            return await Task.Run(() =>
            {
                using var picture = CarPhotographer.Develop(dark, bright);
                return Keep(carId, picture, path);
            });
        }
        finally
        {
            studio.Release();
        }
    }

    /// <summary>Null when the picture must be taken anew.</summary>
    private static Sprite? ReadSprite(string name, string path)
    {
        try
        {
            return File.Exists(path) && Pictures.Decode(File.ReadAllBytes(path)) is { } pixels ? Pictures.CreateSprite(name, pixels) : null;
        }
        catch (Exception failure) when (failure is IOException or UnauthorizedAccessException)
        {
            return null;
        }
    }

    private static Sprite Keep(string name, SKImage picture, string path)
    {
        using var file = picture.Encode(SKEncodedImageFormat.Png, Quality);
        try
        {
            var folder = Directory.CreateDirectory(Path.GetDirectoryName(path)!);
            foreach (var old in folder.GetFiles($"{name}-*.png"))
                old.Delete();
            AtomicFile.WriteBytes(path, file.Span);
        }
        catch (Exception failure) when (failure is IOException or UnauthorizedAccessException)
        {
            EngineLog.Warning($"The picture of '{name}' cannot be kept: {failure.Message}");
        }

        return Pictures.CreateSprite(name, Pictures.Decode(file.Span)!);
    }
}
