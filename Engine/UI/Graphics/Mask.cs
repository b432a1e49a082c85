namespace Engine.UI.Graphics;

/// <summary>Shows what is inside its object only within the object's rectangle. The object's own graphics stay whole.</summary>
public sealed class Mask : UiComponent
{
    /// <summary>Rounds the corners.</summary>
    public float Radius { get; set; }

    /// <summary>Shears the edges about the centre, top to the right.</summary>
    public float LeanDegrees { get; set; }

    /// <summary>Moves the edges inwards; below 0 outwards.</summary>
    public Margins Margins { get; set; }
}
