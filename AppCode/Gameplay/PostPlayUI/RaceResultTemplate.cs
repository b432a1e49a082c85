/*
 * Builds the result page in code and hands it back as a dialog. Build lays down the dimming layers
 * first, then places the time slip, the two plates, the texts and the button over them. The sheet
 * that prints into the slip and the dialog that holds the texts are components of the same page
 * object. Title, message and button label start empty.
 */
using Engine.Drawing;
using Engine.Text;
using Engine.UI;
using Engine.UI.Animation;
using Engine.UI.Graphics;
using PDLX.Kit;
using PDLX.Kit.Controls;
using PDLX.Kit.Motion;
using PDLX.Menu.Dialogs;

namespace PDLX.Gameplay.PostPlayUI;

/// <summary>The message after a race: a time slip for both drivers, while the cars roll out beside it.</summary>
public static class RaceResultTemplate
{
    /// <summary>
    /// Two plates span the slip below them: .034 + .188 ends at .222, the second runs from .23 to
    /// .418, and .034 + .384, the slip's right edge, is .418 too. Change one and the others must
    /// follow.
    /// </summary>
    private const float PlateWidth = .188f;

    private static readonly Color Shade = Palette.Night.WithAlpha(0.85f);
    private static readonly TextLook OverScene = new() { Shadow = Palette.Night.WithAlpha(0.9f), ShadowOffset = new Vector2(0f, -2f) };

    public static PDLXDialog Build()
    {
        var page = SceneObject.CreateUi("Race result");
        page.Rect.Stretch();
        page.AddComponent<CanvasGroup>();
        page.AddComponent(new Image { Color = Palette.Night.WithAlpha(0.25f) });
        AddShade(page.At(Edge.TopLeft, 0f, 0f, .62f, 1f), new Gradient(Shade, Palette.Night.WithAlpha(0f)), isVertical: false);
        AddShade(page.At(Edge.Top, 0f, 0f, 1f, .38f), new Gradient(Palette.Night.WithAlpha(0f), Shade), isVertical: true);

        var slip = page.At(Edge.TopLeft, .034f, .211f, .384f, .628f).AddTimeSlip(RaceSlip.LineNames);
        page.AddComponent(
            new RaceResultSheet
            {
                TimeSlip = slip,
                Player = page.At(Edge.TopLeft, .034f, .075f, PlateWidth, .111f).AddDriverPlate(),
                Opponent = page.At(Edge.TopLeft, .23f, .075f, PlateWidth, .111f).AddDriverPlate(),
            }
        );

        var title = page.At(Edge.TopRight, .45f, .06f, .519f, .13f)
            .AddText("", Lettering.Display(72f) with { Wraps = false }, null, HorizontalAlignment.Right);
        title.Look = Lettering.Chrome with { Shadow = Color.Black, ShadowOffset = new Vector2(0f, -4f) };
        var message = page.At(Edge.TopRight, .45f, .19f, .519f, .06f).AddText("", Lettering.Value, null, HorizontalAlignment.Right);
        message.Look = OverScene;
        var next = page.At(Edge.BottomRight, .759f, .875f, .211f, .089f).AddButton("", ButtonStyle.Race).Button;
        // Stays hidden until something activates it.
        next.SceneObject.IsActive = false;
        // Unscaled time keeps the animation at its normal speed whatever the game's time scale is.
        return page.AddComponent(
            new PDLXDialog
            {
                MessageTextbox = message,
                TitleTextbox = title,
                Button = next,
                Animator = page.AddComponent(new Animator { Controller = ShowAndHide.Plain, UsesUnscaledTime = true }),
            }
        );
    }

    /// <summary>
    /// Not a hit target, so a shade takes no pointer input itself.
    /// </summary>
    private static void AddShade(SceneObject place, Gradient gradient, bool isVertical) =>
        place.AddComponent(
            new Image
            {
                Gradient = gradient,
                IsGradientVertical = isVertical,
                IsHitTarget = false,
            }
        );
}
