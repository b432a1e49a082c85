using Engine.UI.Animation;

namespace PDLX.Menu.Navigation;

/// <summary>The animations of a page change. Their paths start at the menu's canvas, and each state is named after its page.</summary>
internal static class PageMotion
{
    public const string Curtain = "Curtain";
    public const string Scrim = "Scrim";

    private const float FadeInSeconds = 0.15f;
    private const float CurtainSeconds = 0.4f;
    private const float ScrimAlpha = 0.86f;

    /// <summary>For the teams page, where small texts stand directly on the backdrop.</summary>
    private const float DarkScrimAlpha = 0.87f;

    private static readonly MainMenuPages[] All = Enum.GetValues<MainMenuPages>();

    /// <summary>Fades a page in while a curtain hides the 3D world, so that the cut between strip and workshop is not seen.</summary>
    public static AnimationController Pages { get; } = new() { States = [new AnimationState("Idle"), .. All.Select(Arrive)] };

    /// <summary>Follows <see cref="MenuWorld.Page"/>, and dims the world behind the pages that fill the window.</summary>
    public static AnimationController Background { get; } =
        new()
        {
            States = [.. All.OrderBy(static page => page != MainMenuPages.Home).Select(Dim)],
            Transitions =
            [
                .. All.Select(static page => new AnimationTransition(null, $"{page}", AnimationCondition.Is(MenuWorld.Page, (int)page))),
            ],
        };

    private static AnimationState Arrive(MainMenuPages page)
    {
        var finish = $"FinishTransitionTo{page}Page";
        var clip = new AnimationClip($"{page}", CurtainSeconds)
        {
            Tracks =
            [
                .. All.Where(other => other != page).Select(static other => AnimationTrack.Hold($"{other}", AnimatedProperty.Active, 0f)),
                AnimationTrack.Hold($"{page}", AnimatedProperty.Active, 1f),
                AnimationTrack.EaseOut($"{page}", AnimatedProperty.GroupAlpha, 0f, 1f, FadeInSeconds),
                new AnimationTrack(
                    Curtain,
                    AnimatedProperty.Alpha,
                    AnimationCurve.Linear((0f, 0f), (0.12f, 1f), (0.22f, 1f), (CurtainSeconds, 0f))
                ),
            ],
            Events = [new AnimationEvent(FadeInSeconds, finish)],
        };
        return new AnimationState($"{page}", clip) { ExpectedEvents = [finish] };
    }

    private static AnimationState Dim(MainMenuPages page)
    {
        var alpha = page switch
        {
            MainMenuPages.Home or MainMenuPages.Garage => 0f,
            MainMenuPages.Teams => DarkScrimAlpha,
            _ => ScrimAlpha,
        };
        return new AnimationState(
            $"{page}",
            new AnimationClip($"{page}", 0f) { Tracks = [AnimationTrack.Hold(Scrim, AnimatedProperty.Alpha, alpha)] }
        );
    }
}
