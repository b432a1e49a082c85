using Engine.Rendering;
using Engine.UI.Graphics;

namespace Lattix.Actions;

/// <summary>Changes the colour of a sprite or mesh renderer or a UI graphic; does nothing to other things and to destroyed ones.</summary>
public sealed class ColorAction : PropertyAction
{
    private readonly IDestructible? colorable;

    public ColorAction(IDestructible? colorable, float duration, Color startColor, Color endColor)
        : this(colorable, duration, ToChannels(PartsOf(startColor), PartsOf(endColor)), shouldResetFirstPoint: false) { }

    /// <summary>Starts from the colour at the time the step begins.</summary>
    public ColorAction(IDestructible? colorable, float duration, Color endColor)
        : this(colorable, duration, ToChannels(PartsOf(endColor), PartsOf(endColor)), shouldResetFirstPoint: true) { }

    /// <summary>Sets the colour instantly.</summary>
    public ColorAction(IDestructible? colorable, Color endColor)
        : this(colorable, 0f, ToChannels(PartsOf(endColor)), shouldResetFirstPoint: false) { }

    /// <param name="controlPoints">Red, green and blue, and alpha unless that is left alone.</param>
    public ColorAction(IDestructible? colorable, float duration, float[][] controlPoints, bool shouldResetFirstPoint)
        : base(duration, controlPoints, shouldResetFirstPoint ? OffsetType.FirstPointUnknown : OffsetType.Absolute)
    {
        if (controlPoints.Length is not (3 or 4))
            throw new ArgumentException("Color Actions must have either 3 or 4 control point arrays.");

        this.colorable = colorable;
    }

    protected override void ReadCurrent(Span<float> values) =>
        PartsOf(Colorable.GetColor(colorable) ?? default).AsSpan(0, values.Length).CopyTo(values);

    protected override void Update(float[] values)
    {
        if (Colorable.GetColor(colorable) is { } color)
            Colorable.SetColor(colorable, new Color(values[0], values[1], values[2], values.Length == 4 ? values[3] : color.A));
    }

    private static float[] PartsOf(Color color) => [color.R, color.G, color.B, color.A];
}

/// <summary>Changes the colour of everything that can be seen of an object and of what lies under it, also of its inactive parts.</summary>
public static class ColorActionExtensions
{
    public static DurationAction FadeColorTo(this SceneObject obj, float duration, Color color) =>
        new CompositeAction(Colorables(obj).Select(colorable => new ColorAction(colorable, duration, color)));

    public static DurationAction FadeColor(this SceneObject obj, float duration, Color startColor, Color endColor) =>
        new CompositeAction(Colorables(obj).Select(colorable => new ColorAction(colorable, duration, startColor, endColor)));

    private static IEnumerable<IDestructible> Colorables(SceneObject obj) =>
        obj.GetComponentsInChildren<SpriteRenderer>(includeInactive: true)
            .Concat<IDestructible>(obj.GetComponentsInChildren<MeshRenderer>(includeInactive: true))
            .Concat(obj.GetComponentsInChildren<Graphic>(includeInactive: true));
}
