namespace Engine.UI.Layout;

/// <summary>
/// A component that says how much room its object would like; -1 leaves a value to others. Of several on one object the
/// highest priority counts, among equals the largest value.
/// </summary>
public interface ILayoutElement
{
    float MinWidth => -1f;

    float PreferredWidth => -1f;

    /// <summary>The share of what is left over, measured against the other children.</summary>
    float FlexibleWidth => -1f;

    float MinHeight => -1f;

    float PreferredHeight => -1f;

    float FlexibleHeight => -1f;

    int LayoutPriority => 0;

    /// <summary>Called before the widths are read, after those of all children were calculated.</summary>
    void CalculateWidths() { }

    /// <summary>Called before the heights are read; all widths are final then.</summary>
    void CalculateHeights() { }
}

/// <summary>A component that places or sizes rectangles whenever the layout is renewed, parents before children.</summary>
public interface ILayoutController
{
    void ArrangeWidths();

    void ArrangeHeights();
}

/// <summary>A controller that sizes its own rectangle; its turn comes before that of the others on the object.</summary>
public interface ILayoutSelfController : ILayoutController;
