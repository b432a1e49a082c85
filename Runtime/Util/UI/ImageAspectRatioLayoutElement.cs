using Engine.UI;
using Engine.UI.Graphics;
using Engine.UI.Layout;

namespace Lattix.Util.UI;

/// <summary>Makes an image as high as its picture needs for the width that the layout gives it.</summary>
public sealed class ImageAspectRatioLayoutElement : UiComponent, ILayoutElement
{
    private float preferredHeight = -1f;

    /// <summary>The one on the same object unless set.</summary>
    public Image? Image
    {
        get;
        set => SetLayout(ref field, value);
    }

    /// <summary>Width by height while there is no picture; 0 leaves the height to others.</summary>
    public float FallbackAspectRatio
    {
        get;
        set => SetLayout(ref field, value);
    } = 1f;

    public int LayoutPriority
    {
        get;
        set => SetLayout(ref field, value);
    } = 1;

    float ILayoutElement.PreferredHeight => preferredHeight;

    private float AspectRatio => Image?.ShownSprite is { Size: { Y: > 0f } size } ? size.X / size.Y : FallbackAspectRatio;

    void ILayoutElement.CalculateHeights() => preferredHeight = AspectRatio > 0f ? Rect.Size.X / AspectRatio : -1f;

    protected override void OnEnabled()
    {
        Image ??= GetComponent<Image>();
        MarkLayoutDirty();
    }

    protected override void OnDisabled() => MarkLayoutDirty();
}
