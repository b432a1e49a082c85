/*
 * Shows the title in two lines over a gradient backdrop, with a layer for dialogs added after it.
 */
using Engine.UI;
using Engine.UI.Graphics;
using PDLX.Content.Art;
using PDLX.Content.Templates;
using PDLX.Content.Templates.Controls;

namespace PDLX.Content.Scenes.Startup;

/// <summary>The name of the game in front of the glow of the strip.</summary>
internal static class WelcomeScene
{
    public static void Build(Scene scene)
    {
        var canvas = scene.CreateUi("Canvas");
        canvas.AddComponent<Canvas>();
        SceneObject.CreateUi("Backdrop", canvas).AddComponent(new Image { Gradient = new Gradient(Palette.Row, Palette.Night) }).Rect.Stretch();

        // The second line is set at 40 against 84 for the first, so it reads as a subtitle.
        canvas.At(Edge.Left, 0.05f, 0.244f, 0.5f, 0.25f).AddText("Ember Flats\n<size=40>Raceway</size>", Lettering.Display(84f)).Look = Lettering.Chrome;
        DialogLayer.AddTo(scene);
    }
}
