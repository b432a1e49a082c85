using Engine.Drawing;
using Engine.Text;
using Engine.UI;
using Engine.UI.Controls;
using Engine.UI.Graphics;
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

    private const float ListWidth = 1016f;

    /// <summary>Room below the last section, so that its tab can bring it to the top.</summary>
    private const int BottomRoom = 270;

    public static SceneObject Build() => ScreenEntry.Alone(Add);

    public static void Add(SceneObject page)
    {
        page.At(Edge.TopLeft, .025f, .033f, .469f, .061f).SlideIn().AddTitle("Shop");
        var place = page.Fill(bottom: 76f, top: 84f);
        place.Rect.AnchorMin = new Vector2(0.5f, 0f);
        place.Rect.AnchorMax = new Vector2(0.5f, 1f);
        place.Rect.SizeDelta = place.Rect.SizeDelta with { X = ListWidth };
        place.Rect.AnchoredPosition = place.Rect.AnchoredPosition with { X = 98f };
        var list = place.AddScrollView();
        var cards = list.Content!.SceneObject;
        cards.GetComponent<VerticalGroup>()!.IsEnabled = false;
        cards.GetComponent<SizeFitter>()!.IsEnabled = false;

        var navigation = page.AddComponent(
            new ShopNavigation
            {
                Scroller = place.AddComponent(new ShopScroller { View = list }),
                TabTemplate = AddTab(page.At(Edge.TopLeft, .029f, .133f, .122f, .75f).StackDown(10f).Cell(height: 52f)),
            }
        );
        navigation.TabTemplate.GetComponent<Button>()!.Clicked.Bind(navigation.ButtonClick, navigation.TabTemplate);
        list.Changed.Bind(navigation.OnScrolled);
        page.AddComponent(
            new ShopPageView
            {
                Navigation = navigation,
                Layout = cards.AddComponent(
                    new ShopLayoutifier
                    {
                        Columns = 4,
                        Spacing = new Vector2(ShopCardTemplates.Gap),
                        Padding = new Padding(0, 0, 0, BottomRoom),
                    }
                ),
                Templates = ShopCardTemplates.Add(page),
            }
        );
    }

    private static ShopSectionTab AddTab(SceneObject place)
    {
        var resting = AddFace(place, Surfaces.Tab, Palette.Steel);
        var chosen = AddFace(place.Fill(), Surfaces.ChosenTab, Palette.Ink).SceneObject.AddComponent<CanvasGroup>();
        place.Name = "Section tab";
        place.IsActive = false;
        place.AddComponent<ButtonClickSound>();
        place.AddComponent(new Button { TargetGraphic = resting, Look = ShopCardTemplates.Look });
        return place.AddComponent(new ShopSectionTab { ChosenFace = chosen });

        static Image AddFace(SceneObject face, Sprite surface, Color color)
        {
            face.Fill().AddText("", Lettering.Display(19f), color, HorizontalAlignment.Center);
            return face.AddSurface(surface, leans: true);
        }
    }
}
