using PDLX.ContentCatalogLoading;

namespace PDLX.StateMachine.MainMenu;

/// <summary>Decides which page of the main menu is shown.</summary>
public sealed class MainMenuStateMachine : StateMachine
{
    private readonly CatalogLoadService catalog;

    public MainMenuStateMachine(
        MainMenuSetupState setup,
        StorePageState store,
        StorePageState.ChangeToStorePageState toStore,
        GaragePageState garage,
        GaragePageState.ChangeToGaragePageState toGarage,
        HomePageState home,
        HomePageState.ChangeToHomePageState toHome,
        TeamsPageState teams,
        TeamsPageState.ChangeToTeamsPageState toTeams,
        TournamentsPageState tournaments,
        TournamentsPageState.ChangeToTournamentsPageState toTournaments,
        ErrorSceneState error,
        OfflineState offline,
        CatalogLoadService catalog
    )
    {
        this.catalog = catalog;
        RegisterStates(setup, store, toStore, garage, toGarage, home, toHome, teams, toTeams, tournaments, toTournaments, error, offline);
    }

    /// <summary>Decided at each start, because a service may have built this machine before the catalogue was loaded.</summary>
    public override IState InitialState =>
        catalog.LastResult == CatalogLoadResult.Failed ? GetState<OfflineState>()! : GetState<MainMenuSetupState>()!;
}
