/*
 * Builds pictures of electronic parts on the same 80 by 70 area, with the caller's colour as
 * lacquer on the main surface. The public methods pass a callback to Paint, which sets the size
 * and makes the PaintedSprite. Shapes are layered from back to front, and several rely on a later
 * shape to hide their loose ends. Repeated details such as leads, bars, marks and pins come from
 * loops whose steps are tied to the body around them.
 */
using Engine.Drawing;
using PDLX.Kit.Painting;

namespace PDLX.Kit.Pictures;

/// <summary>Electronic parts of different builds, each 80 by 70 units with one accent colour.</summary>
public static class ElectronicsPictures
{
    /// <summary>A shift light on its bracket.</summary>
    public static Sprite ShiftLight(string name, Color color) =>
        Paint(
            name,
            brush =>
            {
                brush.Fill("M36 44 H50 L54 64 H32z", Metal.Casting);
                brush.Box(22f, 62f, 42f, 7f, Metal.Chrome, 1.5f);
                brush.Box(24f, 12f, 52f, 34f, Metal.Chrome, 9f);
                // Grooves at x 46, 53, 60 and 67. The first starts just right of the lamp, whose
                // casting reaches 24 + 21 = 45.
                for (var x = 46f; x < 68f; x += 7f)
                    brush.Box(x, 12f, 2.4f, 34f, Metal.Shade);
                brush.Circle(24f, 29f, 21f, Metal.Casting);
                brush.Circle(24f, 29f, 16f, Metal.Lacquer(color));
                // The glow goes last, or the lens would cover it.
                brush.Light(24f, 29f, 15f, Color.White);
            }
        );

    /// <summary>A distributor cap with its plug leads.</summary>
    public static Sprite Distributor(string name, Color color) =>
        Paint(
            name,
            brush =>
            {
                // Leads leave the cap at x 25, 35, 45 and 55 and fan out to 4, 28, 52 and 76. They
                // come before the cap, which hides the lower ends of their sockets.
                for (var lead = 0; lead < 4; lead++)
                {
                    var x = 25f + (lead * 10f);
                    var end = 4f + (lead * 24f);
                    // The outer two leads bend over and hang down to y 26, while the inner two end
                    // near the top at 3. The condition needs its parentheses, since a bare colon
                    // would start a format string.
                    brush.Line($"M{x} 20 C{x} 2 {end} 0 {end} {(lead is 0 or 3 ? 26f : 3f)}", 3f, Palette.Amber);
                    brush.Box(x - 3.5f, 15f, 7f, 12f, Metal.Casting, 2f);
                }

                brush.Box(35f, 50f, 10f, 20f, Metal.Chrome);
                brush.Fill("M22 24 H58 L62 44 H18z", Metal.Lacquer(color));
                brush.Box(16f, 43f, 48f, 11f, Metal.Chrome, 3f);
            }
        );

    /// <summary>A data logger with a bar display and an aerial.</summary>
    public static Sprite Logger(string name, Color color) =>
        Paint(
            name,
            brush =>
            {
                brush.Line("M66 24 V4", 2.6f, Palette.Steel);
                brush.Circle(66f, 4f, 3.6f, Palette.SignalRed);
                brush.Box(0f, 22f, 80f, 44f, Metal.Lacquer(color), 5f);
                brush.Box(6f, 28f, 50f, 32f, Metal.Gap, 2f);
                // The top rises by as much as the height grows, so the bars share a foot at y 57:
                // bar 0 is 51 + 6, bar 5 is 31 + 26.
                for (var bar = 0; bar < 6; bar++)
                    brush.Box(10f + (bar * 7.4f), 51f - (bar * 4f), 5f, 6f + (bar * 4f), Palette.Amber);
                brush.Circle(68f, 36f, 6f, Metal.Chrome);
                brush.Circle(68f, 53f, 6f, Metal.Chrome);
            }
        );

    public static Sprite Tachometer(string name, Color color) =>
        Paint(
            name,
            brush =>
            {
                brush.Circle(40f, 35f, 35f, Metal.Chrome);
                brush.Circle(40f, 35f, 31f, Metal.Lacquer(color));
                brush.Circle(40f, 35f, 27f, Metal.Gap);
                // Nine marks at steps of 0.55 radians, with mark 0 at the top. They reach 2.2
                // radians, about 126 degrees, to either side and leave the bottom of the dial
                // open. Marks 3 and 4 are the red zone.
                for (var mark = -4; mark <= 4; mark++)
                {
                    var (sin, cos) = MathF.SinCos(mark * 0.55f);
                    brush.Line(
                        $"M{40f + (19f * sin)} {35f - (19f * cos)} L{40f + (25f * sin)} {35f - (25f * cos)}",
                        2.2f,
                        mark > 2 ? Palette.SignalRed : Palette.Chalk
                    );
                }

                brush.Line("M36 39 L55 19", 2.6f, Palette.Amber);
                // The hub covers the needle where it crosses the centre, so it has to follow it.
                brush.Circle(40f, 35f, 5f, Metal.Chrome);
            }
        );

    public static Sprite IgnitionCoil(string name, Color color) =>
        Paint(
            name,
            brush =>
            {
                brush.Box(36f, 2f, 8f, 14f, Metal.Chrome, 2f);
                brush.Box(22f, 18f, 36f, 46f, Metal.Lacquer(color));
                // Eight windings, each 3 units higher at its right end. The last runs from y 59.5
                // to 56.5 and so stays above the foot, which starts at 62.
                for (var y = 23f; y < 62f; y += 5f)
                    brush.Line($"M22 {y + 1.5f} L58 {y - 1.5f}", 1.4f, Metal.Shade);
                brush.Box(28f, 19f, 3.5f, 44f, Metal.Shine);
                // Cap and foot come after the body and overlap its ends, at y 18 and 64, and the
                // cap also hides the base of the terminal.
                brush.Box(17f, 13f, 46f, 8f, Metal.Casting, 2f);
                brush.Box(17f, 62f, 46f, 8f, Metal.Chrome, 2f);
                brush.Fill("M74 0 L62 17 H68 L65 30 L79 11 H72z", Palette.Amber);
            }
        );

    /// <summary>A processor with an eye on its lid.</summary>
    public static Sprite Processor(string name, Color color) =>
        Paint(
            name,
            brush =>
            {
                // Each strip runs right across the chip, and the lid painted afterwards hides its
                // middle. One strip thus makes two pins, which show 8 units beyond opposite edges
                // of the lid.
                for (var pin = 0; pin < 5; pin++)
                {
                    brush.Box(20f + (pin * 9f), 0f, 4f, 70f, Metal.Chrome, 1f);
                    brush.Box(5f, 15f + (pin * 9f), 70f, 4f, Metal.Chrome, 1f);
                }

                brush.Box(13f, 8f, 54f, 54f, Metal.Casting, 4f);
                brush.Fill("M19 35 Q40 12 61 35 Q40 58 19 35z", Metal.Lacquer(color));
                brush.Circle(40f, 35f, 8f, Metal.Gap);
                brush.Circle(43f, 32f, 2.4f, Color.White);
            }
        );

    /// <summary>
    /// The one place that sets the size. The coordinates above are absolute, so another size here
    /// would not scale the drawings.
    /// </summary>
    private static PaintedSprite Paint(string name, Action<Brush> paint) => PaintedSprite.WithBrush(name, new Vector2(80f, 70f), paint);
}
