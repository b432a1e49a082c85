using Engine.UI.Graphics;

namespace Engine.UI.Animation;

/// <summary>A number of an object that a clip can move.</summary>
public abstract class AnimatedProperty
{
    public static AnimatedProperty X { get; } = Of<RectTransform>(r => r.AnchoredPosition.X, (r, v) => r.AnchoredPosition = r.AnchoredPosition with { X = v });

    public static AnimatedProperty Y { get; } = Of<RectTransform>(r => r.AnchoredPosition.Y, (r, v) => r.AnchoredPosition = r.AnchoredPosition with { Y = v });

    public static AnimatedProperty Width { get; } = Of<RectTransform>(r => r.SizeDelta.X, (r, v) => r.SizeDelta = r.SizeDelta with { X = v });

    public static AnimatedProperty Height { get; } = Of<RectTransform>(r => r.SizeDelta.Y, (r, v) => r.SizeDelta = r.SizeDelta with { Y = v });

    public static AnimatedProperty Scale { get; } = Of<Transform>(t => t.LocalScale.X, (t, v) => t.LocalScale = new Vector3(v));

    public static AnimatedProperty ScaleX { get; } = Of<Transform>(t => t.LocalScale.X, (t, v) => t.LocalScale = t.LocalScale with { X = v });

    public static AnimatedProperty ScaleY { get; } = Of<Transform>(t => t.LocalScale.Y, (t, v) => t.LocalScale = t.LocalScale with { Y = v });

    /// <summary>Degrees about the view axis, against the clock.</summary>
    public static AnimatedProperty Rotation { get; } = Of<Transform>(t => t.LocalEulerAngles.Z, (t, v) => t.LocalEulerAngles = new Vector3(0f, 0f, v));

    /// <summary>Of the canvas group.</summary>
    public static AnimatedProperty GroupAlpha { get; } = Of<CanvasGroup>(g => g.Alpha, (g, v) => g.Alpha = v);

    /// <summary>Of the graphic's colour.</summary>
    public static AnimatedProperty Alpha { get; } = Of<Graphic>(g => g.Color.A, (g, v) => g.Color = g.Color.WithAlpha(v));

    public static AnimatedProperty Fill { get; } = Of<Image>(i => i.FillAmount, (i, v) => i.FillAmount = v);

    /// <summary>The object is active while the value is above one half.</summary>
    public static AnimatedProperty Active { get; } = new ObjectProperty();

    /// <summary>Any number of a component, or of the object's transform.</summary>
    public static AnimatedProperty Of<T>(Func<T, float> read, Action<T, float> write) where T : class => new PropertyOf<T>(read, write);

    /// <summary>What carries the property on an object; none when the object lacks it.</summary>
    internal abstract object? FindOwner(SceneObject sceneObject);

    internal abstract float Read(object owner);

    internal abstract void Write(object owner, float value);

    private sealed class PropertyOf<T>(Func<T, float> read, Action<T, float> write) : AnimatedProperty where T : class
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
