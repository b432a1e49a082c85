/*
 * Presents one race event and holds its content back until the card's turn in the appear
 * animation. Set stores the event, disables the race button and triggers the animator; the clip
 * then calls ReadyToShow, which fills the card and enables the button after a delay. The static
 * methods work only on what is passed to them, so rewards and backgrounds can be drawn without a
 * card.
 */
using Engine.Injection;
using Engine.UI.Animation;
using Engine.UI.Events;
using Engine.UI.Graphics;
using Lattix.Actions;
using Lattix.DependencyInjection;
using PDLX.Kit;
using PDLX.Kit.Controls;
using PDLX.Menu.Garage.Model;
using PDLX.RaceEvents;
using PDLX.Tips;

namespace PDLX.Menu.ChooseRace;

/// <summary>One offer of the race choice. It lights up under the pointer.</summary>
public sealed class RaceEventCard : Component, IInjectOnLoad, IPointerEnterHandler, IPointerExitHandler
{
    /// <summary>Animator parameter: the card's place, which delays its appearance.</summary>
    public const string Index = "Index";

    public const string Appear = "Appear";

    /// <summary>After the fill, so that nobody enters a race that they have not seen.</summary>
    private const float ButtonDelaySeconds = 0.5f;

    private const string CurrentCarMarker = "[Current Car]";

    /// <summary>
    /// The event handed to Set but not yet drawn. Another Set before the clip runs replaces it, so
    /// only the latest one is filled in.
    /// </summary>
    private RaceEvent? pendingEvent;

    public required Card Card { get; init; }

    public required Image Background { get; init; }

    public required Image FrameImage { get; init; }

    public required Image RarityImage { get; init; }

    public required Label Title { get; init; }

    public required Label Description { get; init; }

    public required Label CostText { get; init; }

    public required Image RewardsBackground { get; init; }

    public required RaceEventDisplayedReward RewardTemplate { get; init; }

    public required TipButton TipButton { get; init; }

    public required GameButton RaceButton { get; init; }

    public required Animator Animator { get; init; }

    /// <summary>The event on show; null until the card has appeared.</summary>
    public RaceEvent? RaceEvent { get; private set; }

    [InjectedProperty]
    private GarageController Garage { get; set; } = null!;

    /// <inheritdoc cref="RewardCarousel.Show"/>
    public static void SetRewards(RaceEventDisplayedReward template, AbstractRaceEvent raceEvent) =>
        RewardCarousel.Show(template, raceEvent.DisplayedRewards);

    /// <summary>The event's own picture, or else that of its colour.</summary>
    public static void ShowBackground(Image image, AbstractRaceEvent raceEvent, RaceEventColor? color)
    {
        // Clears the former picture and tint first, so that they do not remain while a new picture
        // loads.
        image.Sprite = null;
        image.Color = Color.White;
        // An event that is not a RaceEvent skips the first case. With no valid picture at all, the
        // plain colour fills the area, or ash if there is no colour.
        if (raceEvent is RaceEvent { Background: { IsValid: true } own })
            ImageUtil.LoadSpriteWithFade(own, image, ImageUtil.ItemFadeSeconds);
        else if (color?.Background is { IsValid: true })
            color.LoadBackground(image);
        else
            image.Color = color?.Color ?? Palette.Ash;
    }

    /// <summary>Lets the card appear anew. It is filled while it cannot be seen.</summary>
    public void Set(RaceEvent raceEvent, int index)
    {
        pendingEvent = raceEvent;
        // Drops a re-enabling still queued by an earlier fill, which could otherwise unlock the
        // button before the new event is visible.
        RaceButton.GetActionRunner().RemoveAllActions();
        RaceButton.Button.IsInteractable = false;
        // Set before the trigger, because the transition tests both and would otherwise see the
        // former index.
        Animator.SetInt(Index, index);
        Animator.SetTrigger(Appear);
    }

    /// <summary>Called by the appear clip.</summary>
    public void ReadyToShow()
    {
        // With nothing pending, the card keeps its content and the button its state.
        if (pendingEvent is null)
            return;

        Fill(pendingEvent);
        pendingEvent = null;
        RaceButton.AddWait(ButtonDelaySeconds);
        RaceButton.AddAction(() => RaceButton.Button.IsInteractable = true);
    }

    public void OnPointerEnter(PointerEvent pointer) => Highlight(true);

    public void OnPointerExit(PointerEvent pointer) => Highlight(false);

    /// <summary>
    /// A card that is hidden under the pointer may get no exit event, so its highlight is removed
    /// here.
    /// </summary>
    protected override void OnDisabled() => Highlight(false);

    private void Highlight(bool isHovered)
    {
        Card.IsChosen = isHovered;
        RaceButton.Style = isHovered ? ButtonStyle.Race : ButtonStyle.Default;
    }

    private void Fill(RaceEvent raceEvent)
    {
        RaceEvent = raceEvent;
        Title.Text = raceEvent.Name;
        // The marker gives way to the name of the selected car, which must exist: "Race your
        // [Current Car]" ends with that name.
        Description.Text = raceEvent.Description.Replace(
            CurrentCarMarker,
            Garage.VehicleSelection.VehicleBody!.Name,
            StringComparison.Ordinal
        );

        var tier = raceEvent.Color?.Color ?? Palette.Ash;
        Card.ShowTier(tier);
        ShowBackground(Background, raceEvent, raceEvent.Color);
        raceEvent.Color?.LoadFrame(FrameImage);
        raceEvent.Rarity?.LoadImage(RarityImage);

        // Parts are joined with a plus sign, so A and B read "Entry Fee A + B". Without any parts
        // the string is empty and the label is hidden.
        var fee = string.Join(" + ", Garage.GetEntryFee(raceEvent));
        CostText.SceneObject.IsActive = fee.Length > 0;
        CostText.Text = $"Entry Fee {fee}";

        RewardsBackground.Color = tier;
        // The reward rows lie inside this band, so an event without rewards shows neither them nor
        // an empty coloured strip.
        RewardsBackground.SceneObject.IsActive = raceEvent.DisplayedRewards.Count > 0;
        SetRewards(RewardTemplate, raceEvent);

        TipButton.TipId = raceEvent.TipId;
        TipButton.SceneObject.IsActive = !string.IsNullOrEmpty(raceEvent.TipId);
    }
}
