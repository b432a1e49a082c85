/*
 * Paints a number plate centred across the car at height At: ground first, then a thin rim, then
 * the text squeezed to fit. The text outline is made once outside the drawing callback and
 * disposed when Paint ends, so the callback has to run before Paint returns.
 */
using PDLX.Kit.Painting;
using SkiaSharp;

namespace PDLX.Content.Art.Cars.Liveries;

/// <summary>A number plate.</summary>
public sealed record Plate : LiveryLayer
{
    private const float Width = 0.34f;
    private const float Height = 0.14f;

    public required string Text { get; init; }

    public BodyView View { get; init; } = BodyView.Rear;

    /// <summary>Height of its middle.</summary>
    public required float At { get; init; }

    public Color Ground { get; init; } = Color.FromHex(0xE6E2D6);

    public Color Ink { get; init; } = Color.FromHex(0x1A2A52);

    public override void Paint(BodyPictures pictures, BodyCurves curves)
    {
        using var letters = CarLettering.Outline(Text, Height * 0.52f, lean: 0f);
        pictures.Write(
            View,
            new Vector2(0f, At),
            canvas =>
            {
                using var ground = new SKPaint { Color = Ground.ToSkia(), IsAntialias = true };
                using var ink = new SKPaint { Color = Ink.ToSkia(), IsAntialias = true };
                using var rim = new SKPaint
                {
                    Color = ink.Color,
                    IsAntialias = true,
                    Style = SKPaintStyle.Stroke,
                    StrokeWidth = 0.006f,
                };
                canvas.DrawRoundRect(-Width / 2f, -Height / 2f, Width, Height, 0.015f, 0.015f, ground);
                // Inset by 8 mm on each side; the 6 mm stroke then covers 5 to 11 mm from the
                // plate's edge.
                canvas.DrawRoundRect((-Width / 2f) + 0.008f, (-Height / 2f) + 0.008f, Width - 0.016f, Height - 0.016f, 0.01f, 0.01f, rim);
                // Only narrows: letters 0.357 wide get 0.2856 / 0.357 = 0.8, while shorter text
                // keeps 1. It comes after the ground and rim because it would squeeze them too.
                canvas.Scale(Math.Min(1f, Width * 0.84f / letters.TightBounds.Width), 1f);
                canvas.DrawPath(letters, ink);
            }
        );
    }
}
