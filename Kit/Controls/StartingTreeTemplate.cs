/*
 * Draws the post as large as fits into the place and lays a lit picture over each bulb. Those
 * pictures start with alpha 0; StartingTree lights a bulb by raising it. The place's size is read
 * once, and the same scale applies to post and bulbs, so they stay aligned.
 */
using Engine.UI.Graphics;
using PDLX.Kit.Pictures;

namespace PDLX.Kit.Controls;

/// <summary>Builds the starting tree of the HUD and the loading screen.</summary>
public static class StartingTreeTemplate
{
    private static readonly Dictionary<Color, BulbSprite> LitBulbs = [];

    /// <summary>All bulbs are off at first. The tree keeps its shape in the middle of its place.</summary>
    public static StartingTree AddStartingTree(this SceneObject place)
    {
        place.Name = "Starting tree";
        var size = Placement.WindowArea(place.Rect).Size;
        // The smaller ratio wins, so the post fits both ways: a post of 100 by 200 in a place of
        // 300 by 300 gets min(3, 1.5) = 1.5 and becomes 150 by 300.
        var scale = Math.Min(size.X / StartingTreeSprite.PostSize.X, size.Y / StartingTreeSprite.PostSize.Y);
        var post = place.Inside(Edge.Center, StartingTreeSprite.PostSize.X * scale, StartingTreeSprite.PostSize.Y * scale);
        post.AddPicture(StartingTreeSprite.Sprite);
        // The order of StartingTreeSprite.Bulbs matters, since the roles below are taken by index:
        // pre-stage, stage, three ambers, green, red.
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
            // A bulb's place is its centre, but Inside is given the upper left corner. Centre (50,
            // 40) with radius 10 at scale 1.5 gives corner (60, 45) and size 30.
            var corner = (bulb.Place - new Vector2(bulb.Radius)) * scale;
            var light = post.Inside(Edge.TopLeft, size, size, corner.X, corner.Y);
            light.Name = $"Bulb {index}";
            return light.AddPicture(Lit(bulb.Color, bulb.Radius), Color.White.WithAlpha(0f));
        }
    }

    /// <summary>
    /// Keeps the sprite of a colour, so the ambers and later trees can share one.
    /// </summary>
    private static BulbSprite Lit(Color color, float radius)
    {
        if (!LitBulbs.TryGetValue(color, out var sprite))
            LitBulbs[color] = sprite = new BulbSprite("bulb", color, radius);
        return sprite;
    }
}
