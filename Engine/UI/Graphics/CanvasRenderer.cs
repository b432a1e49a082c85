namespace Engine.UI.Graphics;

/// <summary>How a graphic is shown, beside its own colour: a fade that leaves the colour as it is, and whether a mask hides all of it.</summary>
public sealed class CanvasRenderer(Graphic graphic) : IDestructible
{
    public Graphic Graphic { get; } = graphic;

    public float Alpha { get; set; } = 1f;

    /// <summary>Multiplies the colour; parts above 1 make it lighter.</summary>
    public Color Tint { get; set; } = Color.White;

    /// <summary>True while masks clip the graphic away entirely.</summary>
    public bool IsCulled { get; internal set; }

    public bool IsDestroyed => Graphic.IsDestroyed;
}
