/*
 * Runs the race choice from its opening to the start of a race or its dismissal. Enabling the
 * component resets the state of the opening, fills the cards from the pool and takes the focus;
 * disabling it gives the focus back and reports an abandoned choice if no event was entered. A
 * card's button leads through Race to EnterAsync, and the reroll button swaps the offers and calls
 * RefreshEvents again. The flags isEntering and hasChosen guard both paths, and selectionId links
 * the analytics calls to the offers last served.
 */
using Engine.Injection;
using Lattix.Actions;
using Lattix.DependencyInjection;
using Lattix.GameData;
using Lattix.MessageQueue;
using Lattix.Util.Notifications;
using PDLX.Analytics;
using PDLX.Currencies;
using PDLX.Gameplay.Sounds;
using PDLX.Kit.Controls;
using PDLX.Menu.Garage.Model;
using PDLX.Menu.Hud;
using PDLX.RaceEvents;
using PDLX.Services;
using PDLX.StateMachine.MainMenu;
using PDLX.Tips;

namespace PDLX.Menu.ChooseRace;

/// <summary>Offers the race events of the selected car, a card each. It is open while its object is active.</summary>
public sealed class ChooseRaceDialog : Component, IInjectOnLoad, IFocusable
{
    private const float RerollPauseSeconds = 1f;
    private const float ToastSeconds = 3f;

    private readonly List<RaceEventCard> cards = [];

    /// <summary>While an entry is being decided, nothing else may be paid for and the dialog stays.</summary>
    private bool isEntering;

    // What analytics is told about this opening.
    private string? selectionId;
    /// <summary>
    /// Set once an entry has succeeded. Until the next opening it blocks further entries and
    /// rerolls, and it keeps OnDisabled from reporting an abandoned choice.
    /// </summary>
    private bool hasChosen;
    private string dismissReason = "";
    private int rerollsInOpen;

    /// <summary>Inactive; its parent holds the cards.</summary>
    public required RaceEventCard EventCardTemplate { get; init; }

    public required GameButton RerollButton { get; init; }

    /// <summary>Shown when the pool has no event for the selected car.</summary>
    public required SceneObject NoOffersNote { get; init; }

    /// <summary>Shows tickets and dice while the dialog is open; null outside the main menu.</summary>
    public HudController? HudController { get; set; }

    public int FocusPriority => FocusPriorities.Panel;

    [InjectedProperty]
    private SpendingService Spending { get; set; } = null!;

    [InjectedProperty]
    private RaceEventPoolSaveDataManager Pool { get; set; } = null!;

    [InjectedProperty]
    private RaceResultsManager RaceResults { get; set; } = null!;

    [InjectedProperty]
    private MessageQueueManager Messages { get; set; } = null!;

    [InjectedProperty]
    private ToastService Toasts { get; set; } = null!;

    [InjectedProperty]
    private NotificationCenter Notifications { get; set; } = null!;

    [InjectedProperty]
    private IInstantiator DI { get; set; } = null!;

    [InjectedProperty]
    private HomePageState HomePage { get; set; } = null!;

    [InjectedProperty]
    private GarageController Garage { get; set; } = null!;

    [InjectedProperty]
    private FocusManager Focus { get; set; } = null!;

    [InjectedProperty]
    private TipsService Tips { get; set; } = null!;

    [InjectedProperty]
    private GeneralAudioManager AudioManager { get; set; } = null!;

    /// <summary>
    /// Needs a selected car body; without one, reading its ID throws.
    /// </summary>
    private string CarId => Garage.VehicleSelection.VehicleBody!.ID;

    /// <summary>
    /// Focus stands in for all the injected properties: while it is null, OnEnabled and OnDisabled
    /// return before they touch any of them.
    /// </summary>
    private bool IsInjected => Focus is not null;

    public void Race(RaceEventCard card)
    {
        // A card has no RaceEvent until its appear clip has first filled it, so a call before then
        // does nothing.
        if (!isEntering && !hasChosen && HomePage.CanStartRace && card.RaceEvent is { } raceEvent)
            AsyncUtil.FireAndForget(EnterAsync(raceEvent));
    }

