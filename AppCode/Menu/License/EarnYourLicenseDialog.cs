/*
 * Runs the licence dialog. Enabling resets the flags, opens the frame and fills the cards from
 * LicenseManager, except that the first fill waits for Start. Filling also logs the events on
 * offer and, when the manager asks for it, starts a routine that stamps a card and then refreshes
 * those whose state has changed. A tap on the active card passes its event to RaceResultsManager
 * and starts the race through HomePageState; a disable without such a tap is logged as an
 * abandoned selection.
 */
using System.Collections;
using Engine.Injection;
using Lattix.DependencyInjection;
using PDLX.Analytics;
using PDLX.Kit.Controls;
using PDLX.Ladder;
using PDLX.Menu.Dialogs;
using PDLX.Menu.Garage.Model;
using PDLX.Menu.Widgets;
using PDLX.RaceEvents;
using PDLX.StateMachine.MainMenu;

namespace PDLX.Menu.License;

/// <summary>Shows the licence events as cards, stamps the one that was just won, and starts the next. Activating its object opens it.</summary>
public sealed class EarnYourLicenseDialog : FocusedPanel
{
    /// <summary>
    /// The card at index i shows License.AllEvents[i].
    /// </summary>
    private readonly List<LicenseEventCard> cards = [];
    private bool hasStarted;
    private bool isPlayingAnimation;
    private bool isSelectionLogged;
    /// <summary>
    /// Ties the selected and abandoned reports to the offer they belong to. Null until the first
    /// fill.
    /// </summary>
    private string? selectionId;
    private string dismissReason = "";

    public required Popup Frame { get; init; }

    public required LicenseEventCard CardTemplate { get; init; }

    private string? SelectedCarId => Garage.VehicleSelection?.VehicleBody?.ID;

    [InjectedProperty]
    private LicenseManager License { get; set; } = null!;

    [InjectedProperty]
    private RaceResultsManager RaceResults { get; set; } = null!;

    [InjectedProperty]
    private HomePageState HomePageState { get; set; } = null!;

    [InjectedProperty]
    private GarageController Garage { get; set; } = null!;

    [InjectedProperty]
    private IInstantiator DI { get; set; } = null!;

    public void OnCardTapped(LicenseEventCard card)
    {
        // Taps wait for the end of the animation, because until then a card may still show an
        // outdated state.
        if (isPlayingAnimation || card is not { State: LicenseEventState.Active, LicenseEvent: { } race } || !HomePageState.CanStartRace)
            return;

        AnalyticsMainMenuEvents.RaceEventSelected(race.ID, SelectedCarId, selectionId, isLicenseEvent: true);
        // Set before the race starts, so that a disable caused by leaving the page is not logged
        // as an abandoned selection.
        isSelectionLogged = true;
        RaceResults.SetNextLicenseEvent(race);
        HomePageState.StartingRace();
    }

    public override void Close()
    {
        // The reason is set before the base call because OnDisabled reads it.
        dismissReason = "back";
        base.Close();
    }

    protected override void OnEnabled()
    {
        base.OnEnabled();
        isPlayingAnimation = false;
        isSelectionLogged = false;
        // Stands for every way of leaving that does not pass through Close, which overwrites it.
        dismissReason = "navigateAway";
        Frame.Open();
        // On the first opening Start does the filling. Without this check that opening would fill
        // the cards and log the offer twice.
        if (hasStarted)
            FillCards();
    }

    protected override void Start()
    {
        hasStarted = true;
        FillCards();
    }

    protected override void OnDisabled()
    {
        base.OnDisabled();
        if (!isSelectionLogged && selectionId is not null)
            AnalyticsMainMenuEvents.RaceSelectionAbandoned(selectionId, dismissReason, rerollsThisSession: 0);
    }

    private void FillCards()
    {
        var events = License.AllEvents;
        DI.ShowCopies(CardTemplate, cards, events.Count);
        for (var i = 0; i < events.Count; i++)
            ShowCard(i);

        selectionId = AnalyticsMainMenuEvents.RaceEventsServed(events.Select(static race => race.ID), SelectedCarId, dieAvailable: false);
        if (License.NeedsAnimation)
            StartRoutine(PlayCompletionAnimation());
    }

    private void ShowCard(int index)
    {
        cards[index].ShowNumber(index + 1);
        cards[index]
            .Initialize(
                License.AllEvents[index],
                License.GetEventState(index),
                License.GetEventColor(index),
                License.GetEventRarity(index)
            );
    }

    private IEnumerator PlayCompletionAnimation()
    {
        isPlayingAnimation = true;
        // Kept in a local because it is needed again after MarkAnimationPlayed, which may change
        // what the manager returns.
        var completed = License.EventToAnimate;
        // An index at or past the event count means that there is no card to stamp, and the loop
        // below then does nothing either.
        if (completed < License.LicenseEventCount)
        {
            var hasLanded = false;
            cards[completed].PlayCheckmarkSlamAnimation(() => hasLanded = true);
            // The flag is set by the event at the end of the card's clip, so the other cards
            // change only after the stamp has landed.
            yield return new WaitUntil(() => hasLanded);
        }

        // Several events may have been won since the dialog was last open, so the states come from the manager.
        License.MarkAnimationPlayed();
        for (var i = completed; i < License.LicenseEventCount; i++)
        {
            // Cards whose state is unchanged are skipped, since showing one again would also
            // trigger its animation again.
            if (cards[i].State != License.GetEventState(i))
                ShowCard(i);
        }

        isPlayingAnimation = false;
    }
}
