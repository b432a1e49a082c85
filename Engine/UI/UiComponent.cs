namespace Engine.UI;

/// <summary>A component of an object that is placed by a rectangle.</summary>
public abstract class UiComponent : Component
{
    public RectTransform Rect => SceneObject.Rect;

    /// <summary>The nearest canvas above; none while the object stands in no canvas.</summary>
    public Canvas? Canvas => SceneObject.GetComponentInParent<Canvas>();

    /// <summary>Asks for a new layout before the next picture.</summary>
    public void MarkLayoutDirty()
    {
        if (IsAttached)
            Rect.MarkLayoutDirty();
    }

    /// <summary>Stores a setting that the layout depends on.</summary>
    protected void SetLayout<T>(ref T setting, T value)
    {
        if (EqualityComparer<T>.Default.Equals(setting, value))
            return;

        setting = value;
        MarkLayoutDirty();
    }
}
