/*
 * Shows one licence event and its state. Initialize fills the texts, pictures and colours, then
 * ShowState switches the checkmark, lock and glow and picks the resting animation.
 * PlayCheckmarkSlamAnimation is a separate step that leaves State alone: it plays the stamp and
 * calls back once the clip's event arrives, after which the dialog initialises the card again with
 * its new state.
 */
using Engine.UI;
using Engine.UI.Animation;
using Engine.UI.Graphics;
using PDLX.Kit;
using PDLX.Kit.Controls;
using PDLX.Ladder;
using PDLX.Menu.ChooseRace;
using PDLX.RaceEvents;

namespace PDLX.Menu.License;

/// <summary>One race of the licence: won, next or locked.</summary>
public sealed class LicenseEventCard : Component
{
    public const string CheckmarkSlamTrigger = "CheckmarkSlam";
    public const string GlowPulseTrigger = "GlowPulse";
    public const string IdleTrigger = "Idle";

    private const float InactiveAlpha = 0.7f;

    /// <summary>
    /// Set only while a checkmark animation is waiting for its last frame.
    /// </summary>
    private Action? onCheckmarkAnimationComplete;

    public required Label NumberText { get; init; }

    public required Label NameText { get; init; }

    public required Label DescriptionText { get; init; }

    public required RaceEventDisplayedReward DisplayedRewardTemplate { get; init; }

    public required SceneObject CheckmarkObject { get; init; }

    public required SceneObject LockObject { get; init; }

    /// <summary>The frame and the race button of the next event.</summary>
    public required SceneObject GlowObject { get; init; }

    public required CanvasGroup CanvasGroup { get; init; }

    public required Image Background { get; init; }

    public required Image Frame { get; init; }

    public required Image Rarity { get; init; }

    /// <summary>Take the colour of the card's state.</summary>
    public required Image[] Accents { get; init; }

    public required GrayscaleMaterialModifier[] GrayscaleModifiers { get; init; }

    public required Animator Animator { get; init; }

    public AbstractRaceEvent? LicenseEvent { get; private set; }

    /// <summary>
    /// The dialog compares this with the manager's state to find the cards that need to be shown
    /// again.
    /// </summary>
    public LicenseEventState State { get; private set; }

    /// <summary>The event's place in the licence, from 1.</summary>
    public void ShowNumber(int number) => NumberText.Text = $"{number}";

    public void Initialize(AbstractRaceEvent licenseEvent, LicenseEventState state, RaceEventColor? color, RaceEventRarity? rarity)
    {
        LicenseEvent = licenseEvent;
        State = state;
        SceneObject.Name = NameText.Text = licenseEvent.Name ?? "";
        DescriptionText.Text = licenseEvent.Description;
        RaceEventCard.SetRewards(DisplayedRewardTemplate, licenseEvent);
        RaceEventCard.ShowBackground(Background, licenseEvent, color);
        // Without a colour or rarity the frame and the rarity picture keep what they had, while
        // the accents fall back to grey.
        color?.LoadFrame(Frame);
        rarity?.LoadImage(Rarity);
        foreach (var accent in Accents)
            accent.Color = color?.Color ?? Palette.Ash;
        // Comes last, since it reads the State set above and starts the matching animation.
        ShowState();
    }

    public void PlayCheckmarkSlamAnimation(Action onComplete)
    {
        onCheckmarkAnimationComplete = onComplete;
        CheckmarkObject.IsActive = true;
        // Starts at zero so that the checkmark, just activated, is not seen at full size before
        // the clip takes over.
        CheckmarkObject.Transform.LocalScale = Vector3.Zero;
        Play(CheckmarkSlamTrigger);
    }

    /// <summary>Called by the last frame of the checkmark's clip.</summary>
    public void OnCheckmarkAnimationComplete()
    {
        // The field is cleared before the call, so a repeated event does not call back twice and a
        // callback that starts a new animation does not lose the one it sets.
        var callback = onCheckmarkAnimationComplete;
        onCheckmarkAnimationComplete = null;
        callback?.Invoke();
    }

    private void ShowState()
    {
        var isActive = State == LicenseEventState.Active;
        CheckmarkObject.IsActive = State == LicenseEventState.Completed;
        LockObject.IsActive = State == LicenseEventState.Locked;
        GlowObject.IsActive = isActive;
        // Only the active card takes input. Won and locked ones are also dimmed to 0.7.
        CanvasGroup.IsInteractable = isActive;
        CanvasGroup.Alpha = isActive ? 1f : InactiveAlpha;
        foreach (var modifier in GrayscaleModifiers)
        {
            // Locked cards lose all their colour and won ones about two thirds, so the next event
            // stands out in full colour.
            modifier.GrayscaleStrengthValue = State switch
            {
                LicenseEventState.Locked => 1f,
                LicenseEventState.Completed => 0.66f,
                _ => 0f,
            };
        }

        Play(isActive ? GlowPulseTrigger : IdleTrigger);
    }

    private void Play(string trigger)
    {
        // A trigger that was set but not yet used could fire later and replace the new animation,
        // so all three are cleared before one is set.
        Animator.ResetTrigger(IdleTrigger);
        Animator.ResetTrigger(GlowPulseTrigger);
        Animator.ResetTrigger(CheckmarkSlamTrigger);
        Animator.SetTrigger(trigger);
    }
}
