/*
 * Checks what graphics hand to the renderer by building small scenes on a canvas and reading the
 * vertices, colours and clips of the draw list that ui.Draw() returns. xUnit makes a new instance
 * for each test case, so each has its own CanvasFixture, which Dispose releases afterwards.
 * Expected positions are window pixels: the canvas centre lies at (640, 360) and y grows upwards,
 * so an object at (50, 0) stands at (690, 360). PaintSpy and Grey plug into painting and
 * materials, while BrightnessAt and AreaOf reduce vertices to one number that can be compared.
 */
using Engine.Drawing;
using Engine.Rendering;
using Engine.Rendering.Materials;
using Engine.UI;
using Engine.UI.Graphics;

namespace Tests.Engine.UI;

public sealed class GraphicTests : IDisposable
{
    private static readonly Sprite Plate = new TestSprite("plate", new Vector2(30f, 30f), Borders.All(10f));

    private readonly CanvasFixture ui = new();

    public void Dispose() => ui.Dispose();

    [Fact]
    public void Graphics_are_painted_only_when_something_about_them_has_changed()
    {
        // The spy is added before its neighbour, so its quad comes first in the draw list and
        // Vertices[0] belongs to it.
        var spy = ui.Add("spy", 0f, 0f, 100f, 100f).AddComponent<PaintSpy>();
        var neighbour = ui.AddImage("neighbour", 0f, 0f, 10f, 10f);
        ui.Draw();
        ui.Draw();
        Assert.Equal(1, spy.Paints);

        neighbour.Color = Color.Black;
        neighbour.Rect.AnchoredPosition = new Vector2(3f, 0f);
        ui.Draw();
        Assert.Equal(1, spy.Paints);

        spy.Rect.AnchoredPosition = new Vector2(50f, 0f);
        Assert.Equal(new Vector2(690f, 360f), ui.Draw().Vertices[0].Position);
        // The group sits on the root and still fades the spy: half of 255 rounds to 128 in the top
        // byte, which holds alpha. Moving and fading together may cost one more painting, hence
        // the total of 2.
        ui.Root.AddComponent<CanvasGroup>().Alpha = 0.5f;
        Assert.Equal(128u, ui.Draw().Vertices[0].Color >> 24);
        Assert.Equal(2, spy.Paints);

        ui.Root.GetComponent<CanvasGroup>()!.Alpha = 0f;
        Assert.Equal(0, ui.Draw().QuadCount);
    }

    [Fact]
    public void A_leaning_shape_leans_inside_turned_and_scaled_parents()
    {
        var parent = ui.Add("parent", 0f, 0f, 100f, 100f);
        // The corner (20, 50) leans to (70, 50), doubles to (140, 100) and turns by 90 degrees to
        // (-100, 140), which is (540, 500) in the window.
        parent.Rect.LocalScale = new Vector3(2f, 2f, 1f);
        parent.Rect.LocalEulerAngles = new Vector3(0f, 0f, 90f);
        var image = ui.AddImage("image", 0f, 0f, 40f, 100f, parent);
        image.LeanDegrees = 45f;
        image.Gradient = new Gradient(Color.Black, Color.White);

        var vertices = ui.Draw().Vertices;

        // The upper right corner moves 50 units to the right, which is 100 pixels up in the window; 'up' points to the left.
        var upperRight = new Vector2(640f - 100f, 360f + 40f + 100f);
        var lowerLeft = new Vector2(640f + 100f, 360f - 40f - 100f);
        Assert.InRange(BrightnessAt(vertices, upperRight), 250u, 255u);
        Assert.InRange(BrightnessAt(vertices, lowerLeft), 0u, 5u);
    }

    [Fact]
    public void A_picture_follows_its_pivot_from_frame_to_frame()
    {
        var image = ui.AddImage("banner", 0f, 0f, 100f, 100f);
        var left = ui.Draw().Vertices.ToArray().Min(static vertex => vertex.Position.X);

        // One whole width is added to the pivot, so the 100 wide picture has to shift 100 to the
        // left although its anchored position stays the same.
        image.Rect.Pivot += Vector2.UnitX;

        Assert.Equal(left - 100f, ui.Draw().Vertices.ToArray().Min(static vertex => vertex.Position.X), 0.01f);
    }

