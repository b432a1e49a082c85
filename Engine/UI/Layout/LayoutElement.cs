namespace Engine.UI.Layout;

/// <summary>Overrides how much room an object gets in a group; -1 leaves a value to the object's other components.</summary>
public class LayoutElement : UiComponent, ILayoutElement
{
    /// <summary>Groups act as if the object were not there.</summary>
    public bool IgnoresLayout
    {
        get;
        set => SetLayout(ref field, value);
    }

    public float MinWidth
    {
        get;
        set => SetLayout(ref field, value);
    } = -1f;

    public float PreferredWidth
    {
        get;
        set => SetLayout(ref field, value);
    } = -1f;

    public float FlexibleWidth
    {
        get;
        set => SetLayout(ref field, value);
    } = -1f;

    public float MinHeight
    {
        get;
        set => SetLayout(ref field, value);
    } = -1f;

    public float PreferredHeight
    {
        get;
        set => SetLayout(ref field, value);
    } = -1f;

    public float FlexibleHeight
    {
        get;
        set => SetLayout(ref field, value);
    } = -1f;

    public int LayoutPriority
    {
        get;
        set => SetLayout(ref field, value);
    } = 1;
}
