/*
 * Holds the drawer's state and derives the whole look of the HUD from it. Buttons, tabs and the
 * Back key all end in Show, which sets State, switches pages, tabs, button styles and the click
 * blocker, and then opens or closes the HudDrawer and takes or gives up the focus. Apart from that
 * path, DisplayMoney and DisplayChooseARace switch the race balances, and an advertising event can
 * ask for support.
 */
using Engine.Injection;
using Engine.UI;
using Lattix.Ads;
using Lattix.DependencyInjection;
using PDLX.Kit.Controls;
using PDLX.Menu.Hud.Support;
using PDLX.Menu.News.Inbox;
using PDLX.Menu.Shop;

namespace PDLX.Menu.Hud;

/// <summary>Decides what the HUD shows: which balances, and which page of its drawer. It answers Back while the drawer is open.</summary>
public sealed class HudController : Component, IInjectOnLoad, IFocusable
{
    public enum HudState
    {
        Closed = 0,

        /// <summary>The settings drawer shows only its tabs.</summary>
        Open = 1,
        Settings = 2,
        Community = 3,
        Support = 4,
        Inbox = 5,
    }

    public required HudDrawer Drawer { get; init; }

    /// <summary>Covers the menu behind the open drawer.</summary>
    public required SceneObject ClickBlocker { get; init; }

    /// <summary>Tickets and dice, which matter only while a race is chosen.</summary>
    public required CanvasGroup RaceBalances { get; init; }

    public required GameButton SettingsButton { get; init; }

    public required GameButton InboxButton { get; init; }

    public required SceneObject TabRow { get; init; }

    public required Tab SettingsTab { get; init; }

    public required Tab CommunityTab { get; init; }

    public required Tab SupportTab { get; init; }

    public required SceneObject SettingsPage { get; init; }

    public required SceneObject CommunityPage { get; init; }

    public required SceneObject SupportPage { get; init; }

    public required SceneObject InboxPage { get; init; }

    public required HUDInbox Inbox { get; init; }

    public HudState State { get; private set; }

    public int FocusPriority => FocusPriorities.HUD;

    [InjectedProperty]
    private FocusManager FocusManager { get; set; } = null!;

    [InjectedProperty]
    private ShopPageModel Shop { get; set; } = null!;

    [InjectedProperty]
    private AdvertisingEvents AdvertisingEvents { get; set; } = null!;

    /// <summary>
    /// True for Open, Settings, Community and Support: the inbox uses the same drawer, but without
    /// the tabs.
    /// </summary>
    private bool ShowsSettingsDrawer => State is not (HudState.Closed or HudState.Inbox);

    /// <summary>
    /// From the inbox this switches to the tabs instead of closing, since the inbox does not count
    /// as the settings drawer.
    /// </summary>
    public void OpenSettingsButtonClicked() => Show(ShowsSettingsDrawer ? HudState.Closed : HudState.Open);

    public void OpenInboxButtonClicked()
    {
        if (State == HudState.Inbox)
            CloseButtonClicked();
        else
            OpenInboxPage();
    }

    public void OpenSettingsPage() => Show(HudState.Settings);

    public void OpenCommunityPage() => Show(HudState.Community);

    public void OpenSupportPage() => Show(HudState.Support);

    public void CloseButtonClicked() => Show(HudState.Closed);

    /// <summary>
    /// Closes an open drawer first, so that it does not cover the shop. The task is not awaited;
    /// the click returns at once.
    /// </summary>
    public void OpenShopToSection(string headerId)
    {
        if (State != HudState.Closed)
            CloseButtonClicked();
        AsyncUtil.FireAndForget(Shop.OpenStoreToSection(headerId));
    }

    /// <summary>
    /// Works on the object's active flag, while Show works on the alpha. The two stay independent,
    /// so closing the drawer does not bring the balances back on a page that has switched them off.
    /// </summary>
    public void DisplayMoney() => RaceBalances.SceneObject.IsActive = false;

    public void DisplayChooseARace() => RaceBalances.SceneObject.IsActive = true;

    public IFocusable.BackPressedResult BackPressed()
    {
        if (State == HudState.Closed)
            return IFocusable.BackPressedResult.Skipped;

        CloseButtonClicked();
        return IFocusable.BackPressedResult.Handled;
    }

    /// <summary>News can ask for help while the support page is closed.</summary>
    protected override void OnEnabled() => AdvertisingEvents.SupportAction += OnSupportAction;

    /// <summary>
    /// An open drawer means that this component holds the focus, which must not outlive it. After a
    /// normal close State is already Closed, and nothing is popped twice.
    /// </summary>
    protected override void OnDisabled()
    {
        AdvertisingEvents.SupportAction -= OnSupportAction;
        if (State != HudState.Closed)
            FocusManager.PopFocus(this);
    }

    private void OnSupportAction(object? sender, AdvertisingActionEventArgs action)
    {
        // The component must sit on the page object itself; the null check is waived.
        SupportPage.GetComponent<HudSettingsSupport>()!.HelpButtonClicked();
        action.Handled = true;
    }

    private void OpenInboxPage()
    {
        // Refreshed before the page becomes visible, so it does not open with the old list.
        Inbox.Refresh();
        Show(HudState.Inbox);
    }

    private void Show(HudState state)
    {
        // Must come first: ShowsSettingsDrawer, used below, reads State and not the parameter.
        State = state;
        ShowPage(SettingsTab, SettingsPage, state == HudState.Settings);
        ShowPage(CommunityTab, CommunityPage, state == HudState.Community);
        ShowPage(SupportTab, SupportPage, state == HudState.Support);
        TabRow.IsActive = ShowsSettingsDrawer;
        InboxPage.IsActive = state == HudState.Inbox;
        SettingsButton.Style = ShowsSettingsDrawer ? ButtonStyle.Spend : ButtonStyle.Default;
        InboxButton.Style = state == HudState.Inbox ? ButtonStyle.Spend : ButtonStyle.Default;
        ClickBlocker.IsActive = state != HudState.Closed;

        // They would stand half on the open drawer.
        RaceBalances.Alpha = state == HudState.Closed ? 1f : 0f;
        // Drawer.Close only lowers a flag; the drawer then shrinks over the next frames and
        // switches itself off. The focus is given up at once.
        if (state == HudState.Closed)
        {
            Drawer.Close();
            FocusManager.PopFocus(this);
        }
        else
        {
            Drawer.Open();
            FocusManager.PushFocus(this);
        }
    }

    private static void ShowPage(Tab tab, SceneObject page, bool isShown)
    {
        // Silent, because the toggle's Changed event leads back to the Open methods and so into
        // Show again.
        tab.Toggle.SetSilently(isShown);
        page.IsActive = isShown;
    }
}
