using Lattix.MessageQueue;
using Lattix.Util.Device;
using PDLX.Menu;
using PDLX.Menu.Navigation;

namespace PDLX.StateMachine.MainMenu;

/// <summary>The page that races start from. Back asks whether to leave the game.</summary>
public sealed class HomePageState(MainMenuNavigationController navigation, MessageQueueManager messages) : MainMenuBasePageState(navigation)
{
    public event Action? OnStartRace;

    public override MainMenuPages SelfPage => MainMenuPages.Home;

    /// <summary>False on other pages, during a page change, and once a race has been started.</summary>
    public bool CanStartRace => StateMachine?.CurrentState == this;

    /// <summary>Leaves the menu for the race that was set as the next one.</summary>
    public void StartingRace() => OnStartRace?.Invoke();

    public override IFocusable.BackPressedResult BackButtonPressed()
    {
        messages.GameMessages.QueueMessage(
            "Are you sure you want to exit?",
            callback: static answer =>
            {
                if (answer.Result == DialogResult.Yes)
                    ApplicationUtils.Quit();
            }
        );
        return IFocusable.BackPressedResult.Handled;
    }

    public sealed class ChangeToHomePageState(MainMenuNavigationController navigation)
        : MainMenuBaseChangeToPageState<HomePageState>(navigation)
    {
        public override MainMenuPages TargetPage => MainMenuPages.Home;
    }
}
