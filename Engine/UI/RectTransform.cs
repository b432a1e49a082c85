using Engine.Rendering;
using Engine.UI.Layout;

namespace Engine.UI;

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

    // Size and position are computed on demand and cached. A rectangle's cache is valid only if its ancestors' caches are, so invalidation
    // can stop at the first descendant that is already invalid.
    private Vector2 stretchedSize;
    private bool hasStretchedSize;
    private Matrix4x4 localToOutside;
    private Transform? outside;
    private bool hasPlace;

    private Vector2 shownOffset;
    private float shownScale = 1f;

    internal RectTransform(SceneObject owner)
        : base(owner) { }

    public RectTransform? ParentRect => Parent as RectTransform;

    public Vector2 AnchorMin
    {
        get => anchorMin;
        set => SetFrame(value, anchorMax, pivot, sizeDelta);
    }

    public Vector2 AnchorMax
    {
        get => anchorMax;
        set => SetFrame(anchorMin, value, pivot, sizeDelta);
    }

    public Vector2 Pivot
    {
        get => pivot;
        set => SetFrame(anchorMin, anchorMax, value, sizeDelta);
    }

    /// <summary>The pivot's offset from its anchor point.</summary>
    public Vector2 AnchoredPosition
    {
        get => anchoredPosition;
        set
        {
            if (anchoredPosition == value)
                return;

            anchoredPosition = value;
            OnPlaceChanged();
        }
    }

    /// <summary>How much larger the rectangle is than the room between its anchors.</summary>
    public Vector2 SizeDelta
    {
        get => sizeDelta;
        set => SetFrame(anchorMin, anchorMax, pivot, value);
    }

    /// <summary>The offset from the lower left anchor to the lower left corner.</summary>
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

    /// <summary>The offset from the upper right anchor to the upper right corner.</summary>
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

    public Vector2 Size
    {
        get
        {
            if (anchorMin == anchorMax)
                return sizeDelta;

            if (!hasStretchedSize)
            {
                stretchedSize = (ParentSize * (anchorMax - anchorMin)) + sizeDelta;
                hasStretchedSize = true;
            }

            return stretchedSize;
        }
    }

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

    public override Matrix4x4 LocalToWorld
    {
        get
        {
            FindPlace();
            return outside is null ? localToOutside : localToOutside * outside.LocalToWorld;
        }
    }

    /// <summary>Counts up whenever this rectangle or something in it may need a new layout.</summary>
    public int LayoutVersion { get; private set; }

    /// <summary>Increases whenever objects or components in this subtree are added, removed, toggled or reordered.</summary>
    internal int TreeVersion { get; private set; }

    /// <summary>Changes whenever the rectangle may have moved or changed its size since its place was last read.</summary>
    internal int PlaceVersion { get; private set; }

    /// <summary>The <see cref="LayoutVersion"/> that the last layout has dealt with.</summary>
    internal int ArrangedVersion { get; set; } = -1;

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

    /// <summary>The point of this rectangle's plane, in its own space, that is seen at a point of the window.</summary>
    /// <param name="camera">None for a canvas that covers the window.</param>
    public bool TryFindPoint(Vector2 screenPoint, Camera? camera, out Vector2 point)
    {
        var (origin, direction) = camera?.ScreenToRay(screenPoint) ?? (new Vector3(screenPoint, 0f), Vector3.UnitZ);
        var toLocal = WorldToLocal;
        (origin, direction) = (Vector3.Transform(origin, toLocal), Vector3.TransformNormal(direction, toLocal));
        if (MathF.Abs(direction.Z) < 1e-9f || (camera is not null && origin.Z / direction.Z > 0f))
        {
            point = default;
            return false;
        }

        var hit = origin - (direction * (origin.Z / direction.Z));
        point = new Vector2(hit.X, hit.Y);
        return true;
    }

    /// <summary>Like <see cref="TryFindPoint"/>, in world space.</summary>
    public bool TryFindWorldPoint(Vector2 screenPoint, Camera? camera, out Vector3 point)
    {
        var isFound = TryFindPoint(screenPoint, camera, out var local);
        point = TransformPoint(new Vector3(local, 0f));
        return isFound;
    }

    /// <summary>A visual offset that does not affect the layout.</summary>
    public Vector2 ShownOffset => shownOffset;

    /// <summary>A visual scale that does not affect the layout.</summary>
    public float ShownScale => shownScale;

    /// <summary>Shows the rectangle and all in it elsewhere and larger, for a press or a hover; layouts see no difference.</summary>
    public void SetShownOffset(Vector2 offset, float scale = 1f)
    {
        if (shownOffset == offset && shownScale == scale)
            return;

        (shownOffset, shownScale) = (offset, scale);
        OnPlaceChanged();
    }

    public void MarkLayoutDirty()
    {
        for (var rect = this; rect is not null; rect = rect.ParentRect)
            rect.LayoutVersion++;
    }

    /// <summary>
    /// Puts the rectangle at a distance from the parent's left or upper edge, on behalf of a running layout: what is inside
    /// needs a new layout then, what is outside does not.
    /// </summary>
    internal void PlaceFromEdge(Axis axis, float distance, float length)
    {
        var corner = new Vector2(0f, 1f);
        var size = Size.With(axis, length);
        var place =
            axis == Axis.Horizontal
                ? anchoredPosition with
                {
                    X = distance + (length * pivot.X),
                }
                : anchoredPosition with
                {
                    Y = -distance - (length * (1f - pivot.Y)),
                };
        if (anchorMin == corner && anchorMax == corner && sizeDelta == size && anchoredPosition == place)
            return;

        var keepsSize = size == Size;
        (anchorMin, anchorMax, sizeDelta, anchoredPosition) = (corner, corner, size, place);
        if (keepsSize)
            OnPlaceChanged();
        else
            ForgetSize();
    }

    internal void CopyPlacementFrom(RectTransform other)
    {
        CopyPoseFrom(other);
        (anchorMin, anchorMax, pivot) = (other.anchorMin, other.anchorMax, other.pivot);
        (anchoredPosition, sizeDelta) = (other.anchoredPosition, other.sizeDelta);
    }

    internal void MarkTreeChanged()
    {
        LayoutVersion++;
        TreeVersion++;
    }

    internal void OnParentChanged() => ForgetSize();

    protected override void OnPlaceChanged()
    {
        if (!hasPlace)
            return;

        hasPlace = false;
        PlaceVersion++;
        foreach (var child in SceneObject.ChildList)
            (child.Transform as RectTransform)?.OnPlaceChanged();
    }

    private void SetFrame(Vector2 newAnchorMin, Vector2 newAnchorMax, Vector2 newPivot, Vector2 newSizeDelta)
    {
        if (anchorMin == newAnchorMin && anchorMax == newAnchorMax && pivot == newPivot && sizeDelta == newSizeDelta)
            return;

        (anchorMin, anchorMax, pivot, sizeDelta) = (newAnchorMin, newAnchorMax, newPivot, newSizeDelta);
        ForgetSize();
        ParentRect?.MarkLayoutDirty();
    }

    /// <summary>Invalidates the cached size, and the sizes and positions of all descendants.</summary>
    private void ForgetSize()
    {
        LayoutVersion++;
        PlaceVersion++;
        (hasStretchedSize, hasPlace) = (false, false);
        foreach (var child in SceneObject.ChildList)
        {
            if (child.Transform is not RectTransform rect)
                continue;

            if (rect.anchorMin == rect.anchorMax)
                rect.OnPlaceChanged();
            else if (rect.hasStretchedSize || rect.hasPlace)
                rect.ForgetSize();
        }
    }

    private void FindPlace()
    {
        if (hasPlace)
            return;

        var toParent = LocalToParent;
        if (shownScale != 1f || shownOffset != Vector2.Zero)
            toParent =
                Matrix4x4.CreateScale(shownScale, shownScale, 1f)
                * toParent
                * Matrix4x4.CreateTranslation(shownOffset.X, shownOffset.Y, 0f);

        if (ParentRect is { } parent)
        {
            parent.FindPlace();
            (localToOutside, outside) = (toParent * parent.localToOutside, parent.outside);
        }
        else
        {
            (localToOutside, outside) = (toParent, Parent);
        }

        hasPlace = true;
    }
}
