using Engine.UI;

namespace PDLX.Kit.Motion;

/// <summary>Fades and slides its object into place whenever it is activated.</summary>
public sealed class Arrival : UiComponent
{
    private float passed;

    public required CanvasGroup Group { get; set; }

    /// <summary>The offset at which the slide starts.</summary>
    public required Vector2 From { get; set; }

    public required float Seconds { get; set; }

    public float Delay { get; set; }

    protected override void OnEnabled()
    {
        passed = -Delay;
        Show(0f);
    }

    protected override void Update()
    {
        if (passed >= Seconds)
            return;

        passed += Clock.UnscaledDeltaTime;
        Show(Easing.Out(passed / Seconds));
    }

    private void Show(float share)
    {
        Group.Alpha = share;
        Rect.SetShownOffset(From * (1f - share));
    }
}
