/*
 * Draws engine intakes in layers from back to front: later shapes cover the ends and seams of
 * earlier ones, so the order of the calls is part of the picture. The public methods hand a
 * drawing action to Paint, which turns it into a sprite of the common size. The accent colour
 * enters through Metal.Lacquer, while the other tones are fixed. The compressor and the trumpet
 * are helpers that take their place and size from the caller.
 */
using Engine.Drawing;
using PDLX.Kit.Painting;

namespace PDLX.Kit.Pictures;

/// <summary>Intakes of different builds, each 80 by 70 units with one accent colour.</summary>
public static class IntakePictures
{
    /// <summary>A pleated paper filter on an elbow.</summary>
    public static Sprite ConeFilter(string name, Color color) =>
        Paint(
            name,
            brush =>
            {
                brush.Line("M46 28 H56 C68 28 68 38 68 46 V64", 16f, Metal.Chrome);
                brush.Box(57f, 62f, 22f, 7f, Metal.Casting, 1.5f);
                brush.Fill("M5 14 L42 5 V51 L5 42z", Metal.Lacquer(color));
                // The pleats fan out with the cone: the first rises from y 18 to 12, the last
                // falls from 38 to 44.
                for (var pleat = 0; pleat < 5; pleat++)
                    brush.Line($"M6 {18f + (pleat * 5f)} L41 {12f + (pleat * 8f)}", 1.5f, Metal.Shade);
                brush.Box(0f, 12f, 7f, 32f, Metal.Chrome, 2f);
                brush.Box(40f, 3f, 8f, 50f, Metal.Casting, 2f);
            }
        );

    /// <summary>A wide scoop with slats.</summary>
    public static Sprite SlattedScoop(string name, Color color) =>
        Paint(
            name,
            brush =>
            {
                brush.Fill("M18 46 H62 L56 68 H24z", Metal.Casting);
                brush.Fill("M10 6 H70 L80 18 V46 H0 V18z", Metal.Lacquer(color));
                brush.Box(6f, 19f, 68f, 22f, Metal.Gap, 2f);
                // Makes six slats, from x 13 to 65; the next step, 75.4, would lie outside the
                // opening, which ends at 74.
                for (var x = 13f; x < 70f; x += 10.4f)
                    brush.Box(x, 19f, 2.6f, 22f, Metal.Chrome);
                brush.Box(14f, 46f, 52f, 6f, Metal.Chrome, 1.5f);
            }
        );

    public static Sprite Turbocharger(string name, Color color) =>
        Paint(
            name,
            brush =>
            {
                brush.Box(36f, 4f, 38f, 20f, Metal.Lacquer(color));
                brush.Box(72f, 1f, 7f, 26f, Metal.Chrome, 1.5f);
                // Comes last, so that the disc covers the left end of the outlet. Both have their
                // upper edge at y 4.
                PaintCompressor(brush, 36f, 36f, 32f, color);
            }
        );

    /// <summary>Four trumpets of rising height.</summary>
    public static Sprite OrganPipes(string name, Color color) =>
        Paint(
            name,
            brush =>
            {
                // The tops lie at 27, 19, 11 and 3. The pipes end at 56, where the flange from 52
                // to 59 hides their feet.
                for (var pipe = 0; pipe < 4; pipe++)
                    PaintTrumpet(brush, 12f + (pipe * 18.7f), top: 27f - (pipe * 8f), bottom: 56f, Metal.Lacquer(color));
                brush.Box(0f, 52f, 80f, 7f, Metal.Chrome, 1.5f);
                brush.Fill("M4 59 H76 L70 70 H10z", Metal.Casting);
            }
        );

    /// <summary>A tall ram scoop, from the side.</summary>
    public static Sprite RamScoop(string name, Color color) =>
        Paint(
            name,
            brush =>
            {
                brush.Fill("M10 2 H34 C62 2 72 24 72 52 H34 C34 38 28 32 10 32z", Metal.Lacquer(color));
                brush.Line("M20 9 H34 C50 9 59 18 63 32", 2.6f, Metal.Shine);
                brush.Box(1f, 0f, 14f, 34f, Metal.Chrome, 7f);
                brush.Box(4f, 4f, 7f, 26f, Metal.Gap, 3.5f);
                brush.Box(28f, 51f, 50f, 7f, Metal.Chrome, 1.5f);
                brush.Fill("M32 58 H74 L69 70 H37z", Metal.Casting);
            }
        );

    /// <summary>
    /// All measures are shares of the radius, so the wheel keeps its proportions at any size. The
    /// blades reach 0.48 of it and stay inside the dark opening of 0.54.
    /// </summary>
    internal static void PaintCompressor(Brush brush, float x, float y, float radius, Color color)
    {
        brush.Circle(x, y, radius, Metal.Lacquer(color));
        brush.Circle(x, y, radius * 0.66f, Metal.Chrome);
        brush.Circle(x, y, radius * 0.54f, Metal.Gap);
        for (var blade = 0; blade < 9; blade++)
        {
            var (sin, cos) = MathF.SinCos(MathF.Tau * blade / 9f);
            brush.Line($"M{x} {y} L{x + (radius * 0.48f * sin)} {y + (radius * 0.48f * cos)}", radius * 0.07f, Palette.Ash);
        }

        brush.Circle(x, y, radius * 0.15f, Metal.Chrome);
    }

    /// <summary>
    /// The mouth is 17 wide and narrows to 10 within 12 units, so bottom must lie more than 12
    /// below top. The rim needs 2 units of room above top.
    /// </summary>
    internal static void PaintTrumpet(Brush brush, float x, float top, float bottom, Gradient fill)
    {
        brush.Fill(
            $"M{x - 8.5f} {top} H{x + 8.5f} Q{x + 5f} {top + 4f} {x + 5f} {top + 12f} V{bottom} H{x - 5f} V{top + 12f} Q{x - 5f} {top + 4f} {x - 8.5f} {top}z",
            fill
        );
        brush.Box(x - 8.5f, top - 2f, 17f, 4f, Metal.Chrome, 2f);
        brush.Box(x - 3f, top + 8f, 1.8f, bottom - top - 10f, Metal.Shine);
    }

    private static PaintedSprite Paint(string name, Action<Brush> paint) => PaintedSprite.WithBrush(name, new Vector2(80f, 70f), paint);
}
