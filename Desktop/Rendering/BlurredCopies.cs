/*
 * Fills levels 1 and up of a picture one after another, each drawn from the level before it, so
 * level 0 must be finished first.
 */
using System.Diagnostics.CodeAnalysis;
using PDLX.Desktop.Rendering.Device;

namespace PDLX.Desktop.Rendering;

/// <summary>Fills a texture's mipmaps with increasingly blurred copies, for reflections on rough surfaces.</summary>
[SuppressMessage("Design", "CA1001", Justification = "Its GPU resources last as long as the window and are freed with it.")]
internal sealed class BlurredCopies
{
    private readonly ScreenPass blur = new("Blur");

    public void Make(GpuTarget picture, float spread)
    {
        for (var level = 1; level < picture.Mips; level++)
        {
            picture.BindMip(level);
            // Sampling stops at the level before the one being drawn, because reading and writing
            // the same level gives undefined results.
            picture.ReadUpTo(level - 1);
            blur.Begin().Texture("uSource", 0, picture.Texture);
            blur.Program.Set("uLevel", level - 1f);
            // The size of a source texel: for level 3 of a picture 256 wide it is 1 / (256 >> 2) =
            // 1/64.
            blur.Program.Set("uPixel", new Vector2(1f / (picture.Width >> (level - 1)), 1f / (picture.Height >> (level - 1))));
            blur.Program.Set("uSpread", spread);
            blur.Draw();
        }

        picture.BindMip(0);
        picture.ReadUpTo(picture.Mips - 1);
    }
}