    /// <summary>
    /// The full picture covers 100 by 100, so the expected area is the share times 10000, for
    /// example 0.125 gives 1250. Direction and method must not alter it, nor may the switch from a
    /// plain picture to a sprite with borders.
    /// </summary>
    [Theory]
    [InlineData(FillMethod.Horizontal, 0.25f, false, 2500f)]
    [InlineData(FillMethod.Vertical, 0.4f, true, 4000f)]
    [InlineData(FillMethod.Radial, 0.125f, false, 1250f)]
    [InlineData(FillMethod.Radial, 0.75f, true, 7500f)]
    [InlineData(FillMethod.Radial, 0f, false, 0f)]
    public void A_filled_picture_covers_its_share_also_of_a_stretched_sprite(FillMethod method, float amount, bool isReversed, float area)
    {
        var image = ui.AddImage("bar", 0f, 0f, 100f, 100f);
        (image.FillMethod, image.FillAmount, image.IsFillReversed) = (method, amount, isReversed);

        Assert.Equal(area, AreaOf(ui.Draw()), 1.0);
        image.Sprite = Plate;
        Assert.Equal(area, AreaOf(ui.Draw()), 1.0);
    }

    [Fact]
    public void Masks_cut_within_masks_and_say_what_they_hide()
    {
        var window = ui.Add("window", 0f, 0f, 200f, 100f);
        window.AddComponent<Mask>();
        var card = ui.Add("card", 100f, 0f, 100f, 300f, window);
        card.AddComponent<Mask>();
        var picture = ui.AddImage("picture", 0f, 0f, 400f, 400f, card);
        // The window spans x 540 to 740 and the card 690 to 790, so 50 pixels remain in common;
        // the height is that of the lower window, 310 to 410.
        Assert.Equal(new Rect(690f, 310f, 50f, 100f), ui.Draw().Commands[0].Clip!.Bounds);

        // A rounded mask can't be merged into one upright rectangle. The clip then keeps the
        // window as its frame and maps points into the card's own space, whose centre is at x 740,
        // so 690 becomes -50.
        card.GetComponent<Mask>()!.Radius = 8f;
        var clip = ui.Draw().Commands[0].Clip!;
        Assert.False(clip.IsUpright);
        Assert.Equal(new Rect(540f, 310f, 200f, 100f), clip.Frame);
        Assert.Equal(new Vector2(-50f, 0f), Vector2.Transform(new Vector2(690f, 360f), clip.ToLocal));

        var changes = new List<bool>();
        picture.CullChanged += changes.Add;
        // At 1000 the card lies wholly outside the window, so the picture is culled; back at zero
        // it shows again. Each change is reported once, with true meaning hidden.
        card.Rect.AnchoredPosition = new Vector2(1000f, 0f);
        ui.Draw();
        card.Rect.AnchoredPosition = Vector2.Zero;
        ui.Draw();
        Assert.Equal([true, false], changes);
    }

    [Fact]
    public void A_material_modifier_greys_its_graphic_and_the_shadow_repeats_it_in_one_colour()
    {
        var image = ui.AddImage("image", 0f, 0f, 100f, 100f);
        image.Color = Color.White.WithAlpha(0.5f);
        image.SceneObject.AddComponent<Grey>();
        image.SceneObject.AddComponent(new Outline { Color = Color.FromHex(0xFF0000), Distance = new Vector2(2f, 1f) });

        var list = ui.Draw();

        // Four outline copies come before the picture, 4 vertices each, so the picture itself
        // starts at vertex 16. The first copy moves the lower left corner (590, 310) by (2, 1).
        Assert.Equal(5, list.QuadCount);
        Assert.Equal(new Vector2(592f, 311f), list.Vertices[0].Position);
        // Colours are packed with alpha in the top byte and red in the lowest, and are multiplied
        // by alpha: red 255 at half alpha becomes 0x80. The outline takes over the picture's
        // alpha.
        Assert.Equal(0x80000080u, list.Vertices[0].Color);
        Assert.Equal((0x80808080u, 255u), (list.Vertices[16].Color, list.Vertices[16].Effect & 255));
    }

    [Fact]
    public void Flying_sprites_stand_where_the_world_says_however_the_batch_is_placed()
    {
        var batch = ui.Add("coins", 200f, 100f, 10f, 10f)
            .AddComponent(new SpriteBatch { Sprite = Plate, SizeOverLifetime = AnimationCurve.Linear((0f, 1f), (1f, 0f)) });
        // Halfway through the curve the size of 20 is down to 10, so corners lie 5 from (300,
        // 400). The quarter turn brings the lower left corner to the lower right. The batch's own
        // place at (200, 100) must not be added.
        batch.SetParticles([new SpriteParticle(new Vector3(300f, 400f, 0f), 90f, 20f, Color.White, 0.5f, 1f)]);

        var corners = ui.Draw().Vertices;

        Assert.Equal(new Vector2(305f, 395f), Rounded(corners[0].Position));
        Assert.Equal(new Vector2(295f, 405f), Rounded(corners[2].Position));
    }

