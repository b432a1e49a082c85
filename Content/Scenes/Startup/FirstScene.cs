/*
 * Fills the screen with a dark colour and the loading screen's ground, and leaves it to
 * LoadMainScreen to go on to the scene whose name it is given.
 */
using Engine.UI;
using Engine.UI.Graphics;
using Lattix.Util.Content;
using PDLX.Kit;
using PDLX.Menu.Loading;

namespace PDLX.Content.Scenes.Startup;

/// <summary>Shows the name of the game while everything else starts.</summary>
internal static class FirstScene
{
    public static void Build(Scene scene, string nextScene)
    {
        var canvas = scene.CreateUi("Canvas");
        canvas.AddComponent<Canvas>();
        canvas.Fill().AddComponent(new Image { Color = Palette.Night });
        LoadingScreenTemplate.AddGround(canvas);
        scene.Create("Main").AddComponent(new LoadMainScreen { SceneName = nextScene });
    }
}
