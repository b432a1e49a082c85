using Engine.Drawing;

namespace Engine.UI.Graphics;

/// <summary>
/// Shows what is inside its object only within the object's rectangle. The object's own graphics stay whole. Upright ones
/// cost nothing; turned, leaning and rounded ones are cut by the shader. Works on canvases that cover the window.
/// </summary>
public sealed class Mask : UiComponent
{
    private int placeVersion = -1;
    private int outerVersion = -1;

    /// <summary>Rounds the corners.</summary>
    public float Radius
    {
        get;
        set => Set(ref field, value);
    }

    /// <summary>Shears the edges about the centre, top to the right.</summary>
    public float LeanDegrees
    {
        get;
        set => Set(ref field, value);
    }

    /// <summary>Moves the edges inwards; below 0 outwards.</summary>
    public Margins Margins
    {
        get;
        set => Set(ref field, value);
    }

    internal Mask? Outer { get; set; }

    internal ClipShape Shape { get; private set; } = new(default, Matrix3x2.Identity);

    /// <summary>Counts the changes of the shape.</summary>
    internal int ShapeVersion { get; private set; }

    /// <summary>An upright rectangle, in window pixels, outside of which nothing is shown.</summary>
    internal Rect ScreenBounds { get; private set; }

    protected internal override void OnEnabled() => SceneObject.NotifyTreeChanged();

    protected internal override void OnDisabled() => SceneObject.NotifyTreeChanged();

    /// <summary>Whether a point of the window is inside, also inside the masks further out.</summary>
    internal bool Contains(Vector2 screenPoint)
    {
        if (!Rect.TryFindPoint(screenPoint, null, out var point))
            return false;

        var area = Margins.Inside(Rect.Rect);
        return area.Contains(Vector2.Transform(point, FlatTransforms.Lean(area.Center, -LeanDegrees)))
            && (Outer is null || Outer.Contains(screenPoint));
    }

    internal void UpdateShape()
    {
        var outerNow = Outer?.ShapeVersion ?? 0;
        if (placeVersion == Rect.PlaceVersion && outerVersion == outerNow)
            return;

        var area = Margins.Inside(Rect.Rect);
        var toWindow = FlatTransforms.Lean(area.Center, LeanDegrees) * Rect.LocalToWorld.Flat();
        (placeVersion, outerVersion) = (Rect.PlaceVersion, outerNow);
        ShapeVersion++;

        var bounds = area.Transformed(toWindow);
        ScreenBounds = Outer is null ? bounds : bounds.Intersect(Outer.ScreenBounds);
        Shape =
            Radius <= 0f && toWindow is { M12: 0f, M21: 0f }
                ? Upright(ScreenBounds)
                : new ClipShape(area, Inverse(toWindow), Radius) { Frame = Outer?.ScreenBounds };
    }

    /// <summary>Clips by an upright rectangle. A rotated mask further out still applies.</summary>
    private ClipShape Upright(Rect bounds) =>
        Outer?.Shape is { IsUpright: false } turned ? turned with { Frame = bounds } : new ClipShape(bounds, Matrix3x2.Identity);

    private static Matrix3x2 Inverse(in Matrix3x2 matrix) => Matrix3x2.Invert(matrix, out var inverse) ? inverse : Matrix3x2.Identity;

    private void Set<T>(ref T setting, T value)
    {
        setting = value;
        placeVersion = -1;
    }
}