    public void Reroll()
    {
        if (isEntering || hasChosen)
            return;

        var cost = Pool.GetRerollCost();
        if (!Spending.CanAfford(cost))
        {
            Toasts.ShowToast("Insufficient 🎲Dice!", ToastSeconds);
            Notifications.PostNotification(new ItemUnaffordableNotification(this, cost));
            AudioManager.PlayErrorTone();
            return;
        }

        // Taken before the reroll, because analytics is told which offers were given up and the
        // pool hands out the new ones afterwards.
        var previous = Pool.GetSelectedEvents().ConvertAll(static offer => offer.ID);
        if (!Pool.Reroll())
        {
            Messages.GameMessages.QueueAlert("Couldn't reroll.");
            AudioManager.PlayErrorTone();
            return;
        }

        // Comes before RefreshEvents, which overwrites selectionId with the ID of the new offers.
        AnalyticsMainMenuEvents.DieSpent(CarId, previous, selectionId);
        rerollsInOpen++;
        RefreshEvents();
        AudioManager.PlaySpendButtonClick();
        // Holds off another reroll for a second; the wait and the re-enabling run one after the
        // other on the button's action runner.
        RerollButton.Button.IsInteractable = false;
        RerollButton.AddWait(RerollPauseSeconds);
        RerollButton.AddAction(() => RerollButton.Button.IsInteractable = true);
    }

    public void Close() => BackPressed();

    public IFocusable.BackPressedResult BackPressed()
    {
        if (isEntering)
            return IFocusable.BackPressedResult.Canceled;

        // Set before the deactivation, because OnDisabled reads it for the report.
        dismissReason = "back";
        SceneObject.IsActive = false;
        return IFocusable.BackPressedResult.Handled;
    }

    protected override void OnEnabled()
    {
        if (!IsInjected)
            return;

        // Stands unless BackPressed replaces it, so a dialog that is closed in any other way
        // reports this reason.
        dismissReason = "navigateAway";
        hasChosen = false;
        rerollsInOpen = 0;
        // The dialog may have been closed during the reroll pause, so leftover actions are dropped
        // and the button is enabled directly.
        RerollButton.GetActionRunner().RemoveAllActions();
        RerollButton.Button.IsInteractable = true;

        Tips.ShowTip(TipIds.FirstTimeOnPlayModeScreen, "raceSelection");
        RefreshEvents();
        HudController?.DisplayChooseARace();
        Focus.PushFocus(this);
    }

    protected override void OnDisabled()
    {
        if (!IsInjected)
            return;

        HudController?.DisplayMoney();
        Focus.PopFocus(this);
        if (!hasChosen && selectionId is not null)
            AnalyticsMainMenuEvents.RaceSelectionAbandoned(selectionId, dismissReason, rerollsInOpen);
    }

    private async Task EnterAsync(RaceEvent raceEvent)
    {
        isEntering = true;
        try
        {
            if (!await Garage.EnterRaceEventAsync(raceEvent))
                return;
        }
        finally
        {
            // Runs after a refusal or an exception too; otherwise the dialog could no longer be
            // closed or used.
            isEntering = false;
        }

        AnalyticsMainMenuEvents.RaceEventSelected(raceEvent.ID, CarId, selectionId, isLicenseEvent: false);
        // Set before StartingRace, so that a dialog closed by the start of the race does not count
        // as abandoned.
        hasChosen = true;
        RaceResults.SetNextRaceEvent(raceEvent);
        HomePage.StartingRace();
    }

    private void RefreshEvents()
    {
        var offers = Pool.GetSelectedEvents();
        NoOffersNote.IsActive = offers.Count == 0;
        // Cards are only added here and are reused by later refreshes. With three cards and two
        // offers, the loop below hides the third.
        while (cards.Count < offers.Count)
        {
            var card = DI.Instantiate(EventCardTemplate, EventCardTemplate.SceneObject.Parent)!;
            // The variable is declared inside the loop, so each handler keeps its own card.
            card.RaceButton.Clicked.Add(() => Race(card));
            cards.Add(card);
        }

        foreach (var (index, card) in cards.Index())
        {
            card.SceneObject.IsActive = index < offers.Count;
            if (index < offers.Count)
                card.Set(offers[index], index);
        }

        selectionId = AnalyticsMainMenuEvents.RaceEventsServed(
            offers.Select(static offer => offer.ID),
            CarId,
            Spending.CanAfford(Pool.GetRerollCost())
        );
    }
}
