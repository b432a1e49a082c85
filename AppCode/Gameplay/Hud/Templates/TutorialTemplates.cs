/*
 * Builds the tutorial overlays: a finger that acts out the pull, and four text plates. Add creates
 * them all inactive under one "Tutorials" object and hands them to a RacingTutorialsUI, which it
 * returns. The finger's Animator runs FingerMotion, whose choice of wait depends on the
 * WaitTimeDivisor parameter.
 */
using Engine.Text;
using Engine.UI;
using Engine.UI.Animation;
using PDLX.Kit;
using PDLX.Kit.Controls;
using PDLX.Kit.Pictures;
using PDLX.Tips;

namespace PDLX.Gameplay.Hud.Templates;

/// <summary>The overlays that teach the launch and the first shift.</summary>
internal static class TutorialTemplates
{
    /// <summary>
    /// Also the time of the last alpha key, so the finger has faded out just as the clip ends.
    /// </summary>
    private const float PullSeconds = 1.5f;
    private const float Pull = 200f;

    /// <summary>
    /// The finger fades in by 0.2 seconds, moves 200 units down between 0.25 and 1.1, and starts to
    /// fade at 1.2, so the movement is seen at full alpha. The empty paths address the object that
    /// holds the Animator.
    /// </summary>
    private static readonly AnimationClip PullClip = new("Pull", PullSeconds)
    {
        Tracks =
        [
            new AnimationTrack("", AnimatedProperty.GroupAlpha, AnimationCurve.Linear((0f, 0f), (0.2f, 1f), (1.2f, 1f), (PullSeconds, 0f))),
            new AnimationTrack("", AnimatedProperty.ShownY, new AnimationCurve(new CurveKey(0.25f, 0f), new CurveKey(1.1f, -Pull))),
        ],
    };

    /// <summary>Pulls again and again, and waits longer in between for players who know how.</summary>
    private static readonly AnimationController FingerMotion = new()
    {
        States =
        [
            new AnimationState("Pull", PullClip),
            new AnimationState("Short wait", new AnimationClip("Short wait", 0.4f)),
            new AnimationState("Long wait", new AnimationClip("Long wait", 4f)),
        ],
        Transitions =
        [
            new AnimationTransition("Pull", "Short wait", AnimationCondition.Above(RacingTutorialsUI.WaitTimeDivisor, 0.5f))
            {
                // Lets the pull play out, fade included, before the short wait begins. A divisor
                // of 0.5 or less fails the condition and leaves the long wait: 4 seconds instead
                // of 0.4.
                WaitsForEnd = true,
            },
            new AnimationTransition("Pull", "Long wait"),
            new AnimationTransition("Short wait", "Pull"),
            new AnimationTransition("Long wait", "Pull"),
        ],
    };

    public static RacingTutorialsUI Add(SceneObject hud)
    {
        var place = hud.Fill();
        place.Name = "Tutorials";
        var finger = place.At(Edge.Center, .478f, .58f, .044f, .1f);
        (finger.Name, finger.IsActive) = ("Finger", false);
        finger.AddPicture(SlingshotSprites.Finger);
        // The clip's GroupAlpha track needs this group on the same object as the Animator.
        finger.AddComponent<CanvasGroup>();
        return place.AddComponent(
            new RacingTutorialsUI
            {
                DragToRevFinger = finger.AddComponent(new Animator { Controller = FingerMotion }),
                DragToRevTextReminder = AddText(place, TipIds.LaunchMechanic),
                ReleaseToGo = AddText(place, TipIds.GreenLightRelease),
                FalseStartReminder = AddText(place, TipIds.FirstTimeFalseStart),
                TapToShiftExplanation = AddText(place, TipIds.FirstTimeShift),
            }
        );
    }

    /// <summary>
    /// Builds one hidden plate with an empty label; the tip's ID goes along in the TutorialText and
    /// also names the object. The plates share one position, so two shown together would cover each
    /// other.
    /// </summary>
    private static TutorialText AddText(SceneObject place, string tipId)
    {
        var plate = place.At(Edge.Top, .37f, .275f, .26f, .06f);
        // Keeps the plate from catching touches meant for the controls.
        plate.AddSurface(Surfaces.NightPlate, leans: true).IsHitTarget = false;
        // Long tips shrink from 25 down to 13 instead of wrapping, because the plate has room for
        // one line.
        var text = plate
            .Fill(left: 20f, right: 20f)
            .AddText("", Lettering.Display(25f) with { AutoSize = (13f, 25f), Wraps = false }, null, HorizontalAlignment.Center);
        (plate.Name, plate.IsActive) = (tipId, false);
        return plate.AddComponent(
            new TutorialText
            {
                TipId = tipId,
                Label = text,
                Group = plate.AddComponent<CanvasGroup>(),
            }
        );
    }
}
