using Engine.Frames;
using Engine.UI;
using Engine.UI.Graphics;
using PDLX.Kit;
using PDLX.Kit.Controls;

namespace PDLX.Content.Scenes.Startup;

/// <summary>Tells that the game cannot go on.</summary>
internal static class ErrorScene
{
    public static void Build(Scene scene)
    {
        var canvas = scene.CreateUi("Canvas");
        canvas.AddComponent<Canvas>();
        SceneObject.CreateUi("Backdrop", canvas).AddComponent(new Image { Color = Palette.Night }).Rect.Stretch();
        canvas.At(Edge.Center, 0.15f, 0.4f, 0.7f, 0.2f).AddText("Something went wrong. Please start the game again.", Lettering.Section);
        canvas.At(Edge.Center, 0.4f, 0.6f, 0.2f, 0.085f).AddButton("Quit").Clicked.Bind(World.Current.RequestQuit);
    }
}
