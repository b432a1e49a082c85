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

/// <summary>How the parts of a page come in.</summary>
public static class Arrivals
{
    private const float TitleWay = 24f;
    private const float TitleSeconds = 0.2f;
    private const float FollowWay = 32f;
    private const float FollowSeconds = 0.22f;
    private const float FollowStepSeconds = 0.04f;

    /// <summary>Slides along the lean, as titles do.</summary>
    public static SceneObject SlideIn(this SceneObject title) =>
        Add(title, new Vector2(-TitleWay, -TitleWay * Lettering.Lean), TitleSeconds, 0f);

    /// <summary>Rises into its place a moment after the part before it.</summary>
    /// <param name="turn">0 for the first one.</param>
    public static SceneObject FollowIn(this SceneObject part, int turn) =>
        Add(part, new Vector2(0f, -FollowWay), FollowSeconds, (turn + 1) * FollowStepSeconds);

    private static SceneObject Add(SceneObject part, Vector2 from, float seconds, float delay)
    {
        part.AddComponent(
            new Arrival
            {
                Group = part.GetOrAddComponent<CanvasGroup>(),
                From = from,
                Seconds = seconds,
                Delay = delay,
            }
        );
        return part;
    }
}
