using Engine.Drawing;
using PDLX.Kit.Painting;
using SkiaSharp;

namespace PDLX.Kit.Pictures;

/// <summary>What lies over the picture of a race and takes the colour of the moment.</summary>
public static class RaceSprites
{
    /// <summary>Black between white ends, so that a tint colours only those.</summary>
    public static Sprite FeedbackPlate { get; } =
        new PaintedSprite(
            "feedback plate",
            new Vector2(64f, 64f),
            static canvas =>
            {
                using var brush = new Brush(canvas);
                brush.Box(0f, 0f, 64f, 64f, Color.White);
                brush.Box(7f, 0f, 50f, 64f, Color.FromHex(0x08070A));
            },
            new Borders(9f, 2f, 9f, 2f)
        )
        {
            Margin = 1f,
        };

    /// <summary>
    /// Light from the left edge of the window. Slightly warm: a yellow tint reads as amber then, as the game's other lights do.
    /// </summary>
    public static Sprite EdgeLight { get; } =
        new PaintedSprite(
            "edge light",
            new Vector2(230f, 720f),
            static canvas =>
            {
                var warm = new SKColor(0xFF, 0xD2, 0x8C);
                SKColor[] colors = [warm, warm.WithAlpha(120), warm.WithAlpha(36), warm.WithAlpha(0)];
                using var shader = SKShader.CreateLinearGradient(
                    default,
                    new SKPoint(230f, 0f),
                    colors,
                    [0f, 0.18f, 0.5f, 1f],
                    SKShaderTileMode.Clamp
                );
                using var paint = new SKPaint { Shader = shader };
                canvas.DrawPaint(paint);
            }
        );
}
