/*
 * Builds the ad page in code: background, poster, texts and the controls that HouseAdScreen
 * drives. The controls come first, because the screen component requires them when it is created.
 * Only then can the continue and close buttons be bound to the screen's Dismiss.
 */
using Engine.UI.Graphics;
using Lattix.Ads.Network;
using PDLX.Kit;
using PDLX.Kit.Controls;
using PDLX.Kit.Pictures;

namespace PDLX.Ads.HouseAd;

internal static class HouseAdTemplate
{
    /// <summary>
    /// Taken from the interface, so the two addresses cannot drift apart.
    /// </summary>
    public const string Address = IAdScreen.Address;

    public static SceneObject Build()
    {
        var page = SceneObject.CreateUi("Advertisement");
        page.Rect.Stretch();
        page.AddComponent(new Image { Color = Palette.Night });
        AddPoster(page);

        page.At(Edge.TopLeft, .025f, .033f, .469f, .061f).AddTitle("Advertisement");
        page.At(Edge.BottomLeft, .025f, .925f, .6f, .04f)
            .AddText("This ad comes with the game. Nothing is downloaded, and nobody is paid.", Lettering.Note, Palette.Ash);
        // Starts empty; the screen writes the countdown into it on its first update.
        var status = page.At(Edge.BottomLeft, .025f, .8f, .4f, .06f).AddText("", Lettering.Section, Palette.Amber);
        var progress = page.At(Edge.BottomLeft, .027f, .878f, .7f, .018f).AddProgressBar();
        var continueButton = page.At(Edge.BottomRight, .77f, .83f, .2f, .085f).AddButton("Continue", ButtonStyle.Confirm);
        // Hidden until HouseAdScreen.Finish activates it. During the countdown the close button is
        // the only one on the page.
        continueButton.SceneObject.IsActive = false;

        var screen = page.AddComponent(
            new HouseAdScreen
            {
                Progress = progress,
                Status = status,
                ContinueButton = continueButton.SceneObject,
            }
        );
        // Both buttons end in the same Dismiss. Whether the ad counts as watched is decided by the
        // countdown, not by the button used.
        continueButton.Clicked.Bind(screen.Dismiss);
        page.At(Edge.TopRight, .941f, .025f, .031f, .056f).AddCloseButton().Clicked.Bind(screen.Dismiss);
        return page;
    }

    /// <summary>
    /// Pure decoration: no reference to these elements is kept, so nothing changes them after the
    /// build.
    /// </summary>
    private static void AddPoster(SceneObject page)
    {
        page.At(Edge.Center, .04f, .06f, .44f, .78f).AddPicture(Shapes.Light, Palette.Amber.WithAlpha(0.45f));
        page.At(Edge.Center, .14f, .23f, .24f, .427f).AddPicture(CrewSprite.MoeBrisket);
        page.At(Edge.Center, .44f, .25f, .5f, .06f).AddText("Behind the grandstand", Lettering.Section, Palette.Amber);
        page.At(Edge.Center, .435f, .31f, .53f, .16f).AddText("Moe's Midnight Grill", Lettering.Display(62f));
        page.At(Edge.Center, .44f, .48f, .45f, .12f)
            .AddText(
                "Brisket takes fourteen hours. Your race takes nine seconds. We know which is worth the wait.",
                Lettering.Value,
                Palette.Steel
            );
    }
}
