using System.Globalization;
using PDLX.Kit.Painting;
using SkiaSharp;

namespace PDLX.Kit.Icons;

/// <summary>
/// An icon on a grid of 24 units, painted from shapes that "|" separates. A shape is an SVG path or, behind an "O",
/// the middle and radius of one or more circles. A number before it draws a line of that width instead of a surface, and a
/// minus cuts the shape out of those before it.
/// </summary>
/// <param name="color">White unless given, so that whatever shows it can colour it.</param>
public sealed class IconSprite(string name, string shapes, Color? color = null) : SkiaSprite(name, new Vector2(GridSize))
{
    public const float GridSize = 24f;

    public override void Paint(SKCanvas canvas)
    {
        using var paint = new SKPaint { IsAntialias = true, Color = (color ?? Color.White).ToSkia() };
        canvas.SaveLayer();
        foreach (var shape in shapes.Split('|', StringSplitOptions.TrimEntries))
        {
            var start = shape.IndexOfAny(['M', 'O']);
            var width = shape[..start].Trim().TrimStart('-');
            paint.Style = width.Length > 0 ? SKPaintStyle.Stroke : SKPaintStyle.Fill;
            paint.StrokeWidth = width.Length > 0 ? Number(width) : 0f;
            paint.BlendMode = shape[0] == '-' ? SKBlendMode.DstOut : SKBlendMode.SrcOver;
            Paint(canvas, shape[start..], paint);
        }

        canvas.Restore();
    }

    private void Paint(SKCanvas canvas, string shape, SKPaint paint)
    {
        if (shape[0] == 'M')
        {
            using var path = SKPath.ParseSvgPathData(shape) ?? throw new FormatException($"Icon '{Name}' has a broken path: {shape}");
            canvas.DrawPath(path, paint);
            return;
        }

        foreach (var circle in shape[1..].Split(' ', StringSplitOptions.RemoveEmptyEntries).Select(Number).Chunk(3))
            canvas.DrawCircle(circle[0], circle[1], circle[2], paint);
    }

    private static float Number(string text) => float.Parse(text, CultureInfo.InvariantCulture);
}
