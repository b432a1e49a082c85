/*
 * Paints a Surface in layers that share one SKPaint: shadow and glow outside, then the foot of a
 * raised surface, then the face with its fill, and last the accent lines and the outline. The
 * constructor derives size, borders and margin from the same Surface, so a new effect that needs
 * room has to be counted there too. Helpers that set a shader, blur or stroke style take it off
 * again, because the next layer uses the same paint.
 */
using Engine.Drawing;
using SkiaSharp;

namespace PDLX.Kit.Painting;

/// <summary>A surface with its edges, lights and shadow in one picture, which stretches to any size.</summary>
public sealed class SurfaceSprite : SkiaSprite
{
    /// <summary>How much lower a pressed surface lies.</summary>
    public const float FootHeight = 3f;

    private const float SmallestSize = 96f;

    /// <summary>The share of a shadow's reach in which it is softer towards a corner.</summary>
    private const float ShadowCorner = 0.4f;

    /// <summary>How large the blur is that fades out over a distance.</summary>
    private const float BlurPerReach = 0.42f;

    private static readonly SKColor Dark = new(0, 0, 0);
    private static readonly SKColor FootShade = new(0, 0, 0, 110);

    private readonly Surface surface;

    /// <summary>
    /// The margin has to hold whichever reaches further, glow or shadow. A shadow with reach 20 and
    /// drop 6, without glow, gives a size of 116 and a margin of 26.
    /// </summary>
    public SurfaceSprite(string name, Surface surface)
        : base(name, new Vector2(SmallestSize + surface.ShadowReach), BordersOf(surface))
    {
        this.surface = surface;
        Margin = Math.Max(surface.Glow is null ? 1f : surface.GlowReach, surface.ShadowReach + surface.ShadowDrop);
    }

    public override void Paint(SKCanvas canvas)
    {
        using var paint = new SKPaint { IsAntialias = true };
        using var whole = new SKRoundRect(SKRect.Create(Size.X, Size.Y), surface.Radius);
        PaintAround(canvas, whole, paint);

        if (surface.IsRaised)
        {
            // The foot is the whole shape in the normal fill, darkened by a translucent black. The
            // face painted over it ends 3 units higher, so this strip stays uncovered below.
            PaintFill(canvas, whole, paint);
            paint.Color = FootShade;
            canvas.DrawRoundRect(whole, paint);
        }

        using var face = new SKRoundRect(FaceArea, surface.Radius);
        PaintFill(canvas, face, paint);
        PaintLines(canvas, face, paint);
    }

    private static Borders BordersOf(Surface surface)
    {
        var edge = Math.Max(Math.Max(surface.Radius, surface.LineWidth) + 2f, surface.ShadowReach * ShadowCorner);
        return new Borders(
            Math.Max(edge, surface.LeftLine is null ? 0f : surface.AccentWidth + 1f),
            Math.Max(edge, surface.BottomLine is null ? 0f : surface.AccentWidth + 1f) + (surface.IsRaised ? FootHeight : 0f),
            edge,
            Math.Max(edge, surface.TopLine is null ? 0f : surface.AccentWidth + 1f) + (surface.IsPressed ? FootHeight : 0f)
        );
    }

    /// <summary>
    /// At a height of 96, a raised face spans 0 to 93 and a pressed one 3 to 96.
    /// </summary>
    private SKRect FaceArea => new(0f, surface.IsPressed ? FootHeight : 0f, Size.X, surface.IsRaised ? Size.Y - FootHeight : Size.Y);

    /// <summary>Shadow and glow, only outside: what lies behind a clear surface stays as it is.</summary>
    private void PaintAround(SKCanvas canvas, SKRoundRect whole, SKPaint paint)
    {
        if (surface is { Glow: null, ShadowReach: <= 0f })
            return;

        canvas.Save();
        // The clip shuts out the inside, but starts one unit within the edge, so that the shadow
        // runs on beneath the smoothed rim of the face and no light seam shows between them.
        using var inner = new SKRoundRect(whole);
        inner.Deflate(1f, 1f);
        canvas.ClipRoundRect(inner, SKClipOperation.Difference, antialias: true);
        if (surface.ShadowReach > 0f)
            PaintBlurred(
                canvas,
                whole,
                paint,
                Dark.WithAlpha((byte)(surface.ShadowDarkness * 255f)),
                surface.ShadowReach,
                surface.ShadowDrop
            );
        if (surface.Glow is { } glow)
            PaintBlurred(canvas, whole, paint, glow.ToSkia(), surface.GlowReach, 0f);
        canvas.Restore();
    }

