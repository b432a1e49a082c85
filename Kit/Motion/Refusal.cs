/*
 * Swings its object sideways and tints its graphic for a quarter of a second after Play; passed
 * starts at the end, so nothing moves before that.
 */
using Engine.UI;
using Engine.UI.Graphics;

namespace PDLX.Kit.Motion;

/// <summary>Shakes its object red: the player cannot have this now.</summary>
public sealed class Refusal : UiComponent
{
    private const float Seconds = 0.25f;
    private const float Way = 6f;
    private const float Swings = 3f;

    private static readonly Color Red = new(1f, 0.42f, 0.4f);

    private float passed = Seconds;

    public void Play() => passed = 0f;

    protected override void Update()
    {
        if (passed >= Seconds)
            return;

        passed = Math.Min(Seconds, passed + Clock.UnscaledDeltaTime);
        // Falls from 1 to 0, so swing and red fade together; the Min above lets it end on exactly
        // 0, with no offset and plain white.
        var rest = 1f - (passed / Seconds);
        Rect.SetShownOffset(new Vector2(Way * rest * MathF.Sin(rest * Swings * MathF.Tau), 0f));
        if (GetComponent<Graphic>() is { } graphic)
            graphic.Color = Color.Lerp(Color.White, Red, rest);
    }
}
