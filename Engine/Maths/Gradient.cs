/*
 * Blends colours along a line of stops, which the constructor copies and sorts once so that
 * Evaluate can scan them in order.
 */
namespace Engine.Maths;

public readonly record struct GradientStop(float At, Color Color);

/// <summary>Colours at positions from 0 to 1, interpolated in between.</summary>
public sealed class Gradient
{
    private readonly GradientStop[] stops;

    public Gradient(Color from, Color to)
        : this(new GradientStop(0f, from), new GradientStop(1f, to)) { }

    public Gradient(params ReadOnlySpan<GradientStop> stops)
    {
        this.stops = stops.ToArray();
        Array.Sort(this.stops, static (left, right) => left.At.CompareTo(right.At));
    }

    public IReadOnlyList<GradientStop> Stops => stops;

    public Color Evaluate(float at)
    {
        // Without stops the result is white.
        if (stops.Length == 0)
            return Color.White;

        var next = 0;
        while (next < stops.Length && stops[next].At <= at)
            next++;
        // Outside the stops the nearest end colour holds. Otherwise next is strictly beyond at, so
        // the division below never meets a zero gap.
        if (next == 0 || next == stops.Length)
            return stops[Math.Max(0, next - 1)].Color;

        var (before, after) = (stops[next - 1], stops[next]);
        return Color.Lerp(before.Color, after.Color, (at - before.At) / (after.At - before.At));
    }
}
