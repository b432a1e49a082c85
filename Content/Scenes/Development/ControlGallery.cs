using Engine.UI;
using Engine.UI.Controls;
using PDLX.Content.Art;
using PDLX.Content.Templates;
using PDLX.Content.Templates.Controls;

namespace PDLX.Content.Scenes.Development;

/// <summary>Every control of the game, to play with.</summary>
internal static class ControlGallery
{
    public static void Build(Scene scene)
    {
        var canvas = scene.CreateUi("Canvas");
        canvas.AddComponent<Canvas>();
        canvas.Fill().AddComponent(new Engine.UI.Graphics.Image { Color = Palette.Night });
        Gallery.PicturesPage.Build(canvas);
    }
}
