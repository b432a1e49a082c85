/*
 * Paints the icon as a vector sprite: a rounded dark square first, then three bars under a slant
 * that the square must not get.
 */
using PDLX.Kit;
using PDLX.Kit.Painting;
using SkiaSharp;

namespace PDLX.Content.Art;

/// <summary>The game's sign: three leaning bars on asphalt. After a change, run Tools/IconFiles for the published program.</summary>
public static class ProgramIcon
{
    private static readonly uint[] Bars = [0xFFFFB21A, 0xFFFF8A1F, 0xFFFF3B2E];

    public static PaintedSprite Sprite { get; } =
        new(
            "Ember Flats",
            new Vector2(64f),
            canvas =>
            {
                using var paint = new SKPaint { IsAntialias = true, Color = new SKColor(0xFF141217) };
                canvas.DrawRoundRect(0f, 0f, 64f, 64f, 12f, 12f, paint);
                // The skew moves x by -Lean * y, so this shift keeps the middle, y 32, in place.
                // The bars, from x 9 to 55, thus stay centred.
                canvas.Translate(Lettering.Lean * 32f, 0f);
                canvas.Skew(-Lettering.Lean, 0f);
                for (var i = 0; i < Bars.Length; i++)
                {
                    paint.Color = new SKColor(Bars[i]);
                    canvas.DrawRect(9f + (i * 17f), 12f, 12f, 40f, paint);
                }
            }
        );
}
