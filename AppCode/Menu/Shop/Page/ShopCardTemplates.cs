using Engine.Drawing;
using Engine.UI;
using Engine.UI.Controls;
using Engine.UI.Graphics;
using Engine.UI.Layout;
using PDLX.Kit;
using PDLX.Kit.Controls;
using PDLX.Kit.Painting;
using PDLX.Menu.Garage.Parts;

namespace PDLX.Menu.Shop.Page;

/// <summary>One template for each display type of the shop. Cards are one, two or four columns wide.</summary>
internal static class ShopCardTemplates
{
    public const int Columns = 4;
    public const float Gap = 12f;

    private const float Width = 236f;
    private const float Height = 212f;
    private const float PriceHeight = 42f;

    /// <summary>How far the corners of a leaning card reach beyond its place.</summary>
    private const float Overhang = Lettering.Lean * Height / 2f;

    private static readonly Sprite BundleSurface = Banner("bundle", 0x7A1E08, 0xF98A1C, Palette.Amber.WithAlpha(0.16f));
    private static readonly Sprite FreeCrateSurface = Banner("free crate", 0x17583A, 0x14201B, glow: null);

    public static ControlLook Look { get; } = new() { Hover = new StateLook { Tint = new Color(1.15f, 1.15f, 1.15f) } };

    /// <summary>Adds the templates to a hidden child, and returns that.</summary>
    public static SceneObject Add(SceneObject page)
    {
        var shelf = page.Fill();
        shelf.Name = "Templates";
        shelf.IsActive = false;

        AddHeader(AddPlace(ShopDisplayKeys.SectionHeader, WidthOf(Columns) + (2f * Overhang), 44f));
        AddSingle(AddPlace(ShopDisplayKeys.SingleItem));
        AddTriple(AddPlace(ShopDisplayKeys.TripleItem));
        AddBundle(AddPlace(ShopDisplayKeys.BundleItem, WidthOf(2)));
        AddFreeCrate(AddPlace(ShopDisplayKeys.FreeCrate, WidthOf(Columns), 170f));
        AddPartCard(AddPlace(ShopDisplayKeys.CardItem));
        return shelf;

        SceneObject AddPlace(string type, float width = Width, float height = Height)
        {
            var place = shelf.Inside(Edge.Top, width, height);
            place.Name = type;
            return place;
        }
    }

    private static float WidthOf(int columns) => (columns * (Width + Gap)) - Gap;

    private static SurfaceSprite Banner(string name, uint left, uint right, Color? glow) =>
        new(
            name,
            new Surface
            {
                Fill = new Gradient(Color.FromHex(left), Color.FromHex(right)),
                RunsAcross = true,
                EdgeLight = 0.3f,
                Glow = glow,
            }
        );

    private static void AddHeader(SceneObject place)
    {
        var timer = place.Fill(top: 12f).StackAcross(8f, Alignment.MiddleRight);
        timer.Cell(17f, 17f).AddIcon("clock", Palette.Amber);
        var view = place.AddComponent(
            new ShopSectionHeaderView
            {
                Title = place.Fill(right: 240f, top: 12f).AddText("", Lettering.Section with { Wraps = false }),
                TimerArea = timer,
                Timer = timer.Cell().AddText("", Lettering.Body with { Wraps = false }),
            }
        );
        place.AddComponent(new Image { Color = Color.Clear });
        place.AddComponent(new Button { IsTabStop = false }).Clicked.Bind(view.Click);
    }

    private static void AddSingle(SceneObject place) =>
        Finish(place, Surfaces.Card(Palette.Seam), new ShopSingleItemView { Face = AddNarrowFace(place), Price = AddFoot(place) });

    private static void AddTriple(SceneObject place) =>
        Finish(place, Surfaces.Card(Palette.Amber), new ShopTripleItemView { Face = AddNarrowFace(place), Price = AddFoot(place) });

    private static void AddBundle(SceneObject place) =>
        Finish(
            place,
            BundleSurface,
            new ShopBundleItemView
            {
                Face = ShopCardFaceTemplate.AddWide(place, Edge.Right, new Vector2(200f, 140f), texts: new Vector2(34f, 200f)),
                Price = ShopPriceTemplate.Add(place.Inside(Edge.BottomLeft, 200f, 46f, 8f, 14f), ButtonStyle.Default),
            }
        );

    private static void AddFreeCrate(SceneObject place)
    {
        var face = ShopCardFaceTemplate.AddWide(place, Edge.Left, new Vector2(200f, 126f), texts: new Vector2(236f, 290f));
        var countdown = place.Inside(Edge.Right, 240f, 30f, 28f, 46f).StackAcross(8f, Alignment.MiddleCenter);
        countdown.Cell(19f, 19f).AddIcon("clock", Palette.Amber);
        Finish(
            place,
            FreeCrateSurface,
            new ShopFreeCrateItemView
            {
                Face = face,
                Price = ShopPriceTemplate.Add(place.Inside(Edge.Right, 240f, 54f, 36f), ButtonStyle.Confirm),
                CountdownArea = countdown,
                CountdownText = countdown.Cell().AddText("", Lettering.Value with { Wraps = false }),
            }
        );
    }

    /// <summary>The garage's card of a part, with its rows moved up to make room for the price.</summary>
    private static void AddPartCard(SceneObject place)
    {
        const float Lift = PriceHeight + 12f;
        var part = place.Fill().AddPartButton();
        foreach (var row in (RectTransform[])[part.Card.Upgrade.Rect, part.Card.Title.Rect])
            row.AnchoredPosition += new Vector2(Lettering.Lean * Lift, Lift);
        part.Card.Picture.Rect.Place(new Vector2(0.5f, 1f), new Vector2(14f, -12f), new Vector2(116f, 90f));
        part.Card.QuantityTag.Parent!.Rect.Place(Vector2.UnitY, new Vector2(12f, -10f), part.Card.QuantityTag.Rect.Size);
        part.Card.Level.SceneObject.IsActive = false;

        MakePressable(place, part.Card.Card.Surface, new ShopCardItemView { Card = part, Price = AddFoot(place) });
    }

    private static ShopCardFace AddNarrowFace(SceneObject card) => ShopCardFaceTemplate.AddNarrow(card, footHeight: PriceHeight + 21f);

    private static ShopPriceView AddFoot(SceneObject card) =>
        ShopPriceTemplate.Add(card.Inside(Edge.Bottom, Width - 24f, PriceHeight, -13f, 13f), ButtonStyle.Default);

    private static void Finish(SceneObject place, Sprite surface, ShopOfferView view) =>
        MakePressable(place, place.AddSurface(surface, leans: true), view);

    private static void MakePressable(SceneObject place, Image surface, ShopOfferView view)
    {
        place.AddComponent(view).Price.BuyButton.Clicked.Bind(view.Click);
        var card = new Button
        {
            TargetGraphic = surface,
            Look = Look,
            IsTabStop = false,
        };
        place.AddComponent(card).Clicked.Bind(view.Click);
    }
}
