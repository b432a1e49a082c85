using Engine.Text;
using Engine.UI;
using Engine.UI.Graphics;
using PDLX.Content.Art;
using PDLX.Content.Templates;

namespace PDLX.Content.Scenes.Startup;

/// <summary>The name of the game in front of the glow of the strip.</summary>
internal static class WelcomeScene
{
    public static void Build(Scene scene)
    {
        var canvas = scene.CreateUi("Canvas");
        canvas.AddComponent<Canvas>();
        SceneObject.CreateUi("Backdrop", canvas).AddComponent(new Image { Gradient = new Gradient(Palette.Row, Palette.Night) }).Rect.Stretch();

        var bars = TitleBars.Create(canvas, 96f);
        bars.Rect.Place(new Vector2(0f, 0.5f), new Vector2(64f, 20f), bars.Rect.Size);
        var title = SceneObject.CreateUi("Title", canvas).AddComponent(new Label
        {
            Text = "Ember Flats\n<size=40>Raceway</size>",
            Style = Lettering.Display(84f) with { Vertical = VerticalAlignment.Middle },
            Look = Lettering.Chrome,
        });
        title.Rect.Place(new Vector2(0f, 0.5f), new Vector2(180f, 20f), new Vector2(900f, 200f));
        DialogLayer.AddTo(scene);
    }
}
