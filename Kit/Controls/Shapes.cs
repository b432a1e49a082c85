/*
 * Paints a disc and two soft lights with Skia, for use as sprites. They are pure white with
 * varying alpha, so an image's colour can tint them freely. Halo and Light differ only in the
 * gradient stops they pass to MakeLight.
 */
using Engine.Drawing;
using PDLX.Kit.Painting;
using SkiaSharp;

namespace PDLX.Kit.Controls;

/// <summary>White shapes that take the colour of their image.</summary>
public static class Shapes
{
    private const float LightSize = 64f;

    public static Sprite Disc { get; } =
        new PaintedSprite(
            "disc",
            new Vector2(32f),
            static canvas =>
            {
                // Centre and radius of 16 make the disc touch the edges of its 32 by 32 canvas.
                using var paint = new SKPaint { Color = SKColors.White, IsAntialias = true };
                canvas.DrawCircle(16f, 16f, 16f, paint);
            }
        );

    /// <summary>A ring of light.</summary>
    public static Sprite Halo { get; } = MakeLight("halo", (0.68f, 0), (0.84f, 255), (0.88f, 150), (1f, 0));

    /// <summary>Brightest in the middle, nothing at the rim.</summary>
    public static Sprite Light { get; } = MakeLight("light", (0f, 255), (0.3f, 110), (0.65f, 30), (1f, 0));

    /// <summary>
    /// Stops go from 0 at the centre to 1 at the rim and must ascend. Inside the first stop its
    /// alpha continues: Halo starts at 0.68 with alpha 0, so it is hollow up to 0.68 * 32, about
    /// 21.8, from the centre.
    /// </summary>
    private static PaintedSprite MakeLight(string name, params (float At, byte Alpha)[] stops) =>
        new(
            name,
            new Vector2(LightSize),
            canvas =>
            {
                const float Middle = LightSize / 2f;
                SKColor[] colors = [.. stops.Select(stop => SKColors.White.WithAlpha(stop.Alpha))];
                using var shader = SKShader.CreateRadialGradient(
                    new SKPoint(Middle, Middle),
                    Middle,
                    colors,
                    [.. stops.Select(stop => stop.At)],
                    SKShaderTileMode.Clamp
                );
                using var paint = new SKPaint { Shader = shader, IsAntialias = true };
                canvas.DrawCircle(Middle, Middle, Middle, paint);
            }
        );
}
