using Lattix.GameData;
using Lattix.MessageQueue;
using PDLX.Gameplay.Sounds;
using PDLX.Gameplay.Tuning;
using PDLX.Menu.Shop;

namespace PDLX.Menu.Navigation;

/// <summary>Decides whether a page may be opened, and passes accepted clicks on to the menu's state machine.</summary>
public sealed class MainMenuNavigationController(
    MessageQueueManager messages,
    GameplayConfigurationConstantsManager constantsManager,
    Lazy<ShopPageModel> shop,
    GeneralAudioManager audio
)
{
    private MainMenuNavigationBehavior? behavior;

    /// <summary>Raised for every accepted click, also one on the current page.</summary>
    public event Action<MainMenuPages>? OnPageClicked;

    private GameplayConfigurationConstants Constants => (GameplayConfigurationConstants)constantsManager.Constants;

    public void Register(MainMenuNavigationBehavior bar) => behavior = bar;

    public void UnRegister(MainMenuNavigationBehavior bar)
    {
        if (behavior == bar)
            behavior = null;
    }

    public void StorePageClicked()
    {
        if (shop.Value.ShopUnlocked)
        {
            OnPageClicked?.Invoke(MainMenuPages.Store);
            audio.PlayNormalButtonClick();
        }
        else
        {
            Refuse("Earn your license to gain access to the shop.");
            audio.PlayErrorTone();
        }
    }

    public void GaragePageClicked() => OnPageClicked?.Invoke(MainMenuPages.Garage);

    public void HomePageClicked() => OnPageClicked?.Invoke(MainMenuPages.Home);

    public void TeamsPageClicked() => OpenLockedPage(MainMenuPages.Teams, "Teams are currently unavailable.");

    public void TournamentsPageClicked() => OpenLockedPage(MainMenuPages.Tournaments, "Tournaments are currently unavailable.");

    /// <summary>Opens a page as a click on its tab does; a locked page answers with an alert.</summary>
    public void RequestPage(MainMenuPages page)
    {
        Action click = page switch
        {
            MainMenuPages.Store => StorePageClicked,
            MainMenuPages.Garage => GaragePageClicked,
            MainMenuPages.Home => HomePageClicked,
            MainMenuPages.Teams => TeamsPageClicked,
            MainMenuPages.Tournaments => TournamentsPageClicked,
            _ => throw new ArgumentOutOfRangeException(nameof(page)),
        };
        click();
    }

    /// <summary>Shows a page as the active one; does nothing while the menu's scene is not loaded.</summary>
    public void ActivatePage(MainMenuPages page) => behavior.OrNone()?.ShowPage(page);

    private void OpenLockedPage(MainMenuPages page, string refusal)
    {
        if (Constants.AccessLockedMenuPages)
            OnPageClicked?.Invoke(page);
        else
            Refuse(refusal);
    }

    private void Refuse(string reason) => messages.GameMessages.QueueAlert(reason, "Coming Soon");
}
