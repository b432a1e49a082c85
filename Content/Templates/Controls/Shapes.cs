/*
 * Holds three sprites that are created once and shared. Each painter draws in fixed coordinates
 * that must agree with the size given beside it.
 */
using Engine.Drawing;
using PDLX.Content.Art;
using SkiaSharp;

namespace PDLX.Content.Templates.Controls;

/// <summary>White shapes that take the colour of their image.</summary>
public static class Shapes
{
    private const float LightSize = 64f;

    public static Sprite Disc { get; } = new PaintedSprite("disc", new Vector2(32f), static canvas =>
    {
        using var paint = new SKPaint { Color = SKColors.White, IsAntialias = true };
        canvas.DrawCircle(16f, 16f, 16f, paint);
    });

    public static Sprite Ring { get; } = new PaintedSprite("ring", new Vector2(64f), static canvas =>
    {
        using var paint = new SKPaint { Color = SKColors.White, IsAntialias = true, Style = SKPaintStyle.Stroke, StrokeWidth = 4f };
        // Half of the stroke lies outside the radius: 30 + 2 = 32 just reaches the picture's edge,
        // so a thicker line needs a smaller radius.
        canvas.DrawCircle(32f, 32f, 30f, paint);
    });

    /// <summary>Brightest in the middle, nothing at the rim.</summary>
    public static Sprite Light { get; } = new PaintedSprite("light", new Vector2(LightSize), static canvas =>
    {
        const float Middle = LightSize / 2f;
        // The colour stays white up to the rim and only alpha falls, steeply at first: 255, 110,
        // 30 and 0 at 0, 0.3, 0.65 and 1 of the radius.
        SKColor[] colors = [SKColors.White, SKColors.White.WithAlpha(110), SKColors.White.WithAlpha(30), SKColors.White.WithAlpha(0)];
        using var shader = SKShader.CreateRadialGradient(new SKPoint(Middle, Middle), Middle, colors, [0f, 0.3f, 0.65f, 1f], SKShaderTileMode.Clamp);
        using var paint = new SKPaint { Shader = shader, IsAntialias = true };
        canvas.DrawCircle(Middle, Middle, Middle, paint);
    });
}
