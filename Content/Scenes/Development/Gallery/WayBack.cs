using Engine.Frames;
using Engine.Input;
using Engine.UI;
using PDLX.Kit;
using PDLX.Kit.Controls;
using static PDLX.Kit.Sounds.ButtonClickSound;

namespace PDLX.Content.Scenes.Development.Gallery;

/// <summary>Leads from a visited scene back to where the visit began, by a button or Escape.</summary>
internal sealed class WayBack : Component
{
    /// <summary>Over all that the visited scene shows.</summary>
    private const int InFront = 900;

    public required string Home { get; init; }

    public static void Visit(World world, string scene, string home)
    {
        var canvas = world.Scenes.Load(scene).CreateUi("Way back");
        canvas.AddComponent(new Canvas { SortOrder = InFront });
        var way = canvas.AddComponent(new WayBack { Home = home });
        canvas
            .At(Edge.BottomLeft, .03f, .92f, .11f, .056f)
            .AddButton("Back", ButtonStyle.Outline, "back")
            .Sounding(ButtonSoundType.Cancel)
            .Clicked.Add(way.Return);
    }

    protected override void Update()
    {
        if (World.Devices.WasPressed(Key.Escape))
            Return();
    }

    private void Return() => World.Scenes.Load(Home);
}