    private static void PaintBlurred(SKCanvas canvas, SKRoundRect whole, SKPaint paint, SKColor color, float reach, float drop)
    {
        // A reach of 20 gives a blur sigma of 8.4. The filter is disposed on return, so the paint
        // must let go of it before then.
        using var blur = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, reach * BlurPerReach);
        (paint.MaskFilter, paint.Color) = (blur, color);
        canvas.Translate(0f, drop);
        canvas.DrawRoundRect(whole, paint);
        canvas.Translate(0f, -drop);
        paint.MaskFilter = null;
    }

    private void PaintFill(SKCanvas canvas, SKRoundRect face, SKPaint paint)
    {
        // Y points down, so an upright gradient starts at the bottom edge to run from the bottom
        // up.
        var area = face.Rect;
        var (from, to) = surface.RunsAcross
            ? (new SKPoint(area.Left, 0f), new SKPoint(area.Right, 0f))
            : (new SKPoint(0f, area.Bottom), new SKPoint(0f, area.Top));
        // The shader supplies the colours, but the paint's alpha still scales them. The opaque
        // Dark replaces any translucent colour left by an earlier layer.
        using var fill = surface.Fill.ToSkia(from, to);
        (paint.Shader, paint.Color) = (fill, Dark);
        canvas.DrawRoundRect(face, paint);
        paint.Shader = null;
    }

    private void PaintLines(SKCanvas canvas, SKRoundRect face, SKPaint paint)
    {
        var (area, broad) = (face.Rect, surface.AccentWidth);
        canvas.Save();
        // The accent lines are plain rectangles; the clip cuts them to the rounded corners.
        canvas.ClipRoundRect(face, antialias: true);
        if (surface.BottomLine is { } bottom)
        {
            // The shine fades out five eighths of the way up: on a face from 0 to 96 it ends at y
            // 36.
            using var shine = new Gradient(bottom.WithAlpha(surface.BottomShine), bottom.WithAlpha(0f)).ToSkia(
                new SKPoint(0f, area.Bottom),
                new SKPoint(0f, area.MidY - (area.Height / 8f))
            );
            (paint.Shader, paint.Color) = (shine, Dark);
            canvas.DrawRect(area, paint);
            paint.Shader = null;
            Fill(SKRect.Create(area.Left, area.Bottom - broad, area.Width, broad), bottom);
        }

        // Comes before the top line, which is painted over it.
        Fill(SKRect.Create(area.Left, area.Top, area.Width, 1f), Color.White.WithAlpha(surface.EdgeLight));
        if (surface.TopLine is { } top)
            Fill(SKRect.Create(area.Left, area.Top, area.Width, broad), top);
        if (surface.LeftLine is { } left)
            Fill(SKRect.Create(area.Left, area.Top, broad, area.Height), left);
        canvas.Restore();

        if (surface.Line is not { } line)
            return;

        using var middle = new SKRoundRect(face);
        // A stroke lies half on each side of its path. Moving the path in by half the width keeps
        // the line wholly inside the face.
        middle.Deflate(surface.LineWidth / 2f, surface.LineWidth / 2f);
        paint.Style = SKPaintStyle.Stroke;
        paint.StrokeWidth = surface.LineWidth;
        paint.Color = line.ToSkia();
        canvas.DrawRoundRect(middle, paint);
        paint.Style = SKPaintStyle.Fill;

        void Fill(SKRect part, Color color)
        {
            paint.Color = color.ToSkia();
            canvas.DrawRect(part, paint);
        }
    }
}
