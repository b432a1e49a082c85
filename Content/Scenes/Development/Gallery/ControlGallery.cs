/*
 * Sets up the gallery's canvas: a background, a page with its tab for each entry of a table, and a
 * drawer that leads to other scenes. Build makes all pages at once, and a tab merely switches its
 * page on or off. The scene buttons are made later, when the drawer is first opened, and each
 * hands over to WayBack.
 */
using Engine.UI;
using Engine.UI.Graphics;
using PDLX.Kit;
using PDLX.Kit.Controls;

namespace PDLX.Content.Scenes.Development.Gallery;

/// <summary>Every control of the game, to play with, and the way to the other development scenes.</summary>
internal static class ControlGallery
{
    /// <summary>
    /// The order here is the order of the tabs, and the first entry is the page shown at the start.
    /// </summary>
    private static readonly (string Title, string Icon, Action<SceneObject> Build)[] Pages =
    [
        ("Buttons", "thumb", ButtonsPage.Build),
        ("Fields", "edit", FieldsPage.Build),
        ("Cards", "crate", CardsPage.Build),
        ("Race", "flag", RacePage.Build),
        ("Pictures", "star", PicturesPage.Build),
        ("Motion", "play", MotionPage.Build),
    ];

    public static void Build(Scene scene)
    {
        var canvas = scene.CreateUi("Canvas");
        canvas.AddComponent<Canvas>();
        canvas.Fill().AddComponent(new Image { Gradient = new Gradient(Color.FromHex(0x1A1014), Palette.Night) });
        canvas.At(Edge.TopLeft, .025f, .033f, .469f, .061f).AddTitle("Controls");
        var scenes = canvas.At(Edge.TopRight, .84f, .025f, .135f, .056f).AddButton("Scenes", icon: "next");
        canvas.At(Edge.Bottom, 0f, .9f, 1f, .1f).AddSurface(Surfaces.Strip, leans: false);
        var strip = canvas.Fill().TakeTurns();
        var pages = canvas.Fill();
        for (var i = 0; i < Pages.Length; i++)
        {
            var (title, icon, build) = Pages[i];
            // The pages lie over one another in full size. The test i == 0 here and the one for
            // the tab below must agree, or the chosen tab would not match the visible page.
            var page = pages.Fill();
            (page.Name, page.IsActive) = (title, i == 0);
            build(page);
            strip
                .At(Edge.BottomLeft, .027f + (i * .12f), .911f, .117f, .078f)
                .AddNavigationTab(title, icon, i == 0)
                .Toggle.Changed.Add(isOn => page.IsActive = isOn);
        }

        AddSceneList(canvas.Fill(), scenes);
    }

    private static void AddSceneList(SceneObject place, GameButton open)
    {
        var drawer = EscapeKey.AddTo(place.AddDrawer("Scenes"));
        var list = drawer.Content.At(Edge.Top, .572f, .06f, .381f, .7f).AddScrollView();
        open.Clicked.Add(() =>
        {
            // Filling only an empty list keeps a second opening from adding the buttons twice.
            if (list.Content!.SceneObject.Children.Count == 0)
                AddScenes(list.Content.SceneObject);
            drawer.Open();
        });
        drawer.Background.Clicked.Add(drawer.Close);
    }

    private static void AddScenes(SceneObject list)
    {
        var world = list.World;
        // Serves twice: it keeps this scene out of its own list, and it is the home that WayBack
        // returns to.
        var own = list.Scene!.Name;
        foreach (var name in world.Scenes.Known.Where(name => name != own && name is not (SceneList.First or SceneList.Start)))
            list.Cell(height: 56f).AddButton(name).Clicked.Add(() => WayBack.Visit(world, name, own));
    }
}
