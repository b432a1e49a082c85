/*
 * Builds the page's objects and wires them together. Add lays out the title, a body of fixed width
 * and the scrolling list inside it, then attaches a ShopPageView that holds the navigation, the
 * card layout, the card templates and the notice for an empty shop. AddNavigation puts the first
 * tab's place in the body's top left corner and connects both the list's scrolling and the tab's
 * clicks to one ShopNavigation.
 */
using Engine.Text;
using Engine.UI.Controls;
using Engine.UI.Layout;
using PDLX.Kit;
using PDLX.Kit.Controls;
using PDLX.Kit.Motion;
using PDLX.Kit.Sounds;
using PDLX.Screens;

namespace PDLX.Menu.Shop.Page;

/// <summary>The shop's page: the strip of sections, and the list that its cards are copied into.</summary>
internal static class ShopTemplate
{
    public const string Address = "Shop";

    private const float ListWidth = 1018f;

    public static SceneObject Build() => ScreenEntry.Alone(Add);

    public static void Add(SceneObject page)
    {
        page.At(Edge.TopLeft, .025f, .033f, .469f, .061f).SlideIn().AddTitle("Shop");

        var body = AddBody(page);
        // The left margin is what the list leaves of the window's width: X - (X - 1018 - 32) - 32
        // makes it exactly 1018 wide.
        var list = body.Fill(left: Placement.Window.X - ListWidth - 32f, right: 32f).AddScrollView();
        var cards = list.Content!.SceneObject;
        // The scroll view's own group and fitter are switched off because ShopLayoutifier, added
        // below to the same object, arranges the cards; together they would compete over the
        // layout.
        cards.GetComponent<VerticalGroup>()!.IsEnabled = false;
        cards.GetComponent<SizeFitter>()!.IsEnabled = false;

        page.AddComponent(
            new ShopPageView
            {
                Navigation = AddNavigation(body, list),
                Layout = cards.AddComponent(
                    new ShopLayoutifier
                    {
                        Columns = ShopCardTemplates.Columns,
                        Spacing = new Vector2(ShopCardTemplates.Gap),
                        Padding = new Padding(0, 0, 0, 24),
                        FullRowWidthTolerance = 0.75f,
                    }
                ),
                Templates = ShopCardTemplates.Add(page),
                EmptyNotice = body.Fill()
                    .AddText("Nothing is for sale right now.", Lettering.Section, Palette.Steel, HorizontalAlignment.Center)
                    .SceneObject,
            }
        );
    }

    /// <summary>Between the HUD and the bottom bar. It keeps its width and stays centred in a wider window.</summary>
    private static SceneObject AddBody(SceneObject page)
    {
        var body = page.Fill(bottom: 80f, top: 78f);
        // With both horizontal anchors in the middle, SizeDelta.X is the width itself. The
        // vertical anchors still stretch, so SizeDelta.Y keeps the margins that Fill has set.
        body.Rect.AnchorMin = new Vector2(0.5f, 0f);
        body.Rect.AnchorMax = new Vector2(0.5f, 1f);
        body.Rect.SizeDelta = body.Rect.SizeDelta with { X = Placement.Window.X };
        return body.FollowIn(0);
    }

    private static ShopNavigation AddNavigation(SceneObject body, ScrollView list)
    {
        // Added before the tab and at the same place, so that it lies behind the tab. It takes no
        // clicks.
        var indicator = FirstTabPlace().AddSurface(Surfaces.ChosenTab, leans: true);
        indicator.IsHitTarget = false;
        var navigation = body.AddComponent(
            new ShopNavigation
            {
                Scroller = list.SceneObject.AddComponent(new ShopScroller { View = list }),
                Indicator = indicator.Rect,
                TabTemplate = AddTab(FirstTabPlace()),
            }
        );
        navigation.TabTemplate.GetComponent<Button>()!.Clicked.Bind(navigation.ButtonClick, navigation.TabTemplate);
        list.Changed.Bind(navigation.OnScrolled);
        return navigation;

        SceneObject FirstTabPlace() => body.Inside(Edge.TopLeft, 156f, 52f, 37f, 18f);
    }

    private static ShopSectionTab AddTab(SceneObject place)
    {
        // A long section title shrinks from 19 to as little as 11 instead of wrapping.
        var style = Lettering.Display(19f) with { Wraps = false, AutoSize = (11f, 19f) };
        var tab = new ShopSectionTab
        {
            Surface = place.AddSurface(Surfaces.Tab, leans: true),
            Title = place.Fill(left: 10f, right: 10f).AddText("", style, Palette.Steel, HorizontalAlignment.Center),
        };
        place.Name = "Section tab";
        place.IsActive = false;
        place.AddComponent<ButtonClickSound>();
        place.AddComponent(new Button { TargetGraphic = tab.Surface, Look = ShopCardTemplates.Look });
        return place.AddComponent(tab);
    }
}
