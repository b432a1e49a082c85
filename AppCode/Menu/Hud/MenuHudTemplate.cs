/*
 * Builds the HUD over the whole window: click blocker, drawer, balances and buttons, in that
 * order, so that later ones lie over earlier ones. Add then hands all the pieces to one
 * HudController and binds the clicks to it. The drawer's contents form a column with the tab row
 * on top and the pages below; everything that depends on the drawer's state starts inactive, in
 * line with the controller's initial Closed state. The column's fitted height is what HudDrawer
 * slides towards.
 */
using Engine.UI;
using Engine.UI.Controls;
using Engine.UI.Graphics;
using Engine.UI.Layout;
using Lattix.Saving;
using PDLX.Kit;
using PDLX.Kit.Controls;
using PDLX.Menu.Balances;
using PDLX.Menu.Hud.Community;
using PDLX.Menu.Hud.Options;
using PDLX.Menu.Hud.Support;
using PDLX.Menu.News.Inbox;
using PDLX.Menu.Shop;
using PDLX.Menu.Widgets;
using PDLX.Screens;

namespace PDLX.Menu.Hud;

/// <summary>The balances and buttons in the upper right corner of every page, and the drawer behind them.</summary>
internal static class MenuHudTemplate
{
    public const string Address = "Menu/Hud";

    /// <summary>The width of a page of the drawer.</summary>
    public const float PageWidth = 488f;

    private const float TabHeight = 46f;
    private const float TabGap = 8f;

    private const float BalanceHeight = 36f;
    private const float BalanceGap = 12f;

    /// <summary>Leaves the top of the drawer to the HUD's own controls.</summary>
    private static readonly Padding DrawerPadding = new(28, 28, 78, 22);

    public static SceneObject Build() => ScreenEntry.Alone(static page => Add(page));

    public static void Sample(ScreenStage stage) => stage.Open<HudController>().OpenSettingsPage();

    /// <param name="place">The whole window.</param>
    public static HudController Add(SceneObject place)
    {
        place.Name = "HUD";
        // Made before the drawer and the balances, so that it dims the page but leaves them clear
        // and clickable.
        var blocker = AddClickBlocker(place.Fill());
        var drawer = AddDrawer(place.At(Edge.TopRight, .55f, 0f, .425f, 0f));
        var balances = place.At(Edge.TopRight, .4f, .028f, .488f, .05f).StackAcross(BalanceGap, Alignment.MiddleRight);
        var raceBalances = AddRaceBalances(balances.Cell(height: BalanceHeight));
        var cash = AddMoney(balances, CurrencyType.Cash, 150f);
        var gold = AddMoney(balances, CurrencyType.Gold, 124f);

        var column = drawer.Contents.SceneObject;
        // The first cell of the column, so the tabs stand above whichever page is active.
        var tabs = column.Cell(height: TabHeight).StackAcross(TabGap, Alignment.MiddleCenter).TakeTurns();
        // Made ahead of the initializer, because both InboxPage and the inbox template need it.
        var inboxPage = AddPage(column, "Inbox page");
        var hud = place.AddComponent(
            new HudController
            {
                Drawer = drawer,
                ClickBlocker = blocker.SceneObject,
                RaceBalances = raceBalances,
                InboxButton = place.At(Edge.TopRight, .9f, .025f, .031f, .056f).AddIconButton("inbox"),
                SettingsButton = place.At(Edge.TopRight, .941f, .025f, .031f, .056f).AddIconButton("gear"),
                TabRow = tabs,
                SettingsTab = tabs.Cell(0f, TabHeight).AddTab("Settings"),
                CommunityTab = tabs.Cell(0f, TabHeight).AddTab("Community"),
                SupportTab = tabs.Cell(0f, TabHeight).AddTab("Support"),
                SettingsPage = SettingsPageTemplate.Add(AddPage(column, "Settings page")),
                CommunityPage = CommunityPageTemplate.Add(AddPage(column, "Community page")),
                SupportPage = SupportPageTemplate.Add(AddPage(column, "Support page"), place),
                InboxPage = inboxPage,
                Inbox = InboxTemplate.Add(place, inboxPage),
            }
        );
        // All bindings wait until here, since they point at the finished controller.
        blocker.Clicked.Bind(hud.CloseButtonClicked);
        // More exists because AddMoney asks for it with hasMore; the ticket and dice balances are
        // built without it.
        cash.More!.Clicked.Bind(hud.OpenShopToSection, ShopPageModel.CashHeader);
        gold.More!.Clicked.Bind(hud.OpenShopToSection, ShopPageModel.GoldHeader);
        hud.InboxButton.SceneObject.AddBadge(static at => at.UnreadInboxMessages);
        hud.InboxButton.Clicked.Bind(hud.OpenInboxButtonClicked);
        hud.SettingsButton.Clicked.Bind(hud.OpenSettingsButtonClicked);
        // Changed is also raised with false, when a tab loses its turn to another. OpenIf drops
        // that case; otherwise the tab being left would open its own page again.
        hud.SettingsTab.Toggle.Changed.Bind(isOn => OpenIf(isOn, hud.OpenSettingsPage));
        hud.CommunityTab.Toggle.Changed.Bind(isOn => OpenIf(isOn, hud.OpenCommunityPage));
        hud.SupportTab.Toggle.Changed.Bind(isOn => OpenIf(isOn, hud.OpenSupportPage));
        return hud;
    }

