namespace PDLX.StateMachine.Game;

/// <summary>Switches one save game between the main menu and its races.</summary>
public sealed class GameStateMachine : StateMachine
{
    public GameStateMachine(
        GameSetupState setup,
        LoadMainMenuState loadMainMenu,
        MainMenuState mainMenu,
        LoadRaceState loadRace,
        RaceState race,
        ErrorSceneState error
    )
    {
        InitialState = setup;
        RegisterStates(setup, loadMainMenu, mainMenu, loadRace, race, error);
    }

    public override IState InitialState { get; }
}
