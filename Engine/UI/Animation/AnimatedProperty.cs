using Engine.UI.Graphics;

namespace Engine.UI.Animation;

/// <summary>A number of an object that a clip can move.</summary>
public abstract class AnimatedProperty
{
    /// <summary>The x of the rectangle's anchored position.</summary>
    public static AnimatedProperty X { get; } =
        Of<RectTransform>(rect => rect.AnchoredPosition.X, (rect, x) => rect.AnchoredPosition = rect.AnchoredPosition with { X = x });

    public static AnimatedProperty Y { get; } =
        Of<RectTransform>(rect => rect.AnchoredPosition.Y, (rect, y) => rect.AnchoredPosition = rect.AnchoredPosition with { Y = y });

    /// <summary>How far above its place the rectangle is shown.</summary>
    public static AnimatedProperty ShownY { get; } =
        Of<RectTransform>(rect => rect.ShownOffset.Y, (rect, y) => rect.SetShownOffset(rect.ShownOffset with { Y = y }, rect.ShownScale));

    public static AnimatedProperty Scale { get; } =
        Of<Transform>(place => place.LocalScale.X, (place, scale) => place.LocalScale = new Vector3(scale));

    /// <summary>The alpha of the canvas group.</summary>
    public static AnimatedProperty GroupAlpha { get; } = Of<CanvasGroup>(group => group.Alpha, (group, alpha) => group.Alpha = alpha);

    /// <summary>The alpha of the graphic's colour.</summary>
    public static AnimatedProperty Alpha { get; } =
        Of<Graphic>(graphic => graphic.Color.A, (graphic, alpha) => graphic.Color = graphic.Color.WithAlpha(alpha));

    /// <summary>The object is active while the value is above one half.</summary>
    public static AnimatedProperty Active { get; } = new ObjectProperty();

    /// <summary>Any number of a component, or of the object's transform.</summary>
    public static AnimatedProperty Of<T>(Func<T, float> read, Action<T, float> write)
        where T : class => new PropertyOf<T>(read, write);

    /// <summary>What carries the property on an object; none when the object lacks it.</summary>
    internal abstract object? FindOwner(SceneObject sceneObject);

    internal abstract float Read(object owner);

    internal abstract void Write(object owner, float value);

    private sealed class PropertyOf<T>(Func<T, float> read, Action<T, float> write) : AnimatedProperty
        where T : class
    {
        internal override object? FindOwner(SceneObject sceneObject) => sceneObject.Transform as T ?? sceneObject.GetComponent<T>();

        internal override float Read(object owner) => read((T)owner);

        internal override void Write(object owner, float value) => write((T)owner, value);
    }

    private sealed class ObjectProperty : AnimatedProperty
    {
        internal override object FindOwner(SceneObject sceneObject) => sceneObject;

        internal override float Read(object owner) => ((SceneObject)owner).IsActive ? 1f : 0f;

        internal override void Write(object owner, float value) => ((SceneObject)owner).IsActive = value > 0.5f;
    }
}
