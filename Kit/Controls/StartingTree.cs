using Engine.UI;
using Engine.UI.Graphics;
using PDLX.Kit.Pictures;

namespace PDLX.Kit.Controls;

/// <summary>The lights of a starting tree. A bulb is on when its picture can be seen.</summary>
public sealed class StartingTree : UiComponent
{
    private const float OnSeconds = 0.04f;
    private const float OffSeconds = 0.12f;

    public required Image PreStage { get; set; }

    public required Image Stage { get; set; }

    /// <summary>The three amber bulbs, from the top.</summary>
    public required Image[] Ambers { get; set; }

    public required Image Green { get; set; }

    public required Image Red { get; set; }

    /// <summary>Lights the bulbs in turn as a loading indicator; a negative value leaves them to other code.</summary>
    public float Progress { get; set; } = -1f;

    protected override void Update()
    {
        if (Progress < 0f)
            return;

        Fade(PreStage, 0);
        Fade(Stage, 1);
        for (var i = 0; i < Ambers.Length; i++)
            Fade(Ambers[i], i + 2);
        Fade(Green, Ambers.Length + 2);
    }

    private void Fade(Image bulb, int turn)
    {
        var isOn = (turn + 0.5f) / (Ambers.Length + 3) <= Progress;
        var step = Clock.UnscaledDeltaTime / (isOn ? OnSeconds : -OffSeconds);
        bulb.Color = bulb.Color.WithAlpha(Math.Clamp(bulb.Color.A + step, 0f, 1f));
    }
}

public static class StartingTreeTemplate
{
    /// <summary>All bulbs are off at first. The tree keeps its shape in the middle of its place.</summary>
    public static StartingTree AddStartingTree(this SceneObject place)
    {
        place.Name = "Starting tree";
        var size = Placement.WindowArea(place.Rect).Size;
        var scale = Math.Min(size.X / StartingTreeSprite.PostSize.X, size.Y / StartingTreeSprite.PostSize.Y);
        var post = place.Inside(Edge.Center, StartingTreeSprite.PostSize.X * scale, StartingTreeSprite.PostSize.Y * scale);
        post.AddPicture(StartingTreeSprite.Sprite);
        Image[] bulbs = [.. StartingTreeSprite.Bulbs.Select(AddBulb)];
        return place.AddComponent(
            new StartingTree
            {
                PreStage = bulbs[0],
                Stage = bulbs[1],
                Ambers = bulbs[2..5],
                Green = bulbs[5],
                Red = bulbs[6],
            }
        );

        Image AddBulb((Vector2 Place, float Radius, Color Color) bulb, int index)
        {
            var size = 2f * bulb.Radius * scale;
            var corner = (bulb.Place - new Vector2(bulb.Radius)) * scale;
            var light = post.Inside(Edge.TopLeft, size, size, corner.X, corner.Y);
            light.Name = $"Bulb {index}";
            return light.AddPicture(Lit(bulb.Color, bulb.Radius), Color.White.WithAlpha(0f));
        }
    }

    private static readonly Dictionary<Color, BulbSprite> LitBulbs = [];

    private static BulbSprite Lit(Color color, float radius)
    {
        if (!LitBulbs.TryGetValue(color, out var sprite))
            LitBulbs[color] = sprite = new BulbSprite("bulb", color, radius);
        return sprite;
    }
}
