namespace Engine.UI;

/// <param name="X">Left edge.</param>
/// <param name="Y">Lower edge; UI space has y up.</param>
public readonly record struct Rect(float X, float Y, float Width, float Height)
{
    public float Right => X + Width;

    public float Top => Y + Height;

    public Vector2 Center => new(X + (Width / 2f), Y + (Height / 2f));

    public Vector2 Size => new(Width, Height);

    public bool Contains(Vector2 point) => point.X >= X && point.X < Right && point.Y >= Y && point.Y < Top;
}

/// <summary>
/// A rectangle placed inside its parent's rectangle: the anchors are fractions of the parent, the pivot a fraction of
/// itself, and the rectangle turns and scales about the pivot. Units are pixels at the canvas' scale, y up.
/// </summary>
public sealed class RectTransform : Transform
{
    private static readonly Vector2 Middle = new(0.5f, 0.5f);
    private Vector2 anchorMin = Middle;
    private Vector2 anchorMax = Middle;
    private Vector2 pivot = Middle;
    private Vector2 anchoredPosition;
    private Vector2 sizeDelta = new(100f, 100f);

    internal RectTransform(SceneObject owner) : base(owner)
    {
    }

    public RectTransform? ParentRect => Parent as RectTransform;

    public Vector2 AnchorMin
    {
        get => anchorMin;
        set => Change(ref anchorMin, value);
    }

    public Vector2 AnchorMax
    {
        get => anchorMax;
        set => Change(ref anchorMax, value);
    }

    public Vector2 Pivot
    {
        get => pivot;
        set => Change(ref pivot, value);
    }

    /// <summary>The pivot's way from its anchor point.</summary>
    public Vector2 AnchoredPosition
    {
        get => anchoredPosition;
        set => Change(ref anchoredPosition, value);
    }

    /// <summary>How much larger the rectangle is than the room between its anchors.</summary>
    public Vector2 SizeDelta
    {
        get => sizeDelta;
        set => Change(ref sizeDelta, value);
    }

    /// <summary>The way from the lower left anchor to the lower left corner.</summary>
    public Vector2 OffsetMin
    {
        get => anchoredPosition - (sizeDelta * pivot);
        set
        {
            var change = value - OffsetMin;
            SizeDelta -= change;
            AnchoredPosition += change * (Vector2.One - pivot);
        }
    }

    /// <summary>The way from the upper right anchor to the upper right corner.</summary>
    public Vector2 OffsetMax
    {
        get => anchoredPosition + (sizeDelta * (Vector2.One - pivot));
        set
        {
            var change = value - OffsetMax;
            SizeDelta += change;
            AnchoredPosition += change * pivot;
        }
    }

    public Vector2 Size => (ParentSize * (anchorMax - anchorMin)) + sizeDelta;

    /// <summary>The rectangle in its own space, where the pivot is the origin.</summary>
    public Rect Rect
    {
        get
        {
            var size = Size;
            return new Rect(-size.X * pivot.X, -size.Y * pivot.Y, size.X, size.Y);
        }
    }

    /// <summary>The pivot's place measured from the parent's pivot.</summary>
    public override Vector3 LocalPosition
    {
        get => new(AnchorPoint + anchoredPosition, base.LocalPosition.Z);
        set
        {
            base.LocalPosition = value;
            AnchoredPosition = new Vector2(value.X, value.Y) - AnchorPoint;
        }
    }

    /// <summary>Counts up whenever this rectangle or something in it may need a new layout.</summary>
    public int LayoutVersion { get; private set; }

    private Vector2 ParentSize => ParentRect?.Size ?? Vector2.Zero;

    /// <summary>Where the pivot stands without an offset, measured from the parent's pivot.</summary>
    private Vector2 AnchorPoint
    {
        get
        {
            if (ParentRect is not { } parent)
                return Vector2.Zero;

            return parent.Size * (anchorMin + ((anchorMax - anchorMin) * pivot) - parent.pivot);
        }
    }

    /// <summary>Fills the parent, leaving these margins.</summary>
    public RectTransform Stretch(float left = 0f, float bottom = 0f, float right = 0f, float top = 0f)
    {
        (AnchorMin, AnchorMax) = (Vector2.Zero, Vector2.One);
        (OffsetMin, OffsetMax) = (new Vector2(left, bottom), new Vector2(-right, -top));
        return this;
    }

    /// <summary>Anchors and pivot in one point of the parent.</summary>
    public RectTransform Place(Vector2 anchor, Vector2 position, Vector2 size)
    {
        AnchorMin = AnchorMax = Pivot = anchor;
        (AnchoredPosition, SizeDelta) = (position, size);
        return this;
    }

    public void SetSize(Vector2 size) => SizeDelta = size - (ParentSize * (anchorMax - anchorMin));

    /// <summary>Lower left, upper left, upper right, lower right, in world space.</summary>
    public void GetWorldCorners(Span<Vector3> corners)
    {
        var (rect, toWorld) = (Rect, LocalToWorld);
        corners[0] = Vector3.Transform(new Vector3(rect.X, rect.Y, 0f), toWorld);
        corners[1] = Vector3.Transform(new Vector3(rect.X, rect.Top, 0f), toWorld);
        corners[2] = Vector3.Transform(new Vector3(rect.Right, rect.Top, 0f), toWorld);
        corners[3] = Vector3.Transform(new Vector3(rect.Right, rect.Y, 0f), toWorld);
    }

    public void MarkLayoutDirty()
    {
        for (var rect = this; rect is not null; rect = rect.ParentRect)
            rect.LayoutVersion++;
    }

    internal void CopyPlacementFrom(RectTransform other)
    {
        CopyPoseFrom(other);
        (anchorMin, anchorMax, pivot) = (other.anchorMin, other.anchorMax, other.pivot);
        (anchoredPosition, sizeDelta) = (other.anchoredPosition, other.sizeDelta);
    }

    private void Change(ref Vector2 field, Vector2 value)
    {
        if (field == value)
            return;

        field = value;
        MarkLayoutDirty();
    }
}
