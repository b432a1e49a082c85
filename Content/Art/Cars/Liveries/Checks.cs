/*
 * Paints a chequered pattern on both flanks whose squares get smaller from From towards To, in
 * either direction along the car.
 */
using PDLX.Kit.Painting;
using SkiaSharp;

namespace PDLX.Content.Art.Cars.Liveries;

/// <summary>Squares that shrink and get lost along both flanks.</summary>
public sealed record Checks : LiveryLayer
{
    public required Color Color { get; init; }

    public required float From { get; init; }

    public required float To { get; init; }

    public float Low { get; init; }

    public float High { get; init; } = 1.1f;

    public float Size { get; init; } = 0.11f;

    public override void Paint(BodyPictures pictures, BodyCurves curves)
    {
        using var fill = new SKPaint { Color = Color.ToSkia(), IsAntialias = true };
        // Only whole cells count; a remainder stays bare at the far end and at the top. When From
        // equals To there are no columns and nothing is drawn. Size has to be above 0.
        var (columns, rows) = ((int)(MathF.Abs(To - From) / Size), (int)((High - Low) / Size));
        pictures.PaintSides(
            canvas =>
            {
                for (var column = 0; column < columns; column++)
                {
                    // With From 1, To 0 and Size 0.25, four columns centre on 0.875, 0.625, 0.375
                    // and 0.125, and their squares measure 0.25, 0.1875, 0.125 and 0.0625.
                    var half = Size * 0.5f * (1f - (column / (float)columns));
                    var z = From + (MathF.Sign(To - From) * (column + 0.5f) * Size);
                    // Odd columns start one row higher, which makes the chequer.
                    for (var row = column % 2; row < rows; row += 2)
                        canvas.DrawRect(SKRect.Create(z - half, Low + ((row + 0.5f) * Size) - half, half * 2f, half * 2f), fill);
                }
            },
            Metallic
        );
    }
}
