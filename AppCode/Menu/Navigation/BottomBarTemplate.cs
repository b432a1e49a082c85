/*
 * Builds the bottom bar: its surface, the component that holds the highlight, the behavior that
 * forwards clicks, and one tab per page. A click first puts the highlight back on the active page
 * and then asks for the new one, so the highlight moves only when the page is shown. Shop and
 * garage also carry badges, and the garage tab is a target for flying coins.
 */
using Engine.UI.Graphics;
using Lattix.Badges;
using PDLX.FlyingCoins;
using PDLX.GameData;
using PDLX.Kit;
using PDLX.Kit.Controls;
using PDLX.Kit.Sounds;
using PDLX.Menu.Widgets;

namespace PDLX.Menu.Navigation;

internal static class BottomBarTemplate
{
    /// <summary>Between the tabs and the edge of the screen.</summary>
    private const float GapBelow = 8f;

    public static void Add(SceneObject place, MenuWorld world)
    {
        place.Name = "Bottom bar";
        place.AddSurface(Surfaces.Strip, leans: false);
        place.TakeTurns();
        // The bar starts without tabs because the tabs' handlers need it; AddTab appends each
        // toggle.
        var bar = place.AddComponent(new BottomBar { Tabs = [] });
        var navigation = place.AddComponent(new MainMenuNavigationBehavior { BottomBar = bar, BackgroundAnimator = world.Animator });
        // The calls must keep the order of the enum. BottomBar finds a toggle by the page's
        // number, so Home, with value 2, has to be the third one added.
        var shop = AddTab("Shop", "shop", MainMenuPages.Store, navigation.StorePageClicked);
        var garage = AddTab("Garage", "garage", MainMenuPages.Garage, navigation.GaragePageClicked);
        AddTab("Home", "home", MainMenuPages.Home, navigation.HomePageClicked);
        AddTab("Teams", "team", MainMenuPages.Teams, navigation.TeamsPageClicked);
        AddTab("Tournaments", "tournament", MainMenuPages.Tournaments, navigation.TournamentsPageClicked);

        // The controller chooses between the click and the error tone for the shop.
        shop.GetComponent<ButtonClickSound>()!.Destroy();
        AddBadge(shop, static at => at.ClaimableFreeItem);
        AddBadge(garage, static at => at.GarageNews);
        garage.AddComponent<VehiclePartFlyingCoinTarget>();
        garage.AddComponent(new InventoryFlyingCoinTarget { Category = InventoryFlyingCoinTarget.InventoryFlyingCoinCategory.CrewMember });

        SceneObject AddTab(string title, string icon, MainMenuPages page, Action clicked)
        {
            // Places are fractions of the parent: the shop starts at .027 and Home at .027 + 2 *
            // .12 = .267. A width of .117 leaves .003 between neighbours.
            var tab = place
                .At(Edge.BottomLeft, .027f + ((int)page * .12f), .911f, .117f, .078f)
                .AddNavigationTab(title, icon, page == MainMenuPages.Home);
            bar.Tabs = [.. bar.Tabs, tab.Toggle];

            // A pointer that is thrown against the lower edge of the screen still hits the tab.
            tab.SceneObject.Fill(0f, -GapBelow, 0f, 0f).AddComponent(new Image { Color = Color.Clear });
            tab.Toggle.Changed.Add(isOn =>
            {
                // The toggle also reports being switched off, which is no request for a page.
                if (!isOn)
                    return;
                // Takes back the highlight that the click has just set; ShowPage sets it again if
                // the page opens.
                bar.RestoreHighlight();
                clicked();
            });
            // A press on the tab that is already on asks for its page again, and the highlight
            // needs no restoring.
            tab.Toggle.PressedAgain.Add(clicked);
            return tab.SceneObject;
        }
    }

    /// <summary>Beside the icon, because the chosen tab covers its neighbours' corners.</summary>
    private static void AddBadge(SceneObject tab, Func<BadgeLocations, BadgeLocationBase?> locate) =>
        tab.Inside(Edge.Center, 34f, 20f, 18f, 11f).AddBadge(locate);
}
