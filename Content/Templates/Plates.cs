/*
 * Paints the white base shapes for panels, buttons and shadows, once each, as static sprites that
 * are shared by their users. They are white so that an image's colour or gradient can tint them,
 * and borders keep the corners unstretched.
 */
using Engine.Drawing;
using PDLX.Content.Art;
using SkiaSharp;

namespace PDLX.Content.Templates;

/// <summary>White shapes that stretch to any size and take the colour of their image.</summary>
internal static class Plates
{
    private const float ShadowBlur = 28f;

    /// <summary>For panels.</summary>
    public static Sprite Panel { get; } = Round("panel plate", 8f);

    /// <summary>For whatever leans.</summary>
    public static Sprite Lean { get; } = Round("lean plate", 2f);

    /// <summary>
    /// Has no borders, unlike the others, so it scales as a whole.
    /// </summary>
    public static Sprite Disc { get; } = new PaintedSprite("disc", new Vector2(32f), static canvas =>
    {
        using var paint = new SKPaint { Color = SKColors.White, IsAntialias = true };
        canvas.DrawCircle(16f, 16f, 16f, paint);
    });

    /// <summary>A soft shadow around and below a panel.</summary>
    public static Sprite Shadow { get; } = new PaintedSprite("panel shadow", new Vector2(96f), static canvas =>
    {
        // Skia takes a sigma here, not a width: 28 becomes 14.
        using var blur = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, ShadowBlur / 2f);
        using var paint = new SKPaint { Color = SKColors.White, MaskFilter = blur };
        canvas.DrawRect(0f, 0f, 96f, 96f, paint);
    }, Borders.All(40f)) { Margin = ShadowBlur + 4f };

    private static Sprite Round(string name, float radius)
    {
        // A radius of 8 gives 20 units with borders of 9, which leaves 2 in the middle to stretch.
        var size = (radius * 2f) + 4f;
        return new PaintedSprite(name, new Vector2(size), canvas =>
        {
            using var paint = new SKPaint { Color = SKColors.White, IsAntialias = true };
            canvas.DrawRoundRect(0f, 0f, size, size, radius, radius, paint);
        }, Borders.All(radius + 1f));
    }
}
