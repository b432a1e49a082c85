/*
 * Makes the bloom texture in one trip down a chain of shrinking targets and back up. Make first
 * writes the bright parts of the scene into the largest of them, then blurs each copy into the
 * next smaller one. From the smallest it returns, joining each copy with the sum below it, until
 * sums[0] holds the result that Texture hands out. The target sizes are fixed by the constructor,
 * so another picture size needs a new object.
 */
using Engine.Rendering;
using Engine.Rendering.PostProcessing;
using PDLX.Desktop.Rendering.Device;

namespace PDLX.Desktop.Rendering;

/// <summary>The bloom effect: the picture is halved repeatedly, and the blurred copies are added up.</summary>
internal sealed class Glow : IDisposable
{
    private const int Steps = 6;
    private readonly GpuTarget[] smaller = new GpuTarget[Steps];
    /// <summary>
    /// One fewer than the copies, because the smallest copy serves as the first sum itself.
    /// </summary>
    private readonly GpuTarget[] sums = new GpuTarget[Steps - 1];
    private readonly ScreenPass bright = new("Bright");
    private readonly ScreenPass blur = new("Blur");
    private readonly ScreenPass gather = new("Gather");

    public Glow(int width, int height)
    {
        for (var i = 0; i < Steps; i++)
        {
            // Each step halves the size again: 1920 x 1080 starts at 960 x 540 and ends at 30 x
            // 16. The lower bound of 1 keeps tiny windows from asking for an empty target.
            var (w, h) = (Math.Max(1, width >> (i + 1)), Math.Max(1, height >> (i + 1)));
            smaller[i] = new GpuTarget(w, h, TargetFormat.SmallLight);
            if (i < Steps - 1)
                sums[i] = new GpuTarget(w, h, TargetFormat.SmallLight);
        }
    }

    public uint Texture => sums[0].Texture;

    public void Make(GpuTarget scene, LightPreset light, Bloom bloom)
    {
        smaller[0].Bind();
        bright.Begin().Texture("uScene", 0, scene.Texture);
        bright.Program.Set("uPixel", new Vector2(1f / scene.Width, 1f / scene.Height));
        bright.Program.Set("uEverything", light.Bloom / Steps);
        bright.Program.Set("uBloom", new Vector4(bloom.Threshold.Value, bloom.Intensity.Value / Steps, bloom.Clamp.Value, 0f));
        bright.Program.Set("uTint", bloom.Tint.Value.ToLinear());
        bright.Draw();

        blur.Begin();
        blur.Program.Set("uLevel", 0f);
        blur.Program.Set("uSpread", bloom.HighQualityFiltering.Value ? 1.5f : 1.2f);
        // Starts at 1, since the bright pass has filled copy 0. Each round reads what the previous
        // one wrote, and uPixel is the pixel size of that source, not of the target.
        for (var i = 1; i < Steps; i++)
        {
            smaller[i].Bind();
            blur.Texture("uSource", 0, smaller[i - 1].Texture);
            blur.Program.Set("uPixel", new Vector2(1f / smaller[i - 1].Width, 1f / smaller[i - 1].Height));
            blur.Draw();
        }

        gather.Begin();
        gather.Program.Set("uScatter", 0.3f + bloom.Scatter.Value);
        // Goes from small to large, as sums[i] needs sums[i + 1] finished. The first round, i = 4,
        // has no sum below it and takes the smallest copy.
        for (var i = Steps - 2; i >= 0; i--)
        {
            var wider = i == Steps - 2 ? smaller[^1] : sums[i + 1];
            sums[i].Bind();
            gather.Texture("uSmaller", 0, wider.Texture).Texture("uSame", 1, smaller[i].Texture);
            gather.Program.Set("uPixel", new Vector2(1f / wider.Width, 1f / wider.Height));
            gather.Draw();
        }
    }

    public void Dispose()
    {
        foreach (var target in smaller.Concat(sums))
            target.Dispose();
    }
}
