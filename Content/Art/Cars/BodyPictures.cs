using Engine.Rendering.Materials;
using SkiaSharp;

namespace PDLX.Content.Art.Cars;

/// <summary>
/// The two flat pictures of a car body: its colours, and a mask of what is no lacquer. Everything is drawn in metres, on the side
/// where it belongs.
/// </summary>
public sealed class BodyPictures : IDisposable
{
    /// <summary>For the mask: windows.</summary>
    public static readonly SKColor Glass = new(255, 0, 0);

    /// <summary>For the mask: gaps between panels; a stroke of 8 mm suits doors.</summary>
    public static readonly SKColor Gap = new(0, 255, 0);

    public static readonly SKColor Chrome = new(0, 0, 255);

    /// <summary>For the mask: an opening with nothing in it.</summary>
    public static readonly SKColor Hole = new(255, 255, 255);

    private const int Size = BodyViews.PictureSize;

    /// <summary>Masks have few fine lines; half the size saves most of the time that a car takes to paint.</summary>
    private const int MaskSize = Size / 2;

    private readonly BodyViews views;
    private readonly byte[] colorBytes = GC.AllocateUninitializedArray<byte>(Size * Size * 4, pinned: true);
    private readonly byte[] metalBytes = GC.AllocateUninitializedArray<byte>(MaskSize * MaskSize, pinned: true);
    private readonly byte[] maskBytes = GC.AllocateUninitializedArray<byte>(MaskSize * MaskSize * 4, pinned: true);
    private readonly SKSurface colors;
    private readonly SKSurface metal;
    private readonly SKSurface mask;

    /// <param name="metallic">0 plain to 1 metallic lacquer.</param>
    public BodyPictures(BodyViews views, SKColor lacquer, float metallic = 0f)
    {
        this.views = views;
        colors = Surface(SKColorType.Rgba8888, Size, colorBytes);
        metal = Surface(SKColorType.Gray8, MaskSize, metalBytes);
        mask = Surface(SKColorType.Rgba8888, MaskSize, maskBytes);
        colors.Canvas.Clear(lacquer);
        metal.Canvas.Clear(Grey(metallic));
        mask.Canvas.Clear(SKColors.Black);
    }

    /// <summary>Paints on one side of the body, and makes what is painted plain or metallic.</summary>
    public BodyPictures Paint(BodyView view, Action<SKCanvas> draw, float metallic = 0f)
    {
        On(colors, view, draw);
        using var tint = new SKPaint { ColorFilter = SKColorFilter.CreateBlendMode(Grey(metallic), SKBlendMode.SrcIn) };
        On(
            metal,
            view,
            canvas =>
            {
                canvas.SaveLayer(tint);
                draw(canvas);
                canvas.Restore();
            }
        );
        return this;
    }

    /// <summary>The same on the left and on the right.</summary>
    public BodyPictures PaintSides(Action<SKCanvas> draw, float metallic = 0f) =>
        Paint(BodyView.Left, draw, metallic).Paint(BodyView.Right, draw, metallic);

    /// <summary>
    /// Paints lettering: at the given point of the side, x runs in reading direction and y downwards, still in metres.
    /// </summary>
    public BodyPictures Write(BodyView view, Vector2 at, Action<SKCanvas> draw, float metallic = 0f) =>
        Paint(
            view,
            canvas =>
            {
                canvas.Translate(at.X, at.Y);
                canvas.Scale(view is BodyView.Left or BodyView.Front or BodyView.WingLeft ? -1f : 1f, view == BodyView.Top ? 1f : -1f);
                draw(canvas);
            },
            metallic
        );

    /// <summary>Paints with <see cref="Glass"/>, <see cref="Gap"/>, <see cref="Chrome"/> or <see cref="Hole"/>.</summary>
    public BodyPictures Mask(BodyView view, Action<SKCanvas> draw)
    {
        On(mask, view, draw);
        return this;
    }

    /// <summary>The same on the left and on the right.</summary>
    public BodyPictures MaskSides(Action<SKCanvas> draw) => Mask(BodyView.Left, draw).Mask(BodyView.Right, draw);

    /// <summary>Call it last: the pictures take over what was painted.</summary>
    public (PaintedTexture Colors, PaintedTexture Mask) Finish(string name)
    {
        for (var y = 0; y < Size; y++)
        {
            var row = colorBytes.AsSpan(y * Size * 4, Size * 4);
            var shine = metalBytes.AsSpan(y / 2 * MaskSize, MaskSize);
            for (var x = 0; x < Size; x++)
                row[(x * 4) + 3] = shine[x / 2];
        }

        return (Texture($"{name} colours", Size, colorBytes), Texture($"{name} mask", MaskSize, maskBytes));
    }

    public void Dispose()
    {
        colors.Dispose();
        metal.Dispose();
        mask.Dispose();
    }

    private void On(SKSurface surface, BodyView view, Action<SKCanvas> draw)
    {
        var m = views.ToPicture(view);
        var canvas = surface.Canvas;
        canvas.Save();
        if (surface != colors)
            canvas.Scale(MaskSize / (float)Size);
        var (left, top, right, bottom) = BodyViews.RegionOf(view);
        canvas.ClipRect(new SKRect(left, top, right, bottom));
        canvas.Concat(new SKMatrix(m.M11, m.M21, m.M31, m.M12, m.M22, m.M32, 0f, 0f, 1f));
        draw(canvas);
        canvas.Restore();
    }

    /// <summary>Paints straight into the bytes, which stay where they are.</summary>
    private static unsafe SKSurface Surface(SKColorType type, int size, byte[] bytes)
    {
        var info = new SKImageInfo(size, size, type, SKAlphaType.Opaque);
        fixed (byte* pixels = bytes)
            return SKSurface.Create(info, (nint)pixels, info.RowBytes);
    }

    private static SKColor Grey(float value)
    {
        var part = (byte)(Math.Clamp(value, 0f, 1f) * 255f);
        return new SKColor(part, part, part);
    }

    private static PaintedTexture Texture(string name, int size, byte[] bytes)
    {
        var texture = new PaintedTexture(name, new TexturePixels(size, size, bytes)) { IsOnlyDrawn = true };

        // Made here, where cars are painted in the background, and not when the first picture needs them.
        _ = texture.Levels;
        return texture;
    }
}
