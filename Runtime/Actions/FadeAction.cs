using Engine.UI;
using Engine.UI.Graphics;

namespace Lattix.Actions;

/// <summary>
/// Changes the opacity of a sprite or mesh renderer, canvas group, canvas renderer or UI graphic; does nothing to other things
/// and to destroyed ones.
/// </summary>
public sealed class FadeAction : PropertyAction
{
    private readonly IDestructible? fadable;

    public FadeAction(IDestructible? fadable, float duration, float startOpacity, float endOpacity)
        : this(fadable, duration, OffsetType.Absolute, startOpacity, endOpacity) { }

    /// <summary>Starts from the opacity at the time the step begins.</summary>
    public FadeAction(IDestructible? fadable, float duration, float endOpacity)
        : this(fadable, duration, OffsetType.FirstPointUnknown, 0f, endOpacity) { }

    /// <param name="startOpacityGiven">Goes from <paramref name="opacity"/> to what is there by then instead of the other way round.</param>
    public FadeAction(IDestructible? fadable, float duration, float opacity, bool startOpacityGiven)
        : this(fadable, duration, startOpacityGiven ? OffsetType.Absolute : OffsetType.FirstPointUnknown, opacity, opacity) =>
        ResetsLastPoint = startOpacityGiven;

    /// <summary>Instantly restores the opacity that the target had when the step was created.</summary>
    public FadeAction(IDestructible? fadable)
        : this(fadable, GetOpacity(fadable)) { }

    /// <summary>Sets the opacity instantly.</summary>
    public FadeAction(IDestructible? fadable, float opacity)
        : this(fadable, 0f, OffsetType.Absolute, opacity) { }

    public FadeAction(IDestructible? fadable, float duration, float[] controlPoints, bool shouldResetFirstPoint)
        : this(fadable, duration, shouldResetFirstPoint ? OffsetType.FirstPointUnknown : OffsetType.Absolute, controlPoints)
    {
        if (controlPoints[0] < 0f || controlPoints[^1] < 0f)
            throw new ArgumentException("Fade Actions must always start and end at an opacity above 0.");
    }

    private FadeAction(IDestructible? fadable, float duration, OffsetType offsetType, params float[] opacities)
        : base(duration, [opacities], offsetType) => this.fadable = fadable;

    protected override void ReadCurrent(Span<float> values) => values[0] = GetOpacity(fadable);

    protected override void Update(float[] values)
    {
        switch (fadable)
        {
            case CanvasGroup { IsDestroyed: false } group:
                group.Alpha = values[0];
                break;
            case CanvasRenderer { IsDestroyed: false } renderer:
                renderer.Alpha = values[0];
                break;
            default:
                if (Colorable.GetColor(fadable) is { } color)
                    Colorable.SetColor(fadable, color.WithAlpha(values[0]));
                break;
        }
    }

    private static float GetOpacity(IDestructible? fadable) =>
        fadable switch
        {
            CanvasGroup { IsDestroyed: false } group => group.Alpha,
            CanvasRenderer { IsDestroyed: false } renderer => renderer.Alpha,
            _ => Colorable.GetColor(fadable)?.A ?? 0f,
        };
}
