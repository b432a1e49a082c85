/*
 * Builds the menu's canvas in code and returns its MenuWorld. What is created later lies in front,
 * so the order of the calls in AddTo is the order of the layers. AddPage makes a page and ties it
 * to a transition event, which plays the animation state named after the page. The pages have to
 * exist before the HUD is added, because the ChooseRaceDialog that receives the HUD is searched
 * among the menu's children, inactive ones included.
 */
using Engine.UI;
using Engine.UI.Animation;
using Engine.UI.Graphics;
using PDLX.FlyingCoins;
using PDLX.Kit;
using PDLX.Kit.Controls;
using PDLX.Kit.Motion;
using PDLX.Menu.ChooseRace;
using PDLX.Menu.Dialogs;
using PDLX.Menu.Garage;
using PDLX.Menu.Garage.Stage;
using PDLX.Menu.Home;
using PDLX.Menu.Hud;
using PDLX.Menu.Navigation;
using PDLX.Menu.Shop.Page;
using PDLX.Menu.Teams;

namespace PDLX.Menu;

/// <summary>
/// Everything that the main menu shows in front of its 3D world, from back to front. The bottom bar lies behind the pages, so a page
/// leaves the lowest tenth of the window free unless it means to cover the bar.
/// </summary>
public static class MainMenuTemplate
{
    /// <summary>The last light behind the strip, shown until the 3D world is there.</summary>
    private static readonly Gradient Dusk = new(
        new GradientStop(0f, Palette.Night),
        new GradientStop(0.3f, Color.FromHex(0x3A1408)),
        new GradientStop(0.42f, Color.FromHex(0x2A1007)),
        new GradientStop(1f, Palette.Night)
    );

    public static MenuWorld AddTo(Scene scene, GarageStage stage)
    {
        var menu = scene.CreateUi("Menu");
        menu.AddComponent<Canvas>();
        AddShade(menu, PageMotion.Scrim, 0f);
        AddShade(menu, PageMotion.Curtain, 0f);
        // Opaque from the start, unlike the two shades before it. White replaces the Night tint
        // from AddShade so that the gradient keeps its own colours.
        var worldCover = AddShade(menu, "World cover", 1f);
        (worldCover.Color, worldCover.Gradient) = (Color.White, Dusk);
        var world = menu.AddComponent(new MenuWorld { Animator = AddAnimator(menu, PageMotion.Background) });
        // Has to agree with AddPage, which leaves Home as the one active page.
        world.Animator.SetInt(MenuWorld.Page, (int)MainMenuPages.Home);
        var transitions = menu.AddComponent<StateTransitionAnimations>();
        // A second Animator on the same object, so pass the reference on rather than look it up by
        // type.
        var pages = AddAnimator(menu, PageMotion.Pages);
        BottomBarTemplate.Add(menu.At(Edge.Bottom, 0f, .9f, 1f, .1f), world);

        // One page a line.
        ShopTemplate.Add(AddPage(MainMenuPages.Store, transitions.BeginTransitionToStorePage));
        GarageTemplate.Add(AddPage(MainMenuPages.Garage, transitions.BeginTransitionToGaragePage), stage).PlayFor(transitions);
        HomePageTemplate.Add(AddPage(MainMenuPages.Home, transitions.BeginTransitionToHomePage), worldCover, stage.Displayer);
        TeamsTemplate.Add(AddPage(MainMenuPages.Teams, transitions.BeginTransitionToTeamsPage));
        AddPlaceholder(AddPage(MainMenuPages.Tournaments, transitions.BeginTransitionToTournamentsPage), "Tournaments");

        // Above all pages, one a line.
        menu.GetComponentInChildren<ChooseRaceDialog>(includeInactive: true)!.HudController = MenuHudTemplate.Add(menu.Fill());
        menu.Inside(Edge.Center, 0f, 0f).AddComponent<FlyingCoinSourceComponent>();

        DialogLayer.AddTo(scene);
        return world;

        SceneObject AddPage(MainMenuPages page, UiEvent transition)
        {
            var place = menu.Fill();
            place.Name = $"{page}";
            place.IsActive = page == MainMenuPages.Home;
            place.AddComponent<CanvasGroup>();
            // The name is read when the event fires and has to match a state in PageMotion.Pages,
            // so renaming a page or its enum member needs the same change there.
            transition.Add(() => pages.Play(place.Name));
            return place;
        }
    }

    /// <summary>
    /// Unscaled time keeps the menu moving when the game clock is slowed or stopped.
    /// </summary>
    private static Animator AddAnimator(SceneObject menu, AnimationController controller) =>
        menu.AddComponent(new Animator { Controller = controller, UsesUnscaledTime = true });

    private static Image AddShade(SceneObject menu, string name, float alpha)
    {
        var shade = menu.Fill();
        shade.Name = name;
        // It fills the window, so as a hit target it could catch clicks meant for what lies behind
        // it.
        return shade.AddComponent(new Image { Color = Palette.Night.WithAlpha(alpha), IsHitTarget = false });
    }

    private static void AddPlaceholder(SceneObject page, string title)
    {
        page.At(Edge.TopLeft, .025f, .033f, .469f, .061f).SlideIn().AddTitle(title);
        page.At(Edge.Center, .2f, .38f, .6f, .14f)
            .FollowIn(0)
            .AddText("Coming Soon", Lettering.Name, Palette.Steel, Engine.Text.HorizontalAlignment.Center);
    }
}
