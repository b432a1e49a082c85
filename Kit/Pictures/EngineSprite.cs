/*
 * Draws the front of a V engine on an area of 150 by 142 units, with an intake chosen by
 * EngineTop. Paint draws one bank of cylinders, mirrors the same code for the other, then adds
 * intake, block and pulleys over their inner ends. The chosen top also decides through HasBlower
 * whether a blower is fitted, which changes both the base of the intake and the length of the
 * belt. Compressors and trumpets are drawn by IntakePictures.
 */
using PDLX.Kit.Painting;
using SkiaSharp;

namespace PDLX.Kit.Pictures;

/// <summary>The kind of air intake on top of an engine.</summary>
public enum EngineTop
{
    Scoop,
    AirCleaner,
    TwinCarburettors,
    Trumpets,
    Turbo,
    TwinTurbos,
    Butterflies,
}

/// <summary>A big V engine seen from the front.</summary>
/// <param name="color">Of the covers and of whatever sits on top.</param>
public sealed class EngineSprite(string name, Color color, EngineTop top) : SkiaSprite(name, new Vector2(150f, 142f))
{
    /// <summary>
    /// The axis of symmetry, at half the width. Many paths have it built into their numbers, so
    /// changing this constant alone would shift only some parts.
    /// </summary>
    private const float Middle = 75f;

    /// <summary>
    /// Read by PaintTop and by PaintPulleys, which must agree: a blower needs its own pulley and a
    /// longer belt. A new top that sits on a blower has to be listed here.
    /// </summary>
    private bool HasBlower => top is EngineTop.Scoop or EngineTop.Butterflies;

    public override void Paint(SKCanvas canvas)
    {
        using var brush = new Brush(canvas);
        PaintSide(brush);
        canvas.Save();
        // Mirrors about the middle, so x becomes 150 - x and a header at 17 reappears at 133.
        // Restore ends this before the parts that are painted once.
        canvas.Scale(-1f, 1f, Middle, 0f);
        PaintSide(brush);
        canvas.Restore();

        PaintTop(brush);
        PaintBlock(brush);
        PaintPulleys(brush);
    }

    /// <summary>A row of cylinders under its cover, and its headers.</summary>
    private void PaintSide(Brush brush)
    {
        // The tilt holds for the cylinders only; after Restore the headers use the picture's own
        // coordinates.
        brush.Canvas.Save();
        // The move comes before the turn, so the boxes turn about their own origin at (21, 35).
        // Local down then points right and down: the lower end at (0, 44) lands near (52, 66),
        // towards the block.
        brush.Canvas.Translate(21f, 35f);
        brush.Canvas.RotateDegrees(-45f);
        brush.Box(-17f, 4f, 34f, 40f, Metal.Casting);
        brush.Box(-17f, 12f, 34f, 3f, Metal.Shade);
        brush.Box(-17f, 21f, 34f, 3f, Metal.Shade);
        brush.Box(-21f, -7f, 42f, 15f, Metal.Lacquer(color), 2.5f);
        brush.Box(-16f, -3.5f, 32f, 2.6f, Metal.Shine, 1.3f);
        brush.Canvas.Restore();

        brush.Line("M32 78 C21 78 17 84 17 95 V122", 9f, new Gradient(Color.FromHex(0x5C5564), Color.FromHex(0x9A93A1)));
        brush.Line("M26 71 C10 71 5 80 5 94 V115", 9.5f, Metal.Chrome);
    }

