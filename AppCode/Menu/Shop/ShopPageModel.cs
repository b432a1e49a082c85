using Lattix.Purchases;
using Lattix.Util.Time;
using PDLX.GameData;
using PDLX.Gameplay.Sounds;
using PDLX.Ladder;
using PDLX.Menu.Navigation;
using PDLX.StateMachine.MainMenu;

namespace PDLX.Menu.Shop;

/// <summary>The shop of one save game. It rolls its items once a local day and keeps them in the save until midnight.</summary>
public sealed class ShopPageModel(
    AppConfiguration configuration,
    SaveData.GameData gameData,
    ShopStock stock,
    ShopCheckout checkout,
    FreeCrateWatcher freeCrate,
    ITimeSource time,
    ScheduledAction.Builder scheduler,
    MainMenuNavigationController navigation,
    Lazy<MainMenuStateMachine> menu,
    LicenseManager license,
    IIAPService platformStore,
    GeneralAudioManager audio
)
{
    /// <summary>The variable with which a store item's formulas read how often it was bought since the roll.</summary>
    public const string PurchasesToday = "PurchasesToday";

    public const string CashHeader = "CashHeader";
    public const string GoldHeader = "GoldHeader";

    /// <summary>Null when they have to be restored from the save.</summary>
    private List<ShopItem>? items;
    private ScheduledAction? midnightRefresh;
    private int sectionIndex;

    /// <summary>Raised when the items have changed.</summary>
    public event Action? RefreshShop;

    /// <summary>Raised with the ID of the header that the page should show.</summary>
    public event Action<string>? ScrollToSection;

    public ShopConfiguration Config => configuration.Shop;

    public bool ShopUnlocked => license.IsLicenseComplete;

    /// <summary>The next local midnight, in UTC.</summary>
    public DateTime NextRefreshTime => TimeUtil.WallClockToUtc(TodayLocal.AddDays(1));

    private DateTime TodayLocal => TimeUtil.ToWallClock(time.Now).Date;

    private bool IsRolledToday =>
        gameData.Shop.LastRefreshLocalDate is { Ticks: > 0 } date && TimeUtil.ToWallClock(date).Date == TodayLocal;

    public void BecomeCurrentGame()
    {
        GetShopItems();
        navigation.OnPageClicked += OnPageClicked;
        license.LicenseEventCompleted += freeCrate.Refresh;
        freeCrate.BecameAvailable += RefreshDisplay;
        checkout.Delivered += OnDelivered;
        platformStore.ProductListReceived += OnPricesReceived;
        ScheduleMidnightRefresh();
        freeCrate.Refresh();
    }

    public void ResignCurrentGame()
    {
        navigation.OnPageClicked -= OnPageClicked;
        license.LicenseEventCompleted -= freeCrate.Refresh;
        freeCrate.BecameAvailable -= RefreshDisplay;
        checkout.Delivered -= OnDelivered;
        platformStore.ProductListReceived -= OnPricesReceived;
        midnightRefresh?.Cancel();
        freeCrate.Stop();
    }

    /// <summary>Headers and offers in the order of the page.</summary>
    public IReadOnlyList<ShopItem> GetShopItems() => items ??= IsRolledToday ? stock.Restore() : Roll();

    /// <summary>Opens the page at a section, also from a view that has to be closed first.</summary>
    public async Task OpenStoreToSection(string sectionHeaderId)
    {
        if (ShopUnlocked && menu.Value.CurrentState is MainMenuBasePageState page && !await page.EnsureCanChangePageAsync())
            return;

        // The page request counts as a click on the shop's tab, which moves on by one section.
        if (ShopUnlocked && GetHeaderIds().IndexOf(sectionHeaderId) is var position and >= 0)
            sectionIndex = position - 1;
        navigation.RequestPage(MainMenuPages.Store);
    }

    /// <param name="source">Where the coins of the purchase start.</param>
    public void PurchaseItem(ShopItem? shopItem, SceneObject? source) => checkout.Purchase(shopItem, source);

    /// <summary>Offers to deliver purchases that were paid for and never received; once for each save game.</summary>
    public void CheckForLostPurchases() => checkout.RestoreLostPurchases();

    /// <summary>Evaluates the availability of today's items again.</summary>
    public void RefreshDisplay()
    {
        items = null;
        RefreshShop?.Invoke();
    }

    public void ForceRefreshShop()
    {
        items = Roll();
        ScheduleMidnightRefresh();
        RefreshShop?.Invoke();
    }

    public void PlayErrorSound() => audio.PlayErrorTone();

    public void PlayPurchaseSound() => audio.PlaySpendButtonClick();

    private List<ShopItem> Roll()
    {
        var rolled = stock.Roll(TimeUtil.WallClockToUtc(TodayLocal));
        freeCrate.Refresh();
        return rolled;
    }

    private List<string> GetHeaderIds() => [.. GetShopItems().Select(static item => item.Header?.ID).OfType<string>()];

    private void ScheduleMidnightRefresh()
    {
        midnightRefresh?.Cancel();
        midnightRefresh = scheduler.Build(OnMidnight, NextRefreshTime);
    }

    /// <summary>Rolls only if the save has no items of this day yet: the day can also change because server time has arrived.</summary>
    private void OnMidnight()
    {
        ScheduleMidnightRefresh();
        RefreshDisplay();
        GetShopItems();
    }

    private void OnPageClicked(MainMenuPages page)
    {
        if (page != MainMenuPages.Store || GetHeaderIds() is not { Count: > 0 } headers)
            return;

        sectionIndex = (sectionIndex + 1) % headers.Count;
        ScrollToSection?.Invoke(headers[sectionIndex]);
    }

    private void OnPricesReceived(object? sender, IAPServiceProductListReceivedEventArgs products) => RefreshShop?.Invoke();

    private void OnDelivered()
    {
        freeCrate.Refresh();
        RefreshDisplay();
    }
}
