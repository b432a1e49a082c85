/*
 * Plays one short clip for each change between the garage's main view and its two overlays, and
 * reports when it ends. PlayFor connects it to the state machine: a transition that begins plays a
 * Show or Hide clip, the clip's last event calls FinishTransition, and that raises OverlayShown or
 * OverlayHidden, which tells the state machine to finish. Clips find their targets by child name,
 * so the names here must match the tree that the page template builds.
 */
using Engine.UI;
using Engine.UI.Animation;
using PDLX.Menu.Navigation;

namespace PDLX.Menu.Garage;

/// <summary>Animates the garage page between its main view, the edit-car view and the crew view.</summary>
public sealed class GarageViews : Component
{
    /// <summary>The names of the children that the clips move.</summary>
    internal const string Main = "Main view";
    internal const string EditCar = "Edit-car view";
    internal const string ManageCrew = "Crew view";
    internal const string Car = "Car";
    internal const string Stats = "Stats";

    private const float Seconds = 0.25f;

    /// <summary>The stats make room for the part list.</summary>
    private const float StatsShift = 690f;

    private const string StatsPath = $"{Car}/{Stats}";

    /// <summary>
    /// Static, so pages share one controller. The edit-car clips leave the car view alone and slide
    /// just its stats, by 690; the crew clips fade the car too.
    /// </summary>
    internal static AnimationController Motion { get; } =
        new()
        {
            States =
            [
                new(
                    "Main",
                    new AnimationClip("Main", 0f)
                    {
                        Tracks = [Active(Main, true), Active(Car, true), Active(EditCar, false), Active(ManageCrew, false)],
                    }
                ),
                Transition(
                    nameof(ShowEditCar),
                    [.. FadeOut(Main), .. FadeIn(EditCar), AnimationTrack.EaseOut(StatsPath, AnimatedProperty.X, 0f, StatsShift, Seconds)]
                ),
                Transition(
                    nameof(HideEditCar),
                    [.. FadeIn(Main), .. FadeOut(EditCar), AnimationTrack.EaseOut(StatsPath, AnimatedProperty.X, StatsShift, 0f, Seconds)]
                ),
                Transition(nameof(ShowManageCrew), [.. FadeOut(Main), .. FadeOut(Car), .. FadeIn(ManageCrew)]),
                Transition(nameof(HideManageCrew), [.. FadeIn(Main), .. FadeIn(Car), .. FadeOut(ManageCrew)]),
            ],
        };

    public required Animator Animator { get; init; }

    /// <summary>
    /// Raised for either overlay, so a listener cannot tell from it which one opened.
    /// </summary>
    public UiEvent OverlayShown { get; } = new();

    public UiEvent OverlayHidden { get; } = new();

    /// <summary>Plays the four animations for the garage's transition states.</summary>
    public void PlayFor(StateTransitionAnimations transitions)
    {
        transitions.BeginTransitionToEditCar.Bind(ShowEditCar);
        transitions.BeginTransitionFromEditCar.Bind(HideEditCar);
        transitions.BeginTransitionToManageCrew.Bind(ShowManageCrew);
        transitions.BeginTransitionFromManageCrew.Bind(HideManageCrew);
        OverlayShown.Bind(transitions.FinishTransitionToOverlay);
        OverlayHidden.Bind(transitions.FinishTransitionFromOverlay);
    }

    public void ShowEditCar() => Animator.Play(nameof(ShowEditCar));

    public void HideEditCar() => Animator.Play(nameof(HideEditCar));

    public void ShowManageCrew() => Animator.Play(nameof(ShowManageCrew));

    public void HideManageCrew() => Animator.Play(nameof(HideManageCrew));

    /// <summary>Called by each clip at its end.</summary>
    public void FinishTransition() =>
        (Animator.State is nameof(ShowEditCar) or nameof(ShowManageCrew) ? OverlayShown : OverlayHidden).Invoke();

    /// <summary>
    /// The event sits at the very end, 0.25 seconds in, when the fades have run out. The "Main"
    /// state is not made here and has no such event, so entering it reports nothing.
    /// </summary>
    private static AnimationState Transition(string name, AnimationTrack[] tracks) =>
        new(name, new AnimationClip(name, Seconds) { Tracks = tracks, Events = [new AnimationEvent(Seconds, nameof(FinishTransition))] });

    private static AnimationTrack Active(string view, bool isActive) =>
        AnimationTrack.Hold(view, AnimatedProperty.Active, isActive ? 1f : 0f);

    private static AnimationTrack[] FadeIn(string view) =>
        [Active(view, true), AnimationTrack.EaseOut(view, AnimatedProperty.GroupAlpha, 0f, 1f, Seconds)];

    /// <summary>
    /// Active stays 1 until 0.225 seconds and reaches 0 at 0.25, so the view is still there while
    /// its alpha falls; switching it off at once would cut the fade.
    /// </summary>
    private static AnimationTrack[] FadeOut(string view) =>
        [
            new(view, AnimatedProperty.Active, AnimationCurve.Linear((0f, 1f), (Seconds * 0.9f, 1f), (Seconds, 0f))),
            AnimationTrack.EaseOut(view, AnimatedProperty.GroupAlpha, 1f, 0f, Seconds),
        ];
}
