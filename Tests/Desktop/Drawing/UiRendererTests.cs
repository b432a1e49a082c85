/*
 * Draws small scenes through the real renderer and compares single pixels of the resulting picture
 * with expected colours. Most tests hand window.Draw a function that fills a painter, then probe
 * points just inside and outside an edge. One test leaves the picture out and asks the Atlas
 * directly, counting how often a sprite is painted. Where blending or conversion may round,
 * colours are compared through Near.
 */
using Engine.Drawing;
using Engine.Text;
using Engine.UI;
using PDLX.Desktop.Drawing;
using PDLX.Kit.Painting;
using SkiaSharp;

namespace Tests.Desktop.Drawing;

/// <summary>
/// xUnit runs the classes of one collection one after another, so they do not use the shared window
/// at the same time.
/// </summary>
[Collection(WindowFixture.Collection)]
public sealed class UiRendererTests(WindowFixture fixture)
{
    private static readonly Color Red = new(1f, 0f, 0f);
    private static readonly Color Blue = new(0f, 0f, 1f);

    [Fact]
    public void Later_shapes_cover_earlier_ones() =>
        fixture.Run(window =>
        {
            var picture = window.Draw(painter =>
            {
                painter.Fill(new Rect(100f, 100f, 200f, 100f), Red);
                painter.Fill(new Rect(200f, 100f, 200f, 100f), Blue.WithAlpha(0.5f));
            });

            Assert.Equal(0xFF0000u, picture.At(150, 150));
            // Half-transparent blue over red leaves about half of each, 128 and 127; over the
            // black ground, only half of the blue remains.
            Assert.Equal(0x80007Fu, picture.At(250, 150), Near);
            Assert.Equal(0x000080u, picture.At(350, 150), Near);
            Assert.Equal(0x000000u, picture.At(150, 250));
        });

    [Fact]
    public void Text_is_painted_where_it_was_laid_out() =>
        fixture.Run(window =>
        {
            var text = new TextEngine().Lay("I", new TextStyle { Size = 100f, Weight = FontWeight.Bold }, new Vector2(200f));
            var glyph = text.Glyphs[0];
            // The middle of the capital: half the advance to the right, and half the capital
            // height from the glyph's position. At size 100, that half is CapitalHeight times 50.
            var middle = new Vector2(300f + (glyph.Advance / 2f), 400f + glyph.Position.Y + (TextLayout.CapitalHeight * 50f));

            var picture = window.Draw(painter => painter.Draw(text, new Vector2(300f, 400f), Red));

            Assert.Equal(0xFF0000u, picture.At(middle));
            // The two vertical probes enclose the letter's end: 33 from the middle is still ink
            // and 40 is not. The probe 12 to the right has to miss the stem.
            Assert.Equal(0xFF0000u, picture.At(middle + new Vector2(0f, 33f)));
            Assert.Equal(0x000000u, picture.At(middle + new Vector2(0f, 40f)));
            Assert.Equal(0x000000u, picture.At(middle + new Vector2(12f, 0f)));
        });

    [Theory]
    [InlineData("upright", 0f, 0f, 0xFF0000, 0xFF0000)]
    [InlineData("rounded", 0f, 40f, 0xFF0000, 0x000000)]
    [InlineData("turned", 45f, 0f, 0xFF0000, 0x000000)]
    public void Clips_cut_off_what_lies_outside(string shape, float degrees, float radius, int atMiddle, int nearCorner) =>
        fixture.Run(window =>
        {
            var middle = new Vector2(300f);
            // A square from 200 to 400, turned about its own middle, so the probe at the middle
            // stays inside for all three shapes.
            var clip = new ClipShape(new Rect(200f, 200f, 200f, 200f), Matrix3x2.CreateRotation(degrees * MathF.PI / 180f, middle), radius)
            {
                Frame = new Rect(0f, 0f, 600f, 350f),
            };

            var picture = window.Draw(painter =>
            {
                painter.Clip = clip;
                painter.Fill(new Rect(0f, 0f, 600f, 600f), Red);
            });

            Assert.True((uint)atMiddle == picture.At(middle), shape);
            // The point is 5 inside the upright corner. A radius of 40 excludes it, as it lies 49
            // from the arc's centre at (240, 240). Turned by 45 degrees, the square reaches only
            // 141 along the axes, and the point's offsets of 95 and 95 add up to 190.
            Assert.True((uint)nearCorner == picture.At(205, 205), shape);
            Assert.True(0u == picture.At(150, 150), shape);
            // This point is inside the shape but below the Frame, which ends at 350. Only a clip
            // that is not upright is expected to be cut there.
            Assert.True((clip.IsUpright ? 0xFF0000u : 0u) == picture.At(300, 360), shape);
        });

