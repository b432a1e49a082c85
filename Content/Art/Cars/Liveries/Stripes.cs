/*
 * Paints one or two lengthwise stripes onto the top, front and rear pictures, with optional thin
 * lines round them. Each view supplies a function that turns a stripe's middle into a rectangle,
 * and the local Draw fills and outlines it. The rectangles reach far past the car, so their short
 * ends and the outline there stay out of sight.
 */
using PDLX.Kit.Painting;
using SkiaSharp;

namespace PDLX.Content.Art.Cars.Liveries;

/// <summary>Lines that run over the whole car from nose to tail.</summary>
public sealed record Stripes : LiveryLayer
{
    public required Color Color { get; init; }

    public float Width { get; init; } = 0.22f;

    /// <summary>Between the middles of two stripes; 0 paints a single one.</summary>
    public float Distance { get; init; } = 0.32f;

    /// <summary>Thin lines beside the stripes.</summary>
    public Color? Edge { get; init; }

    public override void Paint(BodyPictures pictures, BodyCurves curves)
    {
        using var fill = new SKPaint { Color = Color.ToSkia(), IsAntialias = true };
        using var edge = Paths.Line(Edge, 0.014f);
        // Distance 0.32 gives middles at -0.16 and 0.16; with width 0.22 they leave 0.10 free
        // between them. The symmetry makes the stripes meet across views even where one is
        // mirrored.
        float[] middles = Distance > 0f ? [-Distance / 2f, Distance / 2f] : [0f];
        pictures.Paint(
            BodyView.Top,
            canvas => Draw(canvas, middle => new SKRect(-5f, middle - (Width / 2f), 12f, middle + (Width / 2f))),
            Metallic
        );
        foreach (var view in new[] { BodyView.Front, BodyView.Rear })
            pictures.Paint(
                view,
                canvas => Draw(canvas, middle => new SKRect(middle - (Width / 2f), -1f, middle + (Width / 2f), 4f)),
                Metallic
            );

        void Draw(SKCanvas canvas, Func<float, SKRect> place)
        {
            foreach (var middle in middles)
            {
                var stripe = place(middle);
                canvas.DrawRect(stripe, fill);
                if (edge is null)
                    continue;

                // Moves the line's middle 28 mm outwards, so with its 14 mm width a 21 mm strip of
                // body stays visible beside the stripe.
                stripe.Inflate(0.028f, 0.028f);
                canvas.DrawRect(stripe, edge);
            }
        }
    }
}
