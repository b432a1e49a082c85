/*
 * Hides a change of scene behind coloured bands that one animator moves. Cover sets the trigger
 * for the Covering clip, whose last event calls SetWipeFullyCovered and so raises Covered; Uncover
 * does the same for Uncovering, which ends in SetWipeGone and Uncovered. The clips find bands by
 * object name and event methods by method name, so these must agree. Unscaled time keeps the wipe
 * moving while game time is slowed or stopped.
 */
using Engine.UI;
using Engine.UI.Animation;
using Engine.UI.Graphics;
using PDLX.Kit.Controls;
using PDLX.Kit.Sounds;

namespace PDLX.Kit.Motion;

/// <summary>
/// Three bands sweep over the window, then night covers it, while one scene gives way to another. The animator answers to
/// the triggers "StartLoading" and "FinishLoading", and its clips call the methods below on every component beside it.
/// </summary>
public sealed class Wipe : UiComponent
{
    private const float StepSeconds = 0.12f;
    private const float SweepSeconds = 0.36f;

    /// <summary>
    /// Listed in order of arrival, with Night last so that it ends up covering the window. Each
    /// name serves both as the object's name in AddTo and as the target of its tracks. This must
    /// stand above Length and Motion, because static fields are initialised in the order of the
    /// text.
    /// </summary>
    private static readonly (string Name, Color Color)[] Bands =
    [
        ("Red", Palette.SignalRed),
        ("Heat", Color.FromHex(0xFF6A1F)),
        ("Amber", Palette.Amber),
        ("Night", Palette.Night),
    ];

    /// <summary>
    /// The last band starts three steps late: 0.36 + 3 * 0.12 = 0.72 seconds. Both clips put their
    /// closing event at this time.
    /// </summary>
    private static readonly float Length = SweepSeconds + (StepSeconds * (Bands.Length - 1));

    /// <summary>The distance of the sweep, in window widths.</summary>
    private static readonly AnimatedProperty Way = AnimatedProperty.Of<RectTransform>(
        rect => rect.ShownOffset.X / Math.Max(1f, rect.Size.X),
        (rect, widths) => rect.SetShownOffset(new Vector2(widths * rect.Size.X, 0f))
    );

    /// <summary>
    /// Covering moves band i from -1 to 0 after a wait of i steps: Red from 0 to 0.36 seconds,
    /// Night from 0.36 to 0.72. Uncovering takes the bands in reverse and back to -1, so Night
    /// leaves first and Red last.
    /// </summary>
    private static readonly AnimationController Motion = new()
    {
        States =
        [
            new AnimationState(
                "Away",
                new AnimationClip("Away", 0f) { Tracks = [.. Bands.Select(band => AnimationTrack.Hold(band.Name, Way, -1f))] }
            ),
            new AnimationState(
                "Covering",
                new AnimationClip("Covering", Length)
                {
                    Tracks =
                    [
                        .. Bands.Select(
                            (band, i) => AnimationTrack.EaseOut(band.Name, Way, -1f, 0f, (i * StepSeconds) + SweepSeconds, i * StepSeconds)
                        ),
                    ],
                    Events = [new AnimationEvent(0f, nameof(PlaySwooshInSfx)), new AnimationEvent(Length, nameof(SetWipeFullyCovered))],
                }
            )
            {
                ExpectedEvents = [nameof(SetWipeFullyCovered)],
            },
            new AnimationState(
                "Uncovering",
                new AnimationClip("Uncovering", Length)
                {
                    Tracks =
                    [
                        .. Bands
                            .Reverse()
                            .Select(
                                (band, i) =>
                                    AnimationTrack.EaseIn(band.Name, Way, 0f, -1f, (i * StepSeconds) + SweepSeconds, i * StepSeconds)
                            ),
                    ],
                    Events =
                    [
                        new AnimationEvent(0f, nameof(SetWipeNotFullyCovered)),
                        new AnimationEvent(0f, nameof(PlaySwooshOutSfx)),
                        new AnimationEvent(Length, nameof(SetWipeGone)),
                    ],
                }
            )
            {
                ExpectedEvents = [nameof(SetWipeNotFullyCovered)],
            },
        ],
        Transitions =
        [
            new AnimationTransition(null, "Covering", AnimationCondition.Trigger("StartLoading")),
            new AnimationTransition(null, "Uncovering", AnimationCondition.Trigger("FinishLoading")),
        ],
    };

    /// <summary>Raised when the wipe fully covers the window.</summary>
    public event Action? Covered;

    /// <summary>Raised when the last band has left the window.</summary>
    public event Action? Uncovered;

    public required Animator Animator { get; set; }

    /// <param name="page">The whole window.</param>
    public static Wipe AddTo(SceneObject page)
    {
        page.Name = "Wipe";
        foreach (var (name, color) in Bands)
        {
            // Wider than the window by the lean of both its ends.
            var overhang = Placement.Window.Y * Lettering.Lean;
            // The sweep counts in the band's own width, overhang included, so at -1 its right edge
            // lies one overhang to the left of the window.
            var band = page.Fill(left: -overhang, right: -overhang);
            band.Name = name;
            band.AddComponent(new Image { Color = color, LeanDegrees = BasicTemplates.LeanDegrees });
        }

        // The bands exist by now, so the animator can find them by name when it starts.
        return page.AddComponent(new Wipe { Animator = page.AddComponent(new Animator { Controller = Motion, UsesUnscaledTime = true }) });
    }

    public void Cover() => Animator.SetTrigger("StartLoading");

    /// <summary>Covers the window immediately, without the sweep.</summary>
    public void CoverAtOnce()
    {
        // A trigger still waiting from Cover would start the sweep from its beginning after the
        // jump.
        Animator.ResetTrigger("StartLoading");
        // 1 is the end of the clip, where all bands stand at 0.
        Animator.Play("Covering", 1f);
    }

    public void Uncover() => Animator.SetTrigger("FinishLoading");

    public void SetWipeFullyCovered() => Covered?.Invoke();

    /// <summary>
    /// Has nothing to do here, but the Uncovering clip names it as an event and as an expected
    /// event.
    /// </summary>
    public void SetWipeNotFullyCovered() { }

    /// <summary>
    /// Called 0.72 seconds into Uncovering, when Red is out as well.
    /// </summary>
    public void SetWipeGone() => Uncovered?.Invoke();

    public void PlaySwooshInSfx() => MenuSpeaker.Play(World, "Menu/SwooshIn");

    public void PlaySwooshOutSfx() => MenuSpeaker.Play(World, "Menu/SwooshOut");
}
