using PDLX.Kit.Painting;
using SkiaSharp;

namespace PDLX.Kit.Pictures;

/// <summary>The name of a strip in chrome, with what kind of place it is below in amber.</summary>
public sealed class LogoSprite(string name, string place, string kind) : SkiaSprite(name, new Vector2(Width, Height))
{
    private const float Width = 640f;
    private const float Height = 180f;
    private const float NameHeight = 78f;
    private const float KindHeight = 30f;

    public override void Paint(SKCanvas canvas)
    {
        Write(canvas, place, NameHeight, top: 14f, Lettering.Chrome.Gradient!);
        Write(canvas, kind, KindHeight, top: 136f, new Gradient(Palette.Amber, Palette.Amber));
    }

    /// <summary>Long names become smaller. The lower left corner of the first letter keeps to the leaning margin.</summary>
    private static void Write(SKCanvas canvas, string text, float height, float top, Gradient fill)
    {
        using var letters = CarLettering.Outline(text, height, narrow: 0.98f);
        var bounds = letters.TightBounds;
        var scale = Math.Min(1f, (Width - 24f) / bounds.Width);
        using var paint = new SKPaint
        {
            IsAntialias = true,
            Shader = fill.ToSkia(new SKPoint(0f, height / 2f), new SKPoint(0f, -height / 2f)),
        };
        canvas.Save();
        canvas.Translate(12f + ((Height - top - height) * Lettering.Lean), top + (height / 2f));
        canvas.Scale(scale);
        canvas.Translate(-bounds.Left, 0f);
        canvas.DrawPath(letters, paint);
        canvas.Restore();
    }
}
