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

    /// <summary>Opens a page as a click on its tab does; a locked page answers with an alert.</summary>
    public void RequestPage(MainMenuPages page)
    {
        switch (page)
        {
            case MainMenuPages.Store when shop.Value.ShopUnlocked:
                OnPageClicked?.Invoke(page);
                audio.PlayNormalButtonClick();
                break;
            case MainMenuPages.Store:
                Refuse("Earn your license to gain access to the shop.");
                audio.PlayErrorTone();
                break;
            case MainMenuPages.Teams when !Constants.AccessLockedMenuPages:
                Refuse("Teams are currently unavailable.");
                break;
            case MainMenuPages.Tournaments when !Constants.AccessLockedMenuPages:
                Refuse("Tournaments are currently unavailable.");
                break;
            case MainMenuPages.Garage or MainMenuPages.Home or MainMenuPages.Teams or MainMenuPages.Tournaments:
                OnPageClicked?.Invoke(page);
                break;
            default:
                throw new ArgumentOutOfRangeException(nameof(page));
        }
    }

    /// <summary>Shows a page as the active one; does nothing while the menu's scene is not loaded.</summary>
    public void ActivatePage(MainMenuPages page) => behavior.OrNone()?.ShowPage(page);

    private void Refuse(string reason) => messages.GameMessages.QueueAlert(reason, "Coming Soon");
}
