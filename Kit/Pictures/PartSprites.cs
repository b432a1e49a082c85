/*
 * Paints parts of a car whose count of throats, teeth, holes or spokes and accent colour come from
 * the constructor. The classes are independent of each other, but build their pictures alike:
 * repeated pieces are set out by a loop, and later shapes cover the inner ends of earlier ones.
 * Changing the order of the calls would uncover those ends.
 */
using PDLX.Kit.Painting;
using SkiaSharp;

namespace PDLX.Kit.Pictures;

/// <summary>Throats under a lacquered hood.</summary>
/// <param name="throats">1 to 4.</param>
public sealed class IntakeSprite(string name, Color color, int throats) : SkiaSprite(name, new Vector2(80f, 70f))
{
    public override void Paint(SKCanvas canvas)
    {
        using var brush = new Brush(canvas);
        brush.Fill("M14 45 H66 L58 70 H22z", Metal.Casting);
        for (var x = 26f; x < 56f; x += 8f)
            brush.Box(x, 49f, 3f, 18f, Metal.Shade);
        brush.Fill("M12 0 H68 L80 12 V36 H0 V12z", Metal.Lacquer(color));
        brush.Box(10f, 36f, 60f, 8f, Metal.Chrome, 1.5f);

        // One to three throats have the full radius of 10.5; four shrink to 8.5. The spacing is 76
        // / throats but at most 24, so that two or three stay together, while four stand 19 apart.
        var (step, radius) = (76f / throats, Math.Min(10.5f, 34f / throats));
        for (var i = 0; i < throats; i++)
        {
            // Centres the row on x 40: three throats stand at 16, 40 and 64, four at 11.5, 30.5,
            // 49.5 and 68.5.
            var x = 40f + ((i - ((throats - 1) / 2f)) * Math.Min(step, 24f));
            brush.Circle(x, 20f, radius, Metal.Chrome);
            brush.Circle(x, 20f, radius * 0.78f, Metal.Gap);
            brush.Box(x - (radius * 0.78f), 19f, radius * 1.56f, 1.8f, Color.FromHex(0x857E8C));
        }
    }
}

/// <summary>A gear wheel of the drivetrain.</summary>
/// <param name="color">Of the ring around the hub.</param>
public sealed class GearSprite(string name, Color color, int teeth, int holes) : SkiaSprite(name, new Vector2(80f))
{
    private const float Middle = 40f;

    public override void Paint(SKCanvas canvas)
    {
        using var brush = new Brush(canvas);
        for (var i = 0; i < teeth; i++)
        {
            // Save and Restore keep the turns from adding up, as each angle is counted from the
            // upright position.
            canvas.Save();
            canvas.RotateDegrees(360f * i / teeth, Middle, Middle);
            // The tooth reaches down to y 12, but the disc of radius 33 begins at y 7. The overlap
            // of 5 leaves no gap at the root.
            brush.Box(Middle - 4f, 0f, 8f, 12f, Metal.Chrome, 0.8f);
            canvas.Restore();
        }

        brush.Circle(Middle, Middle, 33f, Metal.Chrome);
        brush.Circle(Middle, Middle, 25f, Metal.Casting);
        for (var i = 0; i < holes; i++)
        {
            // The first hole is straight above the hub and the others follow clockwise. Up to 11
            // holes stay apart on this circle of radius 17.
            var (sin, cos) = MathF.SinCos(MathF.Tau * i / holes);
            brush.Circle(Middle + (17f * sin), Middle - (17f * cos), 4.4f, Metal.Gap);
        }

        brush.Ring(Middle, Middle, 9f, 3f, color);
        brush.Circle(Middle, Middle, 8f, Metal.Chrome);
        brush.Circle(Middle, Middle, 3.8f, Metal.Gap);
    }
}

/// <summary>A control unit with its screen.</summary>
/// <param name="color">Of the lid.</param>
public sealed class ControlUnitSprite(string name, Color color) : SkiaSprite(name, new Vector2(72f, 70f))
{
    public override void Paint(SKCanvas canvas)
    {
        using var brush = new Brush(canvas);
        // Five pins, at x 8 to 56, leave 8 units free on either side.
        for (var x = 8f; x < 62f; x += 12f)
            brush.Box(x, 60f, 8f, 10f, Metal.Chrome);
        brush.Box(0f, 10f, 72f, 50f, Metal.Casting, 1.5f);
        brush.Fill("M8 0 H64 L72 10 H0z", Metal.Lacquer(color));
        brush.Box(10f, 20f, 52f, 26f, Metal.Gap, 2f);
        brush.Line("M14 38 L22 30 L30 35 L40 24 L48 31 L58 27", 2.4f, Palette.GoLine);
        brush.Circle(58f, 53f, 2.6f, Palette.Amber);
        brush.Circle(66f, 53f, 2.6f, Palette.SignalRed);
    }
}

/// <summary>A wheel with its tyre.</summary>
/// <param name="color">Of the line on the tyre.</param>
public sealed class WheelSprite(string name, Color color, int spokes) : SkiaSprite(name, new Vector2(80f))
{
    private const float Middle = 40f;

    public override void Paint(SKCanvas canvas)
    {
        using var brush = new Brush(canvas);
        brush.Circle(Middle, Middle, 40f, Color.FromHex(0x3A353F));
        brush.Circle(Middle, Middle, 38.6f, Color.FromHex(0x151217));
        brush.Ring(Middle, Middle, 31f, 2f, color);
        brush.Circle(Middle, Middle, 25f, Metal.Chrome);
        brush.Circle(Middle, Middle, 20.5f, Metal.Casting);
        for (var i = 0; i < spokes; i++)
        {
            canvas.Save();
            canvas.RotateDegrees(360f * i / spokes, Middle, Middle);
            // The spoke reaches 21 from the middle, just past the dark disc of 20.5, so it joins
            // the chrome rim. The cap painted last hides where the spokes meet.
            brush.Fill("M36.500 40 L37.300 19 H42.700 L43.500 40z", Metal.Chrome);
            canvas.Restore();
        }

        brush.Circle(Middle, Middle, 6f, Metal.Chrome);
    }
}
