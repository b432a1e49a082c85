using Engine.Drawing;
using Engine.Text;
using Engine.UI.Controls;
using Engine.UI.Graphics;
using Lattix.Util.UI;
using PDLX.Kit;
using PDLX.Kit.Controls;
using PDLX.Kit.Painting;
using PDLX.Kit.Sounds;
using PDLX.Menu.Garage.Parts;

namespace PDLX.Menu.Shop.Page;

/// <summary>One template for each display type of the shop.</summary>
internal static class ShopCardTemplates
{
    public const float Gap = 12f;

    private const float Width = 234f;
    private const float Height = 228f;
    private const float RowWidth = (4f * Width) + (3f * Gap);

    private static readonly Sprite BundleSurface = new SurfaceSprite(
        "bundle",
        new Surface
        {
            Fill = new Gradient(Color.FromHex(0x7A1E08), Color.FromHex(0xF07C18)),
            RunsAcross = true,
            EdgeLight = 0.4f,
        }
    );

    public static ControlLook Look { get; } = new() { Hover = new StateLook { Tint = new Color(1.15f, 1.15f, 1.15f) } };

    /// <summary>Adds the templates to a hidden child, and returns that.</summary>
    public static SceneObject Add(SceneObject page)
    {
        var shelf = page.Fill();
        shelf.Name = "Templates";
        shelf.IsActive = false;
        AddHeader(AddPlace(shelf, ShopDisplayKeys.SectionHeader, RowWidth, 48f));
        AddSingle(AddPlace(shelf, ShopDisplayKeys.SingleItem), Palette.Seam);
        AddSingle(AddPlace(shelf, ShopDisplayKeys.TripleItem), Palette.Amber);
        AddBundle(AddPlace(shelf, ShopDisplayKeys.BundleItem, RowWidth));
        AddFreeCrate(AddPlace(shelf, ShopDisplayKeys.FreeCrate));
        AddPartCard(AddPlace(shelf, ShopDisplayKeys.CardItem));
        return shelf;
    }

    private static SceneObject AddPlace(SceneObject shelf, string type, float width = Width, float height = Height)
    {
        var place = shelf.Inside(Edge.Top, width, height);
        place.Name = type;
        return place;
    }

    private static void AddHeader(SceneObject place)
    {
        var view = place.AddComponent(
            new ShopSectionHeaderView
            {
                Title = place.Fill(top: 10f).AddText("", Lettering.Section),
                Timer = place.Fill(top: 10f).AddText("", Lettering.Body, Palette.Chalk, HorizontalAlignment.Right),
            }
        );
        place.AddComponent(new Image { Color = Color.Clear });
        place.AddComponent(new Button { IsTabStop = false }).Clicked.Bind(view.Click);
    }

    private static void AddSingle(SceneObject place, Color accent)
    {
        var face = AddFace(place);
        var (buy, soldOut) = AddPrice(PricePlace(place), ButtonStyle.Default);
        Finish(
            place,
            Surfaces.Card(accent),
            new ShopSingleItemView
            {
                Background = face.Background,
                Picture = face.Picture,
                Title = face.Title,
                Value = face.Value,
                BottomText = face.BottomText,
                Bonus = face.Bonus,
                Banner = face.Banner,
                BuyButton = buy,
                SoldOutArea = soldOut.SceneObject.Parent!,
            }
        );
    }

    private static void AddFreeCrate(SceneObject place)
    {
        var face = AddFace(place);
        var (buy, soldOut) = AddPrice(PricePlace(place), ButtonStyle.Confirm);
        Finish(
            place,
            Surfaces.Card(Palette.GoLine),
            new ShopFreeCrateItemView
            {
                Background = face.Background,
                Picture = face.Picture,
                Title = face.Title,
                Value = face.Value,
                BottomText = face.BottomText,
                Bonus = face.Bonus,
                Banner = face.Banner,
                BuyButton = buy,
                SoldOutArea = soldOut.SceneObject.Parent!,
                CountdownText = soldOut,
            }
        );
    }

