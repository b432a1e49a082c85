/*
 * Builds drivetrain pictures from circles, boxes and paths on a shared area of 80 by 70 units. The
 * public methods hand a painting callback to Paint, which fixes that size and wraps the callback
 * in a PaintedSprite. Within a callback later shapes cover earlier ones, so shafts and levers come
 * before the housings that hide their ends. PaintSprocket and PaintRing supply the toothed wheels
 * and bolt circles that several parts share.
 */
using Engine.Drawing;
using PDLX.Kit.Painting;

namespace PDLX.Kit.Pictures;

/// <summary>Drivetrain parts of different builds, each 80 by 70 units with one accent colour.</summary>
public static class DrivetrainPictures
{
    /// <summary>Two sprockets under a chain.</summary>
    public static Sprite ChainDrive(string name, Color color) =>
        Paint(
            name,
            brush =>
            {
                // The arcs of radius 24 and 13 run 2.5 to 3 units outside the sprockets of 21 and
                // 10.5 below. Move or resize a sprocket and this outline has to follow.
                const string Chain = "M21 19 L62 5 A13 13 0 0 1 75 27 L43 60 A24 24 0 1 1 21 19z";
                brush.Line(Chain, 5f, Metal.Chrome);
                // The same outline again, thinner and dark, splits the chrome line into two
                // parallel strands.
                brush.Line(Chain, 1.4f, Metal.Gap);
                PaintSprocket(brush, 27f, 42f, 21f, color);
                PaintSprocket(brush, 65f, 18f, 10.5f, color);
            }
        );

    /// <summary>A gearbox with its lever, from the side.</summary>
    public static Sprite Gearbox(string name, Color color) =>
        Paint(
            name,
            brush =>
            {
                // Lever and output shaft go before the housing, which covers their inner ends.
                brush.Line("M48 34 L56 10", 3.6f, Metal.Chrome);
                brush.Circle(57f, 8f, 7.5f, Metal.Lacquer(color));
                brush.Box(62f, 45f, 18f, 7f, Metal.Chrome, 1.5f);
                brush.Fill("M4 22 L26 33 H60 L68 41 V56 L60 63 H26 L4 70z", Metal.Chrome);
                // Five ribs, at x 29, 36, 43, 50 and 57. The last ends at 59.6, just before the
                // housing starts to slope at 60.
                for (var x = 29f; x < 60f; x += 7f)
                    brush.Box(x, 39f, 2.6f, 21f, Metal.Shade);
                brush.Box(38f, 28f, 20f, 7f, Metal.Lacquer(color), 1.5f);
                brush.Box(0f, 20f, 6f, 50f, Metal.Lacquer(color), 1.5f);
            }
        );

    /// <summary>A rear axle with its differential.</summary>
    public static Sprite Axle(string name, Color color) =>
        Paint(
            name,
            brush =>
            {
                brush.Box(6f, 30f, 68f, 10f, Metal.Chrome);
                // The end plates overlap the shaft, which runs from x 6 to 74, by 2 units on
                // either side, so no gap shows.
                foreach (var x in (float[])[0f, 72f])
                    brush.Box(x, 13f, 8f, 44f, Metal.Chrome, 2.5f);
                brush.Circle(40f, 35f, 23f, Metal.Casting);
                brush.Circle(40f, 35f, 17f, Metal.Lacquer(color));
                // The bolts sit at radius 20, midway across the bare rim between the cover at 17
                // and the casting at 23.
                PaintRing(brush, 40f, 35f, 20f, count: 10, size: 1.5f, Palette.Chalk);
                brush.Box(30f, 33f, 20f, 4f, Metal.Shade, 2f);
            }
        );

    /// <summary>A clutch disc with pads and springs.</summary>
    public static Sprite Clutch(string name, Color color) =>
        Paint(
            name,
            brush =>
            {
                brush.Circle(40f, 35f, 27f, Metal.Chrome);
                for (var pad = 0; pad < 6; pad++)
                {
                    // The turns add up: six of 60 degrees make a full circle, which brings the
                    // canvas back to where it began without a Save and Restore. Another number of
                    // pads needs an angle of 360 divided by it.
                    brush.Canvas.RotateDegrees(60f, 40f, 35f);
                    brush.Fill("M28 2 Q40 -2 52 2 L48 14 H32z", Metal.Lacquer(color));
                    brush.Box(35.5f, 18f, 9f, 5f, Metal.Gap, 2.5f);
                }

                brush.Circle(40f, 35f, 8f, Metal.Casting);
                brush.Circle(40f, 35f, 4f, Metal.Gap);
            }
        );

    /// <summary>A planetary gear set in its ring.</summary>
    public static Sprite Planetary(string name, Color color) =>
        Paint(
            name,
            brush =>
            {
                brush.Circle(40f, 35f, 35f, Metal.Lacquer(color));
                brush.Circle(40f, 35f, 28f, Metal.Gap);
                // Radius 31.5 is the middle of the ring that the circles of 35 and 28 leave.
                PaintRing(brush, 40f, 35f, 31.5f, count: 12, size: 1.4f, Metal.Gap);
                for (var planet = 0; planet < 3; planet++)
                {
                    // Planet 0 stands at the top and the others follow clockwise: planet 1, at 120
                    // degrees, lands near (55.2, 43.8). An orbit of 17.5 plus a radius of 9.5
                    // gives 27, so the teeth just reach the ring's inner edge at 28.
                    var (sin, cos) = MathF.SinCos(MathF.Tau * planet / 3f);
                    PaintSprocket(brush, 40f + (17.5f * sin), 35f - (17.5f * cos), 9.5f, color);
                }

                brush.Circle(40f, 35f, 6.5f, Metal.Chrome);
            }
        );

    private static void PaintSprocket(Brush brush, float x, float y, float radius, Color color)
    {
        // The teeth are dots centred on the rim. The disc painted next covers their inner halves,
        // so only the outer halves stick out.
        PaintRing(brush, x, y, radius, count: 14, size: radius * 0.12f, Palette.Steel);
        brush.Circle(x, y, radius, Metal.Chrome);
        brush.Circle(x, y, radius * 0.66f, Metal.Lacquer(color));
        brush.Circle(x, y, radius * 0.24f, Metal.Gap);
    }

    /// <summary>Dots at equal steps around a circle: bolts or teeth.</summary>
    private static void PaintRing(Brush brush, float x, float y, float radius, int count, float size, Color color)
    {
        for (var i = 0; i < count; i++)
        {
            // Tau * i is already a float, so the division keeps its fraction. Dot 0 is at the
            // bottom, because y grows downwards and the cosine is added.
            var (sin, cos) = MathF.SinCos(MathF.Tau * i / count);
            brush.Circle(x + (radius * sin), y + (radius * cos), size, color);
        }
    }

    private static PaintedSprite Paint(string name, Action<Brush> paint) => PaintedSprite.WithBrush(name, new Vector2(80f, 70f), paint);
}
