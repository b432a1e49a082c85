/*
 * Checks where sprites land on the screen and in which order sprites and canvases are drawn. A
 * canvas fixture supplies the scene, and the constructor adds the camera through which the sprites
 * are seen. The tests place sprites, call Draw and read the resulting vertices and quad count, so
 * a change to a scene object shows only in the next Draw.
 */
using Engine.Drawing;
using Engine.Rendering;
using Lattix.Util.Objects;
using Tests.Engine.UI;

namespace Tests.Engine.Rendering;

public sealed class SpriteRendererTests : IDisposable
{
    private readonly CanvasFixture ui = new();

    public SpriteRendererTests() => ui.Test.Scene.Create("camera").AddComponent(new Camera { FieldOfView = 90f });

    public void Dispose() => ui.Dispose();

    [Fact]
    public void A_sprite_is_seen_where_its_object_stands()
    {
        // At 10 metres the window is 20 metres high, 36 pixels each.
        var coin = AddSprite("coin", Color.White);
        // The sprite spans 4 to 6 metres on X, since its 200 units are 2 metres wide. Its left
        // edge thus lies 4 * 36 = 144 pixels right of the centre at 640, and half its height of 1
        // metre is 18 pixels.
        coin.Transform.Position = new Vector3(5f, 0f, 10f);
        var corners = ui.Draw().Vertices;
        Assert.Equal(640f + (4f * 36f), corners[0].Position.X, 0.01f);
        Assert.Equal(360f + 18f, corners[2].Position.Y, 0.01f);

        // Behind the camera the vertices collapse to their default, while an inactive object
        // yields no quad at all.
        coin.Transform.Position = new Vector3(0f, 0f, -10f);
        Assert.All(ui.Draw().Vertices.ToArray(), vertex => Assert.Equal(default, vertex));
        coin.IsActive = false;
        Assert.Equal(0, ui.Draw().QuadCount);
    }

    [Fact]
    public void Sorting_layers_come_before_orders_for_sprites_and_canvases_alike()
    {
        var (red, green, blue) = (Color.FromHex(0xFF0000), Color.FromHex(0x00FF00), Color.FromHex(0x0000FF));
        ui.Test.World.Layers.SortingLayers.Add(new SortingLayer(7, "Front", 1));
        ui.AddImage("picture", 0f, 0f, 10f, 10f).Color = blue;
        var first = AddSprite("first", red);
        var second = AddSprite("second", green);
        AssertDrawn(blue, red, green);

        // Red now has order 5 and moves behind nothing but itself: blue and green stay at their
        // order below it.
        first.AdjustSortingOrderRecursively(5);
        AssertDrawn(blue, green, red);
        // The layer outweighs the order, so the canvas in Front covers red despite red's 5.
        ui.Root.SetSortingLayerRecursively("Front");
        AssertDrawn(green, red, blue);
        // The layer is given by its id 7 here, by name above. Within Front the order decides
        // again: green at -1 lies below the canvas.
        second.SetSortingLayerRecursively(7);
        second.AdjustSortingOrderRecursively(-1);
        AssertDrawn(red, green, blue);
    }

    private SceneObject AddSprite(string name, Color color)
    {
        var added = ui.Test.Scene.Create(name);
        added.Transform.Position = new Vector3(0f, 0f, 10f);
        added.AddComponent(new SpriteRenderer { Sprite = new Picture(), Color = color });
        return added;
    }

    /// <summary>Checks the colours from the lowest to the highest.</summary>
    private void AssertDrawn(params Color[] colors)
    {
        var vertices = ui.Draw().Vertices.ToArray();
        // Each quad has four vertices, and the first one's premultiplied colour stands for the
        // quad.
        Assert.Equal(colors.Select(color => color.ToPremultipliedBytes()), vertices.Chunk(4).Select(quad => quad[0].Color));
    }

    private sealed class Picture() : Sprite("picture", new Vector2(200f, 100f));
}
