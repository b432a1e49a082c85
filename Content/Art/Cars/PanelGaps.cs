using SkiaSharp;

namespace PDLX.Content.Art.Cars;

/// <summary>Draws the gaps between doors, bonnet and boot into the mask.</summary>
public sealed class PanelGaps(BodyPictures pictures, BodyCurves curves) : IDisposable
{
    private readonly SKPaint gap = new()
    {
        Color = BodyPictures.Gap,
        Style = SKPaintStyle.Stroke,
        StrokeWidth = 0.009f,
        IsAntialias = true,
    };

    /// <summary>From the sill up to the windows, with round lower corners.</summary>
    /// <param name="lean">How much further back the upper ends lie.</param>
    public PanelGaps Door(float rear, float front, float low, float lean = 0f)
    {
        const float corner = 0.07f;
        var (rearTop, frontTop) = (curves.Shoulder.Evaluate(rear) - 0.005f, curves.Shoulder.Evaluate(front) - 0.005f);
        using var builder = new SKPathBuilder();
        builder.MoveTo(rear - lean, rearTop);
        builder.LineTo(rear, low + corner);
        builder.QuadTo(rear, low, rear + corner, low);
        builder.LineTo(front - corner, low);
        builder.QuadTo(front, low, front, low + corner);
        builder.LineTo(front - lean, frontTop);
        using var path = builder.Detach();
        pictures.MaskSides(canvas => canvas.DrawPath(path, gap));
        return this;
    }

    /// <summary>A panel on top of the body.</summary>
    public PanelGaps Lid(float rear, float front, float halfWidth, float corner = 0.12f)
    {
        pictures.Mask(BodyView.Top, canvas => canvas.DrawRoundRect(rear, -halfWidth, front - rear, halfWidth * 2f, corner, corner, gap));
        return this;
    }

    /// <summary>An upright seam through both flanks.</summary>
    public PanelGaps Seam(float z, float low, float high)
    {
        pictures.MaskSides(canvas => canvas.DrawLine(z, low, z, high, gap));
        return this;
    }

    public void Dispose() => gap.Dispose();
}
