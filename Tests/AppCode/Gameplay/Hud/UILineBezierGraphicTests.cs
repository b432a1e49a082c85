/*
 * Draws a curved ribbon on a test canvas and examines its vertices for width, gaps, texture and
 * finite coordinates. The constructor lays a straight horizontal line through the middle; tests
 * bend it, collapse it or give it a sprite. For the sprite test, Arrow and OnePicture replace real
 * artwork with known sizes and texture coordinates.
 */
using Engine.Drawing;
using PDLX.Gameplay.Hud;
using Tests.Engine.UI;

namespace Tests.AppCode.Gameplay.Hud;

public sealed class UILineBezierGraphicTests : IDisposable
{
    private readonly CanvasFixture ui = new();
    private readonly UILineBezierGraphic line;

    public UILineBezierGraphicTests() =>
        line = ui.Add("line", 0f, 0f, 200f, 200f)
            .AddComponent(
                new UILineBezierGraphic
                {
                    StartNormalized = new Vector2(0f, 0.5f),
                    ControlNormalized = new Vector2(0.5f),
                    EndNormalized = new Vector2(1f, 0.5f),
                    Thickness = 10f,
                }
            );

    public void Dispose() => ui.Dispose();

    [Fact]
    public void A_straight_ribbon_keeps_its_width_and_a_bent_one_has_no_gaps()
    {
        // The line runs at height 360 and is 10 thick, so each vertex lies 5 above or below it.
        Assert.All(ui.Draw().Vertices.ToArray(), vertex => Assert.Equal(5f, MathF.Abs(vertex.Position.Y - 360f), 0.001));

        line.EndPosition = new Vector2(0.5f, 1f);
        var bent = ui.Draw().Vertices.ToArray();
        // Four vertices form a quad, and its last two must be the first two of the next: 3 equals
        // 4, and 2 equals 5. The width may grow at the bends up to about 10 × √2 ≈ 14.14.
        for (var quad = 4; quad < bent.Length; quad += 4)
        {
            Assert.Equal(bent[quad - 1].Position, bent[quad].Position);
            Assert.Equal(bent[quad - 2].Position, bent[quad + 1].Position);
            Assert.InRange(Vector2.Distance(bent[quad].Position, bent[quad + 1].Position), 9.9f, 14.2f);
        }
    }

    [Fact]
    public void The_head_of_the_sprite_keeps_its_shape_however_long_the_ribbon_is()
    {
        line.Sprite = new Arrow();
        (line.Segments, line.Thickness) = (100, 10f);

        var list = new DrawList();
        ui.Test.World.Layers.Paint(new Painter(list, new OnePicture()));
        // The head starts at 30 / 40 = 0.75 of the picture. With 100 segments over a length of
        // 200, vertices are 2 apart, hence the tolerance of 2.1.
        var neck = list.Vertices.ToArray().First(vertex => vertex.Uv.X > 0.751f);

        // The head is a quarter of a sprite four times as long as it is high: as long as the ribbon is thick.
        Assert.Equal(10f, list.Vertices[^1].Position.X - neck.Position.X, 2.1);
    }

    [Fact]
    public void A_ribbon_without_length_is_harmless()
    {
        line.StartPosition = line.ControlPosition = line.EndPosition;

        // Adding the coordinates checks both at once, since a NaN or an infinity in either
        // survives the sum.
        Assert.All(ui.Draw().Vertices.ToArray(), vertex => Assert.True(float.IsFinite(vertex.Position.X + vertex.Position.Y)));
    }

    private sealed class Arrow() : Sprite("arrow", new Vector2(40f, 10f), new Borders(0f, 0f, 10f, 0f));

    private sealed class OnePicture : IAtlas
    {
        private static readonly AtlasRegion Whole = new(0, Vector2.Zero, Vector2.One);

        public int Generation => 1;

        public AtlasRegion White => Whole;

        public AtlasRegion Find(Sprite sprite, float pixelsPerUnit) => Whole;

        public GlyphPicture Find(in GlyphKey glyph) => default;
    }
}
