using Engine.UI;

namespace PDLX.Content.Templates.Motion;

/// <summary>Comes larger than it is and settles, whenever it is switched on.</summary>
public sealed class Punch : UiComponent
{
    private float passed;

    public float StartScale { get; set; } = 1.1f;

    public float Seconds { get; set; } = 0.12f;

    public void Play() => passed = 0f;

    protected override void OnEnabled() => Play();

    protected override void Update()
    {
        if (passed >= Seconds)
            return;

        passed += Clock.UnscaledDeltaTime;
        Rect.SetShownOffset(Vector2.Zero, float.Lerp(StartScale, 1f, Easing.Out(passed / Seconds)));
    }
}
