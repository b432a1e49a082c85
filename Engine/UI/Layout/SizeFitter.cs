namespace Engine.UI.Layout;

public enum FitMode
{
    Unconstrained,
    MinSize,
    PreferredSize,
}

/// <summary>Makes a rectangle as large as its content would like.</summary>
public sealed class SizeFitter : UiComponent, ILayoutSelfController
{
    public FitMode HorizontalFit
    {
        get;
        set => SetLayout(ref field, value);
    }

    public FitMode VerticalFit
    {
        get;
        set => SetLayout(ref field, value);
    }

    public void ArrangeWidths() => Fit(Axis.Horizontal);

    public void ArrangeHeights() => Fit(Axis.Vertical);

    /// <summary>The size this axis gets; none when it keeps its own.</summary>
    internal float? FittedSize(Axis axis) =>
        !IsEnabled
            ? null
            : (axis == Axis.Horizontal ? HorizontalFit : VerticalFit) switch
            {
                FitMode.MinSize => LayoutSizes.Min(Rect, axis),
                FitMode.PreferredSize => LayoutSizes.Preferred(Rect, axis),
                _ => null,
            };

    private void Fit(Axis axis)
    {
        if (FittedSize(axis) is { } size)
            Rect.SetSize(Rect.Size.With(axis, size));
    }
}
