/*
 * Stands between the scene and the navigation controller in both directions. Clicks on tabs go to
 * the controller, which decides whether to accept them, and the controller comes back through
 * ShowPage, which moves the highlight and the background together. The controller can reach the
 * scene only between Start and OnDestroyed.
 */
using Engine.Injection;
using Engine.UI.Animation;
using Lattix.DependencyInjection;

namespace PDLX.Menu.Navigation;

/// <summary>Connects the bottom bar and the menu's background to the navigation controller.</summary>
public sealed class MainMenuNavigationBehavior : Component, IInjectOnLoad
{
    public required BottomBar BottomBar { get; set; }

    /// <summary>Receives the active page as its parameter "Page".</summary>
    public required Animator BackgroundAnimator { get; set; }

    [InjectedProperty]
    private MainMenuNavigationController NavigationController { get; set; } = null!;

    public void StorePageClicked() => NavigationController.StorePageClicked();

    public void GaragePageClicked() => NavigationController.GaragePageClicked();

    public void HomePageClicked() => NavigationController.HomePageClicked();

    public void TeamsPageClicked() => NavigationController.TeamsPageClicked();

    public void TournamentsPageClicked() => NavigationController.TournamentsPageClicked();

    public void ShowPage(MainMenuPages page)
    {
        BottomBar.SetPage(page);
        // The transitions in PageMotion compare this parameter with the page's number, so Garage
        // is sent as 1.
        BackgroundAnimator.SetInt(MenuWorld.Page, (int)page);
    }

    protected override void Start() => NavigationController.Register(this);

    /// <summary>
    /// The controller forgets its behavior only if it is still this one, so a late destruction does
    /// not undo a newer registration.
    /// </summary>
    protected override void OnDestroyed() => NavigationController.UnRegister(this);
}
