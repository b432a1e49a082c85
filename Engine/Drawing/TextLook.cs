namespace Engine.Drawing;

/// <summary>What lies behind the letters of a text, and how they are filled when one colour is not enough.</summary>
public sealed record TextLook
{
    /// <summary>A rim around the letters.</summary>
    public Color? Outline { get; init; }

    /// <summary>A blurred copy of the letters behind them.</summary>
    public Color? Shadow { get; init; }

    /// <summary>In units, y up.</summary>
    public Vector2 ShadowOffset { get; init; }

    public LetterGradient? Gradient { get; init; }
}

/// <summary>Colours from the top of the capital letters (0) down to the baseline (1); they multiply the text's own.</summary>
public sealed record LetterGradient(params IReadOnlyList<(float At, Color Color)> Stops)
{
    public Color ColorAt(float place)
    {
        for (var i = 1; i < Stops.Count; i++)
        {
            var (from, to) = (Stops[i - 1], Stops[i]);
            if (place < to.At)
                return Color.Lerp(from.Color, to.Color, Math.Clamp((place - from.At) / (to.At - from.At), 0f, 1f));
        }

        return Stops[^1].Color;
    }
}
