/*
 * Leaves a dark, empty canvas with a layer for dialogs, so that messages can still appear while no
 * other content is there.
 */
using Engine.UI;
using Engine.UI.Graphics;
using PDLX.Kit;
using PDLX.Menu.Dialogs;

namespace PDLX.Content.Scenes.Startup;

/// <summary>Stands between two save games.</summary>
internal static class ReloadScene
{
    public static void Build(Scene scene)
    {
        var canvas = scene.CreateUi("Canvas");
        canvas.AddComponent<Canvas>();
        canvas.Fill().AddComponent(new Image { Color = Palette.Night });
        DialogLayer.AddTo(scene);
    }
}
