/*
 * Paints the words once around a strip of 2048 by 128 pixels and offers it as a sharp texture and
 * as one smeared along the turn. Each texture is made when its property is first read and then
 * kept, and each runs Paint for itself. Wheel.AddLettering lays the strip around the side wall.
 */
using Engine.Rendering.Materials;
using PDLX.Kit.Painting;
using SkiaSharp;

namespace PDLX.Content.Art.Cars.Parts;

/// <summary>The white letters on the side of every tyre.</summary>
public static class TyreLettering
{
    private const int Width = 2048;
    private const int Height = 128;

    /// <summary>
    /// Each word gets an equal share of the strip, here a quarter turn of 512 pixels.
    /// </summary>
    private static readonly string[] Words = ["BRASSLARK", "DRAG 17", "BRASSLARK", "DRAG 17"];

    private static readonly Lazy<PaintedTexture> SharpTexture = new(() => Texture("tyre lettering", Paint()));

    private static readonly Lazy<PaintedTexture> BlurredTexture = new(() => Texture("blurred tyre lettering", Smear(Paint())));

    /// <summary>Runs once around the tyre.</summary>
    public static PaintedTexture Sharp => SharpTexture.Value;

    /// <summary>The same as a soft ring, for a tyre that turns fast.</summary>
    public static PaintedTexture Blurred => BlurredTexture.Value;

    private static PaintedTexture Texture(string name, TexturePixels pixels) => new(name, pixels) { Wrap = TextureWrap.Repeat };

    /// <summary>Gives every row its average.</summary>
    private static TexturePixels Smear(TexturePixels lettering)
    {
        // All pixels of a row are equal after the smear, so a few columns are enough.
        const int width = 4;
        var smeared = new byte[width * Height * 4];
        for (var y = 0; y < Height; y++)
        {
            // Sums the first byte of each four-byte pixel; 2048 times 255 fits an int easily. A
            // row with a quarter at 216 and the rest at 25 gives 72.75, cut to 72.
            var sum = 0;
            for (var x = 0; x < Width; x++)
                sum += lettering.Bytes[((y * Width) + x) * 4];
            smeared.AsSpan(y * width * 4, width * 4).Fill((byte)(sum / Width));
        }

        return new TexturePixels(width, Height, smeared);
    }

    private static TexturePixels Paint()
    {
        var sprite = new PaintedSprite(
            "tyre lettering",
            new Vector2(Width, Height),
            canvas =>
            {
                // The same colour as Finish.Rubber, so the strip blends into the tyre.
                canvas.Clear(new SKColor(0x19, 0x19, 0x19));
                using var white = new SKPaint { Color = new SKColor(0xD8, 0xD5, 0xCC), IsAntialias = true };
                var room = Width / (float)Words.Length;
                for (var i = 0; i < Words.Length; i++)
                {
                    using var letters = CarLettering.Outline(Words[i], Height * 0.7f, lean: 0f, narrow: 1f);
                    canvas.Save();
                    canvas.Translate(room * (i + 0.5f), Height * 0.5f);
                    // Widens a word by at most 1.25 and squeezes it when it would pass 86 percent
                    // of its slot, 440 pixels. Save and Restore keep one word's shift and scale
                    // from adding to the next.
                    canvas.Scale(Math.Min(1.25f, room * 0.86f / letters.TightBounds.Width), 1f);
                    canvas.DrawPath(letters, white);
                    canvas.Restore();
                }
            }
        );
        // Smear indexes the bytes by Width and Height, so the picture must come out at exactly
        // that size.
        return sprite.ToPixels(1f);
    }
}