    private void PaintTop(Brush brush)
    {
        // Tops without a blower stand on a plain manifold instead. This base goes first, as the
        // tops overlap it.
        if (HasBlower)
            PaintBlower(brush);
        else
            brush.Fill("M48 42 H102 L88 72 H62z", Metal.Casting);

        // A value without a case would leave the bare manifold, as there is no default branch.
        switch (top)
        {
            case EngineTop.Scoop:
                brush.Fill("M44 1 H106 L100.500 20.500 H49.500z", Metal.Lacquer(color));
                brush.Fill("M50 5.500 H100 L98 11 H52z", Metal.Gap);
                break;
            case EngineTop.Butterflies:
                brush.Box(38f, 0f, 74f, 25f, Metal.Chrome, 12f);
                // Three throats, at x 52, 75 and 98.
                for (var x = 52f; x < 100f; x += 23f)
                {
                    brush.Circle(x, 12.5f, 10f, Metal.Lacquer(color));
                    brush.Box(x - 10f, 11.5f, 20f, 2f, Metal.Gap);
                }

                break;
            case EngineTop.AirCleaner:
                PaintAirCleaner(brush);
                break;
            case EngineTop.TwinCarburettors:
                foreach (var x in (float[])[59f, 91f])
                {
                    brush.Box(x - 8f, 24f, 16f, 20f, Metal.Chrome);
                    brush.Box(x - 14f, 12f, 28f, 14f, Metal.Lacquer(color), 5f);
                    brush.Box(x - 14f, 20f, 28f, 2f, Metal.Shade);
                }

                break;
            case EngineTop.Trumpets:
                // Four trumpets, at x 51, 67, 83 and 99, evenly placed about the middle.
                for (var x = 51f; x < 100f; x += 16f)
                    IntakePictures.PaintTrumpet(brush, x, 4f, 44f, Metal.Chrome);
                brush.Box(44f, 40f, 62f, 8f, Metal.Lacquer(color), 2f);
                break;
            case EngineTop.Turbo:
                // The outlet starts at the middle and comes first, so that the compressor is
                // painted over its inner end.
                brush.Box(Middle, 1f, 38f, 14f, Metal.Chrome, 2f);
                IntakePictures.PaintCompressor(brush, Middle, 28f, 27f, color);
                break;
            case EngineTop.TwinTurbos:
                IntakePictures.PaintCompressor(brush, 54f, 24f, 21f, color);
                IntakePictures.PaintCompressor(brush, 96f, 24f, 21f, color);
                break;
        }
    }

    private static void PaintBlower(Brush brush)
    {
        brush.Box(46f, 22f, 58f, 34f, Metal.Chrome, 4f);
        // Five ribs from y 29 to 53, which all end above the lower edge of the case at 56.
        for (var y = 29f; y < 54f; y += 6f)
            brush.Box(46f, y, 58f, 1.8f, Metal.Shade);
        brush.Box(62f, 54f, 26f, 16f, Metal.Casting);
    }

    private void PaintAirCleaner(Brush brush)
    {
        brush.Fill("M48 30 H102 L94 56 H56z", Metal.Casting);
        brush.Box(62f, 50f, 26f, 22f, Metal.Casting);
        brush.Fill("M40 24 H110 V30 C108 37 90 40 75 40 S42 37 40 30z", Metal.Chrome);
        // The lid reaches y 34 in the middle and the chrome pan beneath it 40, so a rim of the pan
        // stays visible.
        brush.Fill("M40 24 C42 16 60 13 75 13 S108 16 110 24 C108 31 90 34 75 34 S42 31 40 24z", Metal.Lacquer(color));
        brush.Circle(Middle, 21f, 3f, Color.White);
    }

    private static void PaintBlock(Brush brush)
    {
        // Starts at y 69 to cover the feet of the intake, which reach to 70 or 72.
        brush.Fill("M45 69 H105 L109 110 L95 134 H55 L41 110z", Metal.Casting);
        // A lighter edge along the top. Its lower corners follow the block's slope: 6 of 41 units
        // down, the side has moved out by about 0.6, from 45 to 44.4.
        brush.Fill("M45 69 H105 L105.600 75 H44.400z", Color.FromHex(0x8D8694));
        brush.Fill("M52 134 H98 L94 141 H56z", Metal.Gap);
    }

    private void PaintPulleys(Brush brush)
    {
        // The belt begins at the blower's pulley if there is one, otherwise at the pulley at y 80
        // that every engine has.
        var highest = HasBlower ? 40.5f : 80f;
        // The two runs of the belt, wider apart at the bottom to suit the larger pulley there.
        // They precede the pulleys, which cover parts of them.
        brush.Line($"M{Middle - 12f} {highest} L{Middle - 14.5f} 118 M{Middle + 12f} {highest} L{Middle + 14.5f} 118", 4f, Metal.Gap);
        if (HasBlower)
            PaintPulley(brush, highest, 11.5f);
        PaintPulley(brush, 80f, 9.5f);
        PaintPulley(brush, 118f, 14.5f);
    }

    private static void PaintPulley(Brush brush, float y, float radius)
    {
        // From the largest circle to the smallest, as each covers the middle of the one before.
        brush.Circle(Middle, y, radius + 2f, Metal.Gap);
        brush.Circle(Middle, y, radius, Metal.Chrome);
        brush.Circle(Middle, y, radius * 0.58f, Metal.Casting);
        brush.Circle(Middle, y, radius * 0.22f, Color.White);
    }
}
