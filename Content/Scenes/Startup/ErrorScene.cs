/*
 * Shows a last message over a plain backdrop, with a Quit button that asks the current world to
 * end the program.
 */
using Engine.Frames;
using Engine.UI;
using Engine.UI.Graphics;
using PDLX.Kit;
using PDLX.Menu.Dialogs;

namespace PDLX.Content.Scenes.Startup;

/// <summary>Tells that the game cannot go on.</summary>
internal static class ErrorScene
{
    public static void Build(Scene scene)
    {
        var canvas = scene.CreateUi("Canvas");
        canvas.AddComponent<Canvas>();
        SceneObject.CreateUi("Backdrop", canvas).AddComponent(new Image { Color = Palette.Night }).Rect.Stretch();

        var frame = canvas.Fill().AddPanel("Something went wrong");
        // The panel brings a close button of its own; it is hidden because nothing lies behind
        // this message to return to.
        frame.CloseButton.SceneObject.IsActive = false;
        frame.Content.AddParagraph("The game cannot go on. Please start it again.");
        frame.AddPanelButton("Quit").Clicked.Bind(World.Current.RequestQuit);
        frame.Open();
    }
}
