namespace Engine.Drawing;

/// <summary>The outline, shadow and gradient of a text.</summary>
public sealed record TextLook
{
    /// <summary>A rim around the letters.</summary>
    public Color? Outline { get; init; }

    /// <summary>A blurred copy of the letters behind them.</summary>
    public Color? Shadow { get; init; }

    /// <summary>The offset of the shadow in UI units, y up.</summary>
    public Vector2 ShadowOffset { get; init; }

    /// <summary>Colours from the baseline (0) to the top of the capital letters (1); they multiply the text's own.</summary>
    public Gradient? Gradient { get; init; }
}
