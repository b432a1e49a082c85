namespace PDLX.Kit.Painting;

/// <summary>What a button, card, panel or row is made of. Lengths in units.</summary>
public sealed record Surface
{
    /// <summary>The fill, from the bottom up or from left to right.</summary>
    public required Gradient Fill { get; init; }

    public bool RunsAcross { get; init; }

    public float Radius { get; init; } = 2f;

    /// <summary>When set, the surface has the darker foot of a pressable control.</summary>
    public bool IsRaised { get; init; }

    /// <summary>When set, the surface is drawn lowered, as while it is pressed.</summary>
    public bool IsPressed { get; init; }

    /// <summary>How strongly light falls on the upper edge.</summary>
    public float EdgeLight { get; init; } = 0.12f;

    /// <summary>A line along all edges, on the inside.</summary>
    public Color? Line { get; init; }

    public float LineWidth { get; init; } = 1f;

    /// <summary>A broad line along the upper edge.</summary>
    public Color? TopLine { get; init; }

    /// <summary>A broad line along the lower edge.</summary>
    public Color? BottomLine { get; init; }

    /// <summary>How strongly the lower line shines up the surface.</summary>
    public float BottomShine { get; init; }

    public float AccentWidth { get; init; } = 4f;

    /// <summary>A broad line along the left edge.</summary>
    public Color? LeftLine { get; init; }

    /// <summary>Light of this colour around the surface.</summary>
    public Color? Glow { get; init; }

    public float GlowReach { get; init; } = 22f;

    /// <summary>The blur radius of the shadow; 0 for none.</summary>
    public float ShadowReach { get; init; }

    public float ShadowDrop { get; init; }

    public float ShadowDarkness { get; init; } = 0.35f;
}
