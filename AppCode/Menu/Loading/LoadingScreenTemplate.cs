/*
 * Builds the loading screen's objects in code and hands the parts to the LoadingScreen that drives
 * them. Build lays the page into one band of the wipe, so the content moves with it, then adds
 * ground, tree, progress and tip from back to front. LoadingScreen is made after its parts because
 * it requires them, and the tip's button comes after that because it calls the screen.
 */
using Engine.UI;
using Engine.UI.Controls;
using Engine.UI.Graphics;
using PDLX.Kit;
using PDLX.Kit.Controls;
using PDLX.Kit.Motion;
using PDLX.Kit.Pictures;
using PDLX.Screens;

namespace PDLX.Menu.Loading;

/// <summary>Covers the window while the game loads.</summary>
public static class LoadingScreenTemplate
{
    public const string Address = "Loading";

    /// <summary>Below the messages: one of them may say why nothing goes on.</summary>
    private const int SortOrder = 90;

    /// <summary>
    /// Fractions of the page's width, from left to right. The same gap of 0.017 parts them: 0.713 +
    /// 0.103 = 0.816, and the next band starts at 0.833.
    /// </summary>
    private static readonly (float X, float Width, Color Color)[] Bands =
    [
        (0.713f, 0.103f, Color.FromHex(0xF7B733)),
        (0.833f, 0.066f, Color.FromHex(0xF96A28)),
        (0.916f, 0.036f, Color.FromHex(0xF0354A)),
    ];

    private static readonly Gradient Glow = new(
        new GradientStop(0f, Palette.Night),
        new GradientStop(0.45f, Color.FromHex(0x1C0C07)),
        new GradientStop(0.75f, Color.FromHex(0x2A1007)),
        new GradientStop(1f, Color.FromHex(0x160A08))
    );

    public static SceneObject Build()
    {
        var root = SceneObject.CreateUi("Loading screen");
        root.AddComponent(new Canvas { SortOrder = SortOrder });
        // Has to come before the search for "Night", because the root has no such child until the
        // wipe has added its bands.
        var wipe = Wipe.AddTo(root);

        // The last band carries the page in and out.
        var night = root.FindChild("Night")!;
        var page = SceneObject.CreateUi("Page", night);
        // Takes the band's own horizontal offsets back out, so the page's fractions are measured
        // on the area that the band is anchored to.
        page.Rect.Stretch(-night.Rect.OffsetMin.X, 0f, night.Rect.OffsetMax.X, 0f);
        var logo = AddGround(page);
        var tree = page.At(Edge.Center, .597f, .272f, .066f, .458f).AddStartingTree();

        // Status and bar share this parent, so switching it off hides both; the tree stands
        // outside it and stays.
        var progress = page.Fill();
        progress.Name = "Progress of the load";
        var status = progress.At(Edge.BottomLeft, .05f, .694f, .484f, .047f).AddText("", Lettering.Value);
        var bar = progress.At(Edge.BottomLeft, .05f, .756f, .484f, .019f).AddProgressBar().Fill;
        tree.SceneObject.AddComponent(new LoadingLights { Progress = bar, Tree = tree });

        var tip = page.At(Edge.BottomLeft, .05f, .833f, .469f, .089f);
        tip.Name = "Tip";
        // Transparent, but there to be hit: with it the button takes clicks over the whole tip,
        // not just on the icon and the letters.
        tip.AddComponent(new Image { Color = Color.White.WithAlpha(0f) });
        tip.Inside(Edge.TopLeft, 24f, 24f, 1f, 3f).AddIcon("info", Palette.Amber);
        var tipText = tip.Fill(left: 42f).AddText("", Lettering.Body with { Size = 18f });
        tipText.Style = tipText.Style with { Vertical = Engine.Text.VerticalAlignment.Top };

        var screen = root.AddComponent(
            new LoadingScreen
            {
                Wipe = wipe.Animator,
                Logo = logo,
                StatusText = status,
                ProgressBarContainer = progress,
                ProgressBar = bar,
                TipContainer = tip,
                TipText = tipText,
            }
        );
        tip.AddComponent(new Button { IsTabStop = false }).Clicked.Bind(screen.NextTip);
        root.Name = "Loading screen";
        return root;
    }

    /// <summary>
    /// Level 1 is above 0, so the sample has room for a tip as well.
    /// </summary>
    public static void Sample(ScreenStage stage) => stage.Open<LoadingScreen>().ShowLoadingScreen(showLoadingProgress: true, 1, null, null);

    /// <summary>Adds the background: a warm glow, the three bars and the track's logo.</summary>
    /// <returns>The logo.</returns>
    public static Image AddGround(SceneObject page)
    {
        page.At(Edge.TopRight, .35f, 0f, .65f, 1f)
            .AddComponent(
                new Image
                {
                    Gradient = Glow,
                    IsGradientVertical = false,
                    IsHitTarget = false,
                }
            );
        foreach (var (x, width, color) in Bands)
        {
            page.At(Edge.TopRight, x, 0f, width, 1f)
                .AddComponent(
                    new Image
                    {
                        Gradient = new Gradient(
                            new GradientStop(0f, Color.Lerp(Palette.Night, color, 0.2f)),
                            new GradientStop(0.55f, color),
                            new GradientStop(1f, color)
                        ),
                        LeanDegrees = BasicTemplates.LeanDegrees,
                        IsHitTarget = false,
                    }
                );
        }

        // LoadingScreen goes back to this picture by setting OverrideSprite to null, so it stands
        // in until a track's logo has arrived.
        return page.At(Edge.Left, .045f, .244f, .5f, .25f).AddPicture(new LogoSprite("game", "Ember Flats", "Raceway"));
    }
}
