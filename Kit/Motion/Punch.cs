using Engine.UI;

namespace PDLX.Kit.Motion;

/// <summary>Comes larger than it is and settles.</summary>
public sealed class Punch : UiComponent
{
    private const float StartScale = 1.1f;
    private const float Seconds = 0.12f;

    private float passed = Seconds;

    /// <summary>Does so whenever it is switched on, too.</summary>
    public bool PlaysWhenShown { get; set; }

    public void Play() => passed = 0f;

    protected override void OnEnabled()
    {
        if (PlaysWhenShown)
            Play();
    }

    protected override void Update()
    {
        if (passed >= Seconds)
            return;

        passed += Clock.UnscaledDeltaTime;
        Rect.SetShownOffset(Vector2.Zero, float.Lerp(StartScale, 1f, Easing.Out(passed / Seconds)));
    }
}
