/*
 * Links the transition states of the menu's state machine to the scene's animations. Start
 * subscribes to the states; when one begins, the matching UiEvent is invoked, and when the
 * animation is done, a Finish method reports completion to the state. Each page transition has its
 * own Finish method, while the four overlay transitions share two and rely on a field that
 * remembers the state that began last. OnDestroyed takes all subscriptions back.
 */
using Engine.Injection;
using Engine.UI;
using Lattix.DependencyInjection;
using PDLX.StateMachine;
using PDLX.StateMachine.GaragePage;
using PDLX.StateMachine.MainMenu;

namespace PDLX.Menu.Navigation;

/// <summary>Starts the scene's animation for each transition state of the menu, and tells the state when the animation has finished.</summary>
public sealed class StateTransitionAnimations : Component, IInjectOnLoad
{
    /// <summary>
    /// One removal for each subscription, added by Listen and run by OnDestroyed. Plain actions let
    /// states of different generic types share one list.
    /// </summary>
    private readonly List<Action> unsubscriptions = [];
    /// <summary>
    /// The overlay state that began last; null before the first one, and kept after completion
    /// until the next begins.
    /// </summary>
    private ITransitionState? activeOverlayTransition;

    /// <summary>
    /// An animation bound to one of the overlay events has to end in an overlay Finish call, or the
    /// state is not told that its transition is complete.
    /// </summary>
    public UiEvent BeginTransitionToEditCar { get; } = new();

    public UiEvent BeginTransitionFromEditCar { get; } = new();

    public UiEvent BeginTransitionToManageCrew { get; } = new();

    public UiEvent BeginTransitionFromManageCrew { get; } = new();

    public UiEvent BeginTransitionToStorePage { get; } = new();

    public UiEvent BeginTransitionToGaragePage { get; } = new();

    public UiEvent BeginTransitionToHomePage { get; } = new();

    public UiEvent BeginTransitionToTeamsPage { get; } = new();

    public UiEvent BeginTransitionToTournamentsPage { get; } = new();

    [InjectedProperty]
    private MainGarageState.TransitionToEditCarState TransitionToEditCarState { get; set; } = null!;

    /// <summary>
    /// The way back belongs to the state being left: EditCarState holds this transition, and
    /// MainGarageState holds the one that leads into the editor.
    /// </summary>
    [InjectedProperty]
    private EditCarState.TransitionToMainGarageState TransitionFromEditCarState { get; set; } = null!;

    [InjectedProperty]
    private MainGarageState.TransitionToManageCrewState TransitionToManageCrewState { get; set; } = null!;

    [InjectedProperty]
    private ManageCrewState.TransitionToMainGarageState TransitionFromManageCrewState { get; set; } = null!;

    [InjectedProperty]
    private StorePageState.ChangeToStorePageState TransitionToStorePageState { get; set; } = null!;

    [InjectedProperty]
    private GaragePageState.ChangeToGaragePageState TransitionToStoreGaragePageState { get; set; } = null!;

    [InjectedProperty]
    private HomePageState.ChangeToHomePageState TransitionToHomePageState { get; set; } = null!;

    [InjectedProperty]
    private TeamsPageState.ChangeToTeamsPageState TransitionToTeamsPageState { get; set; } = null!;

    [InjectedProperty]
    private TournamentsPageState.ChangeToTournamentsPageState TransitionToTournamentsPageState { get; set; } = null!;

    /// <summary>
    /// Reports to whichever overlay state began last, whether the car editor or the crew page is
    /// involved. Does nothing before the first overlay transition.
    /// </summary>
    public void FinishTransitionToOverlay() => activeOverlayTransition?.ReportTransitionComplete();

    public void FinishTransitionFromOverlay() => activeOverlayTransition?.ReportTransitionComplete();

    /// <summary>
    /// PageMotion builds the name of its clip event from the enum, so Store gives
    /// FinishTransitionToStorePage. The method and the enum value have to be renamed together, and
    /// the same holds for the other four pages.
    /// </summary>
    public void FinishTransitionToStorePage() => TransitionToStorePageState.ReportTransitionComplete();

    public void FinishTransitionToGaragePage() => TransitionToStoreGaragePageState.ReportTransitionComplete();

    public void FinishTransitionToHomePage() => TransitionToHomePageState.ReportTransitionComplete();

    public void FinishTransitionToTeamsPage() => TransitionToTeamsPageState.ReportTransitionComplete();

    public void FinishTransitionToTournamentsPage() => TransitionToTournamentsPageState.ReportTransitionComplete();

    protected override void Start()
    {
        ListenToOverlay(TransitionToEditCarState, BeginTransitionToEditCar);
        ListenToOverlay(TransitionFromEditCarState, BeginTransitionFromEditCar);
        ListenToOverlay(TransitionToManageCrewState, BeginTransitionToManageCrew);
        ListenToOverlay(TransitionFromManageCrewState, BeginTransitionFromManageCrew);
        // Page transitions need no remembered state, because each Finish method below names its
        // own.
        Listen(TransitionToStorePageState, BeginTransitionToStorePage.Invoke);
        Listen(TransitionToStoreGaragePageState, BeginTransitionToGaragePage.Invoke);
        Listen(TransitionToHomePageState, BeginTransitionToHomePage.Invoke);
        Listen(TransitionToTeamsPageState, BeginTransitionToTeamsPage.Invoke);
        Listen(TransitionToTournamentsPageState, BeginTransitionToTournamentsPage.Invoke);
        // Starts the home page's animation directly, without waiting for its state to raise
        // BeginTransition.
        BeginTransitionToHomePage.Invoke();
    }

    /// <summary>
    /// A state that outlives this component would otherwise go on starting animations in a
    /// destroyed scene.
    /// </summary>
    protected override void OnDestroyed() => unsubscriptions.ForEach(static unsubscribe => unsubscribe());

    private void ListenToOverlay<T>(TransitionState<T> state, UiEvent animation)
        where T : IState =>
        Listen(
            state,
            () =>
            {
                // Set before the animation starts; one that finishes at once would otherwise
                // report to the previous overlay state.
                activeOverlayTransition = state;
                animation.Invoke();
            }
        );

    private void Listen<T>(TransitionState<T> state, Action began)
        where T : IState
    {
        // Kept in a variable because removal needs the same delegate; a second lambda would not be
        // equal, and nothing would be removed.
        EventHandler handler = (_, _) => began();
        state.BeginTransition += handler;
        unsubscriptions.Add(() => state.BeginTransition -= handler);
    }
}
