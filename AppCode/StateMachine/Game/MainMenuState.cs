/*
 * Hosts MainMenuStateMachine as a nested machine and turns the home page's start event into a
 * transition of the outer machine to LoadRaceState. Leaving the menu posts a notification.
 */
using Lattix.Util.Notifications;
using PDLX.StateMachine.MainMenu;

namespace PDLX.StateMachine.Game;

/// <summary>Runs the main menu until the home page starts a race.</summary>
public sealed class MainMenuState : SubStateMachineState
{
    public const string MainMenuExitNotification = "MainMenuExitNotification";

    private readonly NotificationCenter notifications;

    public MainMenuState(MainMenuStateMachine menu, NotificationCenter notifications)
    {
        SubStateMachine = menu;
        this.notifications = notifications;
        // Subscribed once for the state's lifetime. StateMachine is read when the event is raised,
        // not here, where this state is not yet registered.
        menu.GetState<HomePageState>()!.OnStartRace += () => StateMachine.TransitionTo<LoadRaceState>();
    }

    public override StateMachine SubStateMachine { get; }

    public override void Exit()
    {
        base.Exit();
        notifications.PostNotification(MainMenuExitNotification, this);
    }
}
