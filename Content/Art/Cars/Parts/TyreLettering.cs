using Engine.Rendering.Materials;
using Engine.Text;
using SkiaSharp;

namespace PDLX.Content.Art.Cars.Parts;

/// <summary>The white letters on the side of every tyre.</summary>
public static class TyreLettering
{
    private const int Width = 2048;
    private const int Height = 128;

    private static readonly string[] Words = ["BRASSLARK", "DRAG 17", "BRASSLARK", "DRAG 17"];

    private static readonly Lazy<PaintedTexture> Painted = new(Paint);

    /// <summary>Runs once around the tyre.</summary>
    public static PaintedTexture Texture => Painted.Value;

    private static PaintedTexture Paint()
    {
        var sprite = new PaintedSprite("tyre lettering", new Vector2(Width, Height), canvas =>
        {
            canvas.Clear(new SKColor(0x19, 0x19, 0x19));
            using var font = new SKFont(CarLettering.Bold, Height * 1.02f) { ScaleX = 0.92f };
            using var white = new SKPaint { Color = new SKColor(0xD8, 0xD5, 0xCC), IsAntialias = true };
            var room = Width / (float)Words.Length;
            for (var i = 0; i < Words.Length; i++)
                canvas.DrawText(Words[i], room * (i + 0.5f), Height * 0.87f, SKTextAlign.Center, font, white);
        });
        return new PaintedTexture(sprite.Name, sprite.ToPixels(1f)) { Wrap = TextureWrap.Repeat };
    }
}
