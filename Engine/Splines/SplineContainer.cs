namespace Engine.Splines;

/// <summary>Gives a scene object a spline, in the object's own space.</summary>
public sealed class SplineContainer : Component
{
    public Spline? Spline { get; set; }
}