    private static void OpenIf(bool isChosen, Action open)
    {
        if (isChosen)
            open();
    }

    /// <summary>
    /// One CanvasGroup over both balances lets the controller fade them with a single alpha. They
    /// start inactive, until DisplayChooseARace switches them on. With the gap the pair takes 101 +
    /// 12 + 101 = 214 units.
    /// </summary>
    private static CanvasGroup AddRaceBalances(SceneObject place)
    {
        place.StackAcross(BalanceGap);
        place.Cell(101f, BalanceHeight).AddBalance(CurrencyType.Tickets);
        place.Cell(101f, BalanceHeight).AddBalance(CurrencyType.Dice);
        place.Name = "Race balances";
        place.IsActive = false;
        return place.AddComponent<CanvasGroup>();
    }

    private static Counter AddMoney(SceneObject row, CurrencyType type, float leastWidth)
    {
        var place = row.Cell(height: BalanceHeight);
        // The cell must already carry a LayoutElement. A minimum width keeps short amounts from
        // narrowing the balance, and a flexible width of 0 keeps it from taking spare room in the
        // row.
        var size = place.GetComponent<LayoutElement>()!;
        (size.MinWidth, size.FlexibleWidth) = (leastWidth, 0f);
        return place.AddBalance(type, hasMore: true);
    }

    private static Button AddClickBlocker(SceneObject place)
    {
        place.Name = "Click blocker";
        place.IsActive = false;
        place.AddComponent(new Image { Color = Palette.Night.WithAlpha(0.6f) });
        // Not a tab stop, so that keyboard or gamepad navigation does not land on an invisible
        // full-window button.
        return place.AddComponent(new Button { IsTabStop = false });
    }

    private static HudDrawer AddDrawer(SceneObject place)
    {
        place.Name = "Drawer";
        place.IsActive = false;
        // With the pivot on the top edge, a change of height moves only the lower edge, so the
        // panel grows downwards from its initial height of 0.
        place.Rect.Pivot = new Vector2(0.5f, 1f);
        place.AddSurface(Surfaces.Drawer, leans: false);
        // Ends 4 units above the panel's lower edge, so the clipped contents never cover that
        // edge.
        var window = place.Fill(bottom: 4f);
        window.AddComponent<Mask>();
        var contents = SceneObject.CreateUi("Contents", window);
        // Anchored to the full width of the window's top edge. The height does not follow the
        // window, which is still small while the drawer opens.
        contents.Rect.AnchorMin = Vector2.UnitY;
        contents.Rect.AnchorMax = Vector2.One;
        contents.Rect.Pivot = new Vector2(0.5f, 1f);
        contents.Rect.SizeDelta = Vector2.Zero;
        contents.AddComponent(
            new VerticalGroup
            {
                Spacing = 22f,
                Padding = DrawerPadding,
                ExpandsWidth = true,
            }
        );
        // Gives the contents their full height even while the panel is closed. HudDrawer reads
        // this height as its target, so a page with more rows makes a taller drawer.
        contents.AddComponent(new SizeFitter { VerticalFit = FitMode.PreferredSize });
        return place.AddComponent(new HudDrawer { Contents = contents.Rect });
    }

    private static SceneObject AddPage(SceneObject column, string name)
    {
        // Inactive pages take no room in the column, so only the shown one counts towards the
        // drawer's height.
        var page = column.Cell(PageWidth).StackDown(0f);
        page.Name = name;
        page.IsActive = false;
        return page;
    }
}