    [Fact]
    public void A_canvas_in_the_world_is_drawn_and_pressed_where_its_camera_sees_it()
    {
        var camera = ui.Test.Scene.Create("camera").AddComponent(new Camera { FieldOfView = 90f });
        var car = ui.Test.Scene.Create("car");
        car.Transform.Position = new Vector3(0f, 0f, 10f);
        var sign = SceneObject.CreateUi("sign", car);
        (sign.Rect.SizeDelta, sign.Rect.LocalScale) = (new Vector2(100f, 100f), new Vector3(0.02f));
        sign.AddComponent(new Canvas { Mode = CanvasMode.World, Camera = camera });
        ui.Add("picture", 0f, 0f, 100f, 100f, sign).AddComponent<Image>();

        // With a field of view of 90 degrees, 10 units ahead the half height of 360 pixels spans
        // 10 units, so one unit is 36 pixels. The sign is 100 * 0.02 = 2 units wide and reaches 36
        // pixels to each side of its centre.
        Assert.Equal(new Vector2(604f, 324f), Rounded(ui.Draw().Vertices[0].Position));
        car.Transform.Position = new Vector3(10f, 0f, 10f);
        Assert.Equal(new Vector2(964f, 324f), Rounded(ui.Draw().Vertices[0].Position));
        Assert.Equal("picture", ui.Test.World.Ui.Events.FindFirstHit(new Vector2(1000f, 360f))?.Object.Name);
        // The drawer on the fixture's canvas covers the same spot, 640 + 360 = 1000, and has to
        // win over the canvas in the world.
        var drawer = ui.AddImage("drawer", 360f, 0f, 100f, 100f).SceneObject;
        Assert.Equal("drawer", ui.Test.World.Ui.Events.FindFirstHit(new Vector2(1000f, 360f))?.Object.Name);
        drawer.Discard();

        // Behind the camera a projection could mirror the sign back into view, so its vertices
        // must collapse to default values and it must not be hit.
        car.Transform.Position = new Vector3(0f, 0f, -10f);
        Assert.All(ui.Draw().Vertices.ToArray(), vertex => Assert.Equal(default, vertex));
        Assert.Null(ui.Test.World.Ui.Events.FindFirstHit(new Vector2(640f, 360f)));
    }

    private static Vector2 Rounded(Vector2 point) => new(MathF.Round(point.X), MathF.Round(point.Y));

    private static uint BrightnessAt(ReadOnlySpan<UiVertex> vertices, Vector2 place)
    {
        var nearest = vertices[0];
        foreach (var vertex in vertices)
        {
            // The fading rim has no colour of its own.
            if (vertex.Color >> 24 == 255 && Vector2.Distance(vertex.Position, place) < Vector2.Distance(nearest.Position, place))
                nearest = vertex;
        }

        // Without this limit a misplaced shape would pass with the colour of some other corner.
        Assert.True(Vector2.Distance(nearest.Position, place) < 3f, $"No corner at {place}; the nearest is {nearest.Position}.");
        return nearest.Color & 255;
    }

    private static float AreaOf(DrawList list)
    {
        // Sums the shoelace formula over each quad's four edges. The sign is chosen so that
        // corners running clockwise, with y upwards, count as positive; a quad wound the other way
        // would subtract, and overlapping quads would count twice.
        var area = 0f;
        for (var i = 0; i < list.Vertices.Length; i += 4)
        {
            var quad = list.Vertices.Slice(i, 4);
            for (var corner = 0; corner < 4; corner++)
            {
                var (from, to) = (quad[corner].Position, quad[(corner + 1) % 4].Position);
                area += ((to.X * from.Y) - (from.X * to.Y)) / 2f;
            }
        }

        return area;
    }

    private sealed class TestSprite(string name, Vector2 size, Borders border) : Sprite(name, size, border);

    private sealed class PaintSpy : Graphic
    {
        public int Paints { get; private set; }

        protected override void Paint(Painter painter)
        {
            Paints++;
            // The rectangle starts at the local origin, so its first vertex shows where the pivot
            // lies in the window.
            painter.Fill(new Rect(0f, 0f, 10f, 10f), Color);
        }
    }

    private sealed class Grey : Component, IMaterialModifier
    {
        /// <summary>
        /// Sets the strength on a new material built from the given one, not on the given one
        /// itself.
        /// </summary>
        public Material GetModifiedMaterial(Material material) => new Material(material).Set(UiMaterials.GrayscaleStrength, 1f);
    }
}