    private static void AddBundle(SceneObject place)
    {
        var background = AddBackground(place);
        var (buy, soldOut) = AddPrice(place.Inside(Edge.BottomLeft, 220f, 48f, 26f, 18f), ButtonStyle.Default);
        Finish(
            place,
            BundleSurface,
            new ShopSingleItemView
            {
                Background = background,
                Picture = Named("Image", place.Inside(Edge.Right, 380f, 196f, 60f).AddPicture(null)),
                Title = AddLine("Title", place.Inside(Edge.TopLeft, 480f, 48f, 54f, 20f), Lettering.Title, HorizontalAlignment.Left),
                Value = AddLine("Value", place.Inside(Edge.TopLeft, 480f, 32f, 48f, 74f), Lettering.Value, HorizontalAlignment.Left),
                BottomText = AddLine(
                    "BottomText",
                    place.Inside(Edge.TopLeft, 480f, 28f, 42f, 110f),
                    Lettering.Body,
                    HorizontalAlignment.Left
                ),
                Bonus = AddTag("Bonus", place.Inside(Edge.TopRight, 130f, 30f, 4f, 12f), Palette.Amber),
                Banner = AddTag("Banner", place.Inside(Edge.BottomLeft, 170f, 34f, 268f, 25f), Palette.Chalk),
                BuyButton = buy,
                SoldOutArea = soldOut.SceneObject.Parent!,
            }
        );
    }

    private static void AddPartCard(SceneObject place)
    {
        var part = place.Inside(Edge.Top, 170f, 158f, 5f, 8f).AddPartButton();
        var (buy, soldOut) = AddPrice(PricePlace(place), ButtonStyle.Default);
        Finish(
            place,
            Surfaces.Card(Palette.Seam),
            new ShopCardItemView
            {
                Card = part,
                BuyButton = buy,
                SoldOutArea = soldOut.SceneObject.Parent!,
            }
        );
    }

    private static Face AddFace(SceneObject place) =>
        new(
            AddBackground(place),
            Named("Image", place.Inside(Edge.Top, 130f, 84f, 8f, 24f).AddPicture(null)),
            AddLine("Title", place.Inside(Edge.Top, 200f, 20f, -2f, 108f), Lettering.Body),
            AddLine("Value", place.Inside(Edge.Top, 200f, 28f, -5f, 128f), Lettering.Value with { Size = 24f }),
            AddLine("BottomText", place.Inside(Edge.Top, 200f, 16f, -9f, 155f), Lettering.Note),
            AddTag("Bonus", place.Inside(Edge.TopLeft, 72f, 24f, 14f, 8f), Palette.Amber),
            AddTag("Banner", place.Inside(Edge.TopRight, 104f, 22f, -12f, 8f), Palette.Chalk)
        );

    private static Image AddBackground(SceneObject place) =>
        Named("Background", place.Fill().AddComponent(new Image { LeanDegrees = BasicTemplates.LeanDegrees, IsHitTarget = false }));

    private static SceneObject PricePlace(SceneObject card) => card.Inside(Edge.Bottom, Width - 24f, 42f, -14f, 12f);

    private static (GameButton Buy, Label SoldOut) AddPrice(SceneObject place, ButtonStyle style)
    {
        var soldOut = place.Fill();
        soldOut.AddSurface(Surfaces.NightPlate, leans: true).IsHitTarget = false;
        return (
            place.Fill().AddButton("Buy", style).Sounding(ButtonClickSound.ButtonSoundType.Silent),
            soldOut.Fill().AddText("Sold Out", Lettering.Display(17f), Palette.Steel, HorizontalAlignment.Center)
        );
    }

    private static Label AddLine(
        string name,
        SceneObject place,
        TextStyle style,
        HorizontalAlignment alignment = HorizontalAlignment.Center
    ) => Named(name, place.AddText("", style with { Wraps = false, AutoSize = (10f, style.Size) }, null, alignment));

    private static Label AddTag(string name, SceneObject place, Color color) => Named(name, place.AddTag("", color));

    /// <summary>An offer's UI configuration finds the element by this name.</summary>
    private static T Named<T>(string name, T element)
        where T : Component
    {
        element.SceneObject.Name = name;
        element.SceneObject.AddComponent<ConfigurableUIComponent>();
        return element;
    }

    private static void Finish(SceneObject place, Sprite surface, ShopOfferView view)
    {
        place.AddComponent(view).BuyButton.Clicked.Bind(view.Click);
        place
            .AddComponent(
                new Button
                {
                    TargetGraphic = place.AddSurface(surface, leans: true),
                    Look = Look,
                    IsTabStop = false,
                }
            )
            .Clicked.Bind(view.Click);
    }

    private sealed record Face(Image Background, Image Picture, Label Title, Label Value, Label BottomText, Label Bonus, Label Banner);
}
