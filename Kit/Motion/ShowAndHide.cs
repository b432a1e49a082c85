using Engine.UI;
using Engine.UI.Animation;

namespace PDLX.Kit.Motion;

/// <summary>
/// How dialogs, drawers and panels come and go. The animator stands beside a <see cref="CanvasGroup"/>, which fades; the
/// child named <see cref="Part"/> moves. When it has come or gone, the methods named here are called.
/// </summary>
public static class ShowAndHide
{
    public const string Show = "Show";
    public const string Hide = "Hide";
    public const string Part = "Panel";
    public const string Shown = "OnShown";
    public const string Hidden = "OnHidden";

    private const float PageSeconds = 0.15f;
    private const float DialogSeconds = 0.2f;
    private const float DialogStartScale = 0.94f;
    private const float DrawerSeconds = 0.25f;

    private static readonly AnimatedProperty ShownHeights = AnimatedProperty.Of<RectTransform>(
        rect => rect.ShownOffset.Y / Math.Max(1f, rect.Size.Y),
        (rect, heights) => rect.SetShownOffset(rect.ShownOffset with { Y = heights * rect.Size.Y }, rect.ShownScale)
    );

    /// <summary>Only fades; the page's parts animate themselves.</summary>
    public static AnimationController Page { get; } = Make(PageSeconds, null, 0f, 0f);

    /// <summary>Fades and scales up. Like all of these, it reacts to the triggers <see cref="Show"/> and <see cref="Hide"/>.</summary>
    public static AnimationController Dialog { get; } = Make(DialogSeconds, AnimatedProperty.Scale, DialogStartScale, 1f);

    /// <summary>Slides down from above the window.</summary>
    public static AnimationController Drawer { get; } = Make(DrawerSeconds, ShownHeights, 1f, 0f);

    /// <summary>The state in which the motion of a trigger ends.</summary>
    internal static string StateAfter(string trigger) => trigger == Show ? "Shown" : "Gone";

    private static AnimationController Make(float seconds, AnimatedProperty? move, float away, float there) =>
        new()
        {
            States =
            [
                new AnimationState(
                    "Hidden",
                    new AnimationClip("Hidden", 0f) { Tracks = [AnimationTrack.Hold("", AnimatedProperty.GroupAlpha, 0f)] }
                ),
                new AnimationState(
                    "Shown",
                    new AnimationClip("Shown", seconds)
                    {
                        Tracks =
                        [
                            AnimationTrack.EaseOut("", AnimatedProperty.GroupAlpha, 0f, 1f, seconds),
                            .. move is null ? [] : (AnimationTrack[])[AnimationTrack.EaseOut(Part, move, away, there, seconds)],
                        ],
                        Events = [new AnimationEvent(seconds, Shown)],
                    }
                ),
                new AnimationState(
                    "Gone",
                    new AnimationClip("Gone", seconds)
                    {
                        Tracks =
                        [
                            AnimationTrack.EaseIn("", AnimatedProperty.GroupAlpha, 1f, 0f, seconds),
                            .. move is null ? [] : (AnimationTrack[])[AnimationTrack.EaseIn(Part, move, there, away, seconds)],
                        ],
                        Events = [new AnimationEvent(seconds, Hidden)],
                    }
                ),
            ],
            Transitions =
            [
                new AnimationTransition(null, "Shown", AnimationCondition.Trigger(Show)),
                new AnimationTransition(null, "Gone", AnimationCondition.Trigger(Hide)),
            ],
        };
}
