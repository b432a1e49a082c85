/*
 * Paints a text at a place on one view or on both flanks. Paint makes the outline once and shares
 * it between the views, and Draw puts the layers over each other from back to front: disc, shadow,
 * edge, letters. Sizes inside Draw are shares of Height, so a sign keeps its proportions when it
 * is scaled. The outline is disposed when Paint ends, so the drawing callbacks have to run before
 * that.
 */
using PDLX.Kit;
using PDLX.Kit.Painting;
using SkiaSharp;

namespace PDLX.Content.Art.Cars.Liveries;

/// <summary>A name or a number.</summary>
public sealed record Sign : LiveryLayer
{
    public required string Text { get; init; }

    /// <summary>Both flanks when left out.</summary>
    public BodyView? View { get; init; }

    /// <summary>Its middle.</summary>
    public required float[] At { get; init; }

    /// <summary>Of capital letters.</summary>
    public required float Height { get; init; }

    public required Color Color { get; init; }

    /// <summary>The letters run into this colour downwards.</summary>
    public Color? Foot { get; init; }

    public Color? Edge { get; init; }

    /// <summary>As a share of the height.</summary>
    public float EdgeShare { get; init; } = 0.1f;

    public Color? Shadow { get; init; }

    /// <summary>A disc behind it.</summary>
    public Color? Disc { get; init; }

    public LetterShape Shape { get; init; }

    public float Lean { get; init; } = Lettering.Lean;

    public float Narrow { get; init; } = 0.9f;

    /// <summary>Turns it up towards its end.</summary>
    public float Degrees { get; init; }

    public override void Paint(BodyPictures pictures, BodyCurves curves)
    {
        using var letters = CarLettering.Outline(Text, Height, Shape, Lean, Narrow);
        BodyView[] views = View is { } view ? [view] : [BodyView.Left, BodyView.Right];
        foreach (var side in views)
            pictures.Write(side, new Vector2(At[0], At[1]), canvas => Draw(canvas, letters), Metallic);
    }

    private void Draw(SKCanvas canvas, SKPath letters)
    {
        // The canvas counts y downwards, where a positive angle turns clockwise; the minus lifts
        // the end of the text.
        canvas.RotateDegrees(-Degrees);
        if (Disc is { } disc)
        {
            using var ground = new SKPaint { Color = disc.ToSkia(), IsAntialias = true };
            canvas.DrawCircle(0f, 0f, Height * 0.95f, ground);
        }

        if (Shadow is { } shadow)
        {
            using var dark = new SKPaint
            {
                Color = shadow.ToSkia(),
                IsAntialias = true,
                Style = SKPaintStyle.StrokeAndFill,
                StrokeWidth = Height * EdgeShare,
                StrokeJoin = SKStrokeJoin.Round,
            };
            // The shift is undone before the edge and the letters are drawn, which stay in the
            // middle.
            canvas.Save();
            canvas.Translate(Height * 0.07f, Height * 0.08f);
            canvas.DrawPath(letters, dark);
            canvas.Restore();
        }

        // The stroke is centred on the outline and the fill later covers its inner half, hence the
        // doubling: height 0.4 and share 0.1 give 0.08, of which 0.04 shows.
        using var edge = Paths.Line(Edge, Height * EdgeShare * 2f);
        if (edge is not null)
            canvas.DrawPath(letters, edge);

        using var fill = new SKPaint { Color = Color.ToSkia(), IsAntialias = true };
        // With a shader the gradient replaces the plain colour of the paint.
        if (Foot is { } foot)
            fill.Shader = SKShader.CreateLinearGradient(
                new SKPoint(0f, -Height * 0.5f),
                new SKPoint(0f, Height * 0.5f),
                [Color.ToSkia(), foot.ToSkia()],
                SKShaderTileMode.Clamp
            );
        canvas.DrawPath(letters, fill);
    }
}
