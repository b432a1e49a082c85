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
    private readonly List<Action> unsubscriptions = [];
    private ITransitionState? activeOverlayTransition;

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
    private MainGarageState.TransitionToEditCarState ToEditCar { get; set; } = null!;

    [InjectedProperty]
    private EditCarState.TransitionToMainGarageState FromEditCar { get; set; } = null!;

    [InjectedProperty]
    private MainGarageState.TransitionToManageCrewState ToManageCrew { get; set; } = null!;

    [InjectedProperty]
    private ManageCrewState.TransitionToMainGarageState FromManageCrew { get; set; } = null!;

    [InjectedProperty]
    private StorePageState.ChangeToStorePageState ToStorePage { get; set; } = null!;

    [InjectedProperty]
    private GaragePageState.ChangeToGaragePageState ToGaragePage { get; set; } = null!;

    [InjectedProperty]
    private HomePageState.ChangeToHomePageState ToHomePage { get; set; } = null!;

    [InjectedProperty]
    private TeamsPageState.ChangeToTeamsPageState ToTeamsPage { get; set; } = null!;

    [InjectedProperty]
    private TournamentsPageState.ChangeToTournamentsPageState ToTournamentsPage { get; set; } = null!;

    public void FinishTransitionToOverlay() => activeOverlayTransition?.ReportTransitionComplete();

    public void FinishTransitionFromOverlay() => activeOverlayTransition?.ReportTransitionComplete();

    public void FinishTransitionToStorePage() => ToStorePage.ReportTransitionComplete();

    public void FinishTransitionToGaragePage() => ToGaragePage.ReportTransitionComplete();

    public void FinishTransitionToHomePage() => ToHomePage.ReportTransitionComplete();

    public void FinishTransitionToTeamsPage() => ToTeamsPage.ReportTransitionComplete();

    public void FinishTransitionToTournamentsPage() => ToTournamentsPage.ReportTransitionComplete();

    protected override void Start()
    {
        ListenToOverlay(ToEditCar, BeginTransitionToEditCar);
        ListenToOverlay(FromEditCar, BeginTransitionFromEditCar);
        ListenToOverlay(ToManageCrew, BeginTransitionToManageCrew);
        ListenToOverlay(FromManageCrew, BeginTransitionFromManageCrew);
        Listen(ToStorePage, BeginTransitionToStorePage.Invoke);
        Listen(ToGaragePage, BeginTransitionToGaragePage.Invoke);
        Listen(ToHomePage, BeginTransitionToHomePage.Invoke);
        Listen(ToTeamsPage, BeginTransitionToTeamsPage.Invoke);
        Listen(ToTournamentsPage, BeginTransitionToTournamentsPage.Invoke);
        BeginTransitionToHomePage.Invoke();
    }

    protected override void OnDestroyed() => unsubscriptions.ForEach(static unsubscribe => unsubscribe());

    private void ListenToOverlay<T>(TransitionState<T> state, UiEvent animation)
        where T : IState =>
        Listen(
            state,
            () =>
            {
                activeOverlayTransition = state;
                animation.Invoke();
            }
        );

    private void Listen<T>(TransitionState<T> state, Action began)
        where T : IState
    {
        EventHandler handler = (_, _) => began();
        state.BeginTransition += handler;
        unsubscriptions.Add(() => state.BeginTransition -= handler);
    }
}
