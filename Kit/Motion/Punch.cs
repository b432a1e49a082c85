using Engine.UI;

namespace PDLX.Kit.Motion;

/// <summary>Scales its object up briefly and lets it settle.</summary>
public sealed class Punch : UiComponent
{
    private const float StartScale = 1.1f;
    private const float Seconds = 0.12f;

    private float passed = Seconds;

    /// <summary>When set, the punch also plays whenever the object is activated.</summary>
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
