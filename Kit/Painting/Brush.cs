/*
 * Draws paths, boxes, circles, lines and glows with one shared paint. Between calls that paint has
 * no shader and the Fill style: a method that sets a gradient or a stroke puts this back before it
 * returns, and the plain colour methods rely on it. Dispose releases the paint but not the canvas.
 */
using SkiaSharp;

namespace PDLX.Kit.Painting;

/// <summary>Paints shapes in plain colours or in gradients that run from their lower edge up. Lengths in the picture's units, y down.</summary>
public sealed class Brush(SKCanvas canvas) : IDisposable
{
    private readonly SKPaint paint = new() { IsAntialias = true };

    public SKCanvas Canvas => canvas;

    /// <param name="path">As SVG writes it.</param>
    public void Fill(string path, Gradient fill)
    {
        using var shape = Parse(path);
        Paint(shape, fill);
    }

    public void Fill(string path, Color color)
    {
        using var shape = Parse(path);
        // Takes effect only while no shader is set, since Skia prefers a shader's colours to the
        // paint's.
        paint.Color = color.ToSkia();
        canvas.DrawPath(shape, paint);
    }

    public void Box(float x, float y, float width, float height, Gradient fill, float radius = 0f)
    {
        var area = SKRect.Create(x, y, width, height);
        SetGradient(fill, area);
        canvas.DrawRoundRect(area, radius, radius, paint);
        // Left in place, the gradient would also fill the next shape that asks for a plain colour.
        paint.Shader = null;
    }

    public void Box(float x, float y, float width, float height, Color color, float radius = 0f)
    {
        paint.Color = color.ToSkia();
        canvas.DrawRoundRect(x, y, width, height, radius, radius, paint);
    }

    public void Circle(float x, float y, float radius, Gradient fill)
    {
        // The square around the circle, so that the gradient runs from its lowest point to its
        // highest.
        SetGradient(fill, SKRect.Create(x - radius, y - radius, 2f * radius, 2f * radius));
        canvas.DrawCircle(x, y, radius, paint);
        paint.Shader = null;
    }

    public void Circle(float x, float y, float radius, Color color)
    {
        paint.Color = color.ToSkia();
        canvas.DrawCircle(x, y, radius, paint);
    }

    public void Line(string path, float width, Color color)
    {
        using var shape = Parse(path);
        paint.Color = color.ToSkia();
        Stroke(shape, width);
    }

    public void Line(string path, float width, Gradient fill)
    {
        using var shape = Parse(path);
        // The bounds of the path without the line's width, so the gradient's ends lie on the path
        // and not on the outer edge of the stroke.
        SetGradient(fill, shape.Bounds);
        Stroke(shape, width);
        paint.Shader = null;
    }

    public void Ring(float x, float y, float radius, float width, Color color)
    {
        paint.Color = color.ToSkia();
        paint.Style = SKPaintStyle.Stroke;
        // Half of the width falls on each side of the radius: radius 10 and width 4 cover 8 to 12.
        paint.StrokeWidth = width;
        canvas.DrawCircle(x, y, radius, paint);
        paint.Style = SKPaintStyle.Fill;
    }

    /// <summary>Light that fades out towards its rim.</summary>
    public void Light(float x, float y, float radius, Color color, float flatness = 1f)
    {
        // The light drops quickly and then trails off: an alpha of 0.8 in the middle is 0.28 at 45
        // percent of the radius and 0 at the rim.
        SKColor[] colors = [color.ToSkia(), color.WithAlpha(color.A * 0.35f).ToSkia(), color.WithAlpha(0f).ToSkia()];
        canvas.Save();
        canvas.Translate(x, y);
        // Flattens the light about its own middle, because the origin was moved there first; 0.5
        // gives an ellipse half as high as it is wide.
        canvas.Scale(1f, flatness);
        using var light = SKShader.CreateRadialGradient(default, radius, colors, [0f, 0.45f, 1f], SKShaderTileMode.Clamp);
        (paint.Shader, paint.Color) = (light, SKColors.Black);
        canvas.DrawCircle(0f, 0f, radius, paint);
        paint.Shader = null;
        canvas.Restore();
    }

    public void Dispose() => paint.Dispose();

    /// <summary>
    /// Skia returns null for path data it cannot read, which becomes an exception that quotes the
    /// path. The caller disposes of the result.
    /// </summary>
    private static SKPath Parse(string path) =>
        SKPath.ParseSvgPathData(path) ?? throw new FormatException($"A picture has a broken path: {path}");

    private void Paint(SKPath shape, Gradient fill)
    {
        SetGradient(fill, shape.Bounds);
        canvas.DrawPath(shape, paint);
        paint.Shader = null;
    }

    private void Stroke(SKPath shape, float width)
    {
        (paint.Style, paint.StrokeWidth) = (SKPaintStyle.Stroke, width);
        canvas.DrawPath(shape, paint);
        paint.Style = SKPaintStyle.Fill;
    }

    private void SetGradient(Gradient fill, SKRect area)
    {
        // With y down, Bottom is the greater y, so the gradient starts at the lower edge.
        paint.Shader = fill.ToSkia(new SKPoint(0f, area.Bottom), new SKPoint(0f, area.Top));
        // Black stands for full alpha here: Skia multiplies a shader by the paint's alpha, so a
        // translucent colour from an earlier call would thin the gradient.
        paint.Color = SKColors.Black;
    }
}