    [Fact]
    public void A_stretched_sprite_keeps_the_width_of_its_borders() =>
        fixture.Run(window =>
        {
            // A blue centre of 10 by 10 inside a red border 10 wide, so the colour tells which
            // part of the sprite a pixel came from.
            var frame = new PaintedSprite(
                "frame",
                new Vector2(30f),
                canvas =>
                {
                    canvas.Clear(SKColors.Red);
                    canvas.DrawRect(10f, 10f, 10f, 10f, new SKPaint { Color = SKColors.Blue });
                },
                Borders.All(10f)
            );

            var picture = window.Draw(painter => painter.Draw(frame, new Rect(100f, 100f, 300f, 200f), Color.White));

            // The borders must stay 10 wide, so red ends at 110 and begins again at 390. Plain
            // stretching would make them 100 wide, and 113 would be red.
            Assert.Equal(0xFF0000u, picture.At(107, 200));
            Assert.Equal(0x0000FFu, picture.At(113, 200));
            Assert.Equal(0x0000FFu, picture.At(387, 200));
            Assert.Equal(0xFF0000u, picture.At(393, 200));
            Assert.Equal(0xFF0000u, picture.At(250, 293));
            Assert.Equal(0x000000u, picture.At(250, 303));
        });

    [Fact]
    public void Light_adds_and_grey_takes_the_colour_away() =>
        fixture.Run(window =>
        {
            var picture = window.Draw(painter =>
            {
                painter.Fill(new Rect(0f, 0f, 300f, 100f), Red);
                painter.SetEffect(greyscale: 0f, light: 1f);
                painter.Fill(new Rect(100f, 0f, 100f, 100f), Blue);
                painter.SetEffect(greyscale: 1f);
                painter.Fill(new Rect(200f, 0f, 100f, 100f), Red);
            });

            // With full light, blue is added to the red beneath instead of covering it, which
            // gives magenta.
            Assert.Equal(0xFF00FFu, picture.At(150, 50));
            // Pure red turns into a grey of 76 out of 255, so red counts for about 0.3 of the
            // brightness.
            Assert.Equal(0x4C4C4Cu, picture.At(250, 50), Near);
        });

    [Fact]
    public void A_long_list_appears_whole() =>
        fixture.Run(window =>
        {
            var picture = window.Draw(painter =>
            {
                // 200 squares of 2 pixels fill a row, and 200 rows make an area of 400 by 400.
                // Square 399, for example, lands at (398, 2).
                for (var i = 0; i < 40_000; i++)
                    painter.Fill(new Rect(i % 200 * 2f, i / 200 * 2f, 2f, 2f), Red);
            });

            // The probes run down the last column, so squares dropped late in the list would leave
            // a black pixel.
            for (var y = 1; y < 400; y += 50)
                Assert.Equal(0xFF0000u, picture.At(399, y));
        });

    [Fact]
    public void A_sprite_is_painted_for_the_size_in_which_it_comes_to_rest() =>
        fixture.Run(_ =>
        {
            using var atlas = new Atlas();
            // The paint function notes the canvas scale, so the list shows how often and for which
            // size the sprite was painted.
            var paintedAt = new List<float>();
            var sprite = new PaintedSprite("growing", new Vector2(100f), canvas => paintedAt.Add(canvas.TotalMatrix.ScaleX));

            // While the size changes from frame to frame, the first painting has to serve;
            // repainting at each step would add entries.
            for (var size = 1f; size < 2f; size += 0.05f)
            {
                atlas.BeginFrame();
                atlas.Find(sprite, size);
            }

            var generation = atlas.Generation;
            for (var i = 0; i < 4; i++)
            {
                atlas.BeginFrame();
                // The sprite is asked for again only when Generation changes, as a caller would do
                // that keeps what it found. The atlas must therefore announce the sharper painting
                // by a new generation.
                if (i == 0 || atlas.Generation != generation)
                    atlas.Find(sprite, 2f);
            }

            Assert.Equal([1f, 2f], paintedAt);
        });

    [Fact]
    public void Sprites_and_letters_are_drawn_at_any_scale() =>
        fixture.Run(window =>
        {
            var letter = new TextEngine().Lay("I", new TextStyle { Size = 100f, Weight = FontWeight.Bold }, new Vector2(200f));
            var sprite = new PaintedSprite("giant", new Vector2(100f), static canvas => canvas.Clear(SKColors.Red));

            var giantSprite = window.Draw(painter =>
            {
                // The sprite would be 30,000 pixels wide, far more than the picture shows.
                painter.Transform = Matrix3x2.CreateScale(300f);
                painter.Draw(sprite, new Rect(0f, 0f, 100f, 100f), Color.White);
            });
            var giantLetter = window.Draw(painter =>
            {
                // Scaling comes first and the shift second, so pixel (200, 200) shows the letter's
                // point (14, -46), which lies within the stem.
                painter.Transform = Matrix3x2.CreateScale(300f) * Matrix3x2.CreateTranslation(-4000f, 14_000f);
                painter.Draw(letter, Vector2.Zero, Blue);
            });

            Assert.Equal((0xFF0000u, 0x0000FFu), (giantSprite.At(200, 200), giantLetter.At(200, 200)));
        });

    /// <summary>
    /// Compares the three colour bytes separately and allows a difference of 2 in each: 0x80007F
    /// matches 0x7F0080. Comparing whole numbers would weigh red far more than blue.
    /// </summary>
    private static bool Near(uint expected, uint actual)
    {
        for (var shift = 0; shift < 24; shift += 8)
        {
            if (Math.Abs((int)((expected >> shift) & 255) - (int)((actual >> shift) & 255)) > 2)
                return false;
        }

        return true;
    }
}
