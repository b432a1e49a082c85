using Engine.UI;

namespace PDLX.Kit.Motion;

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
