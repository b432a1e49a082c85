using PDLX.Desktop.Rendering.Device;

namespace PDLX.Desktop.Rendering;

/// <summary>The intermediate render targets of one camera, and its view in the previous frame.</summary>
internal sealed class PictureTargets : IDisposable
{
    private GpuTarget? scene;
    private GpuTarget? samples;
    private GpuTarget? motion;
    private GpuTarget? behind;
    private GpuTarget? small;
    private GpuTarget? colors;
    private GpuTarget? smallSky;
    private PictureEffects? effects;
    private int width;
    private int height;
    private int sampleCount;
    private bool isPlain;

    public Matrix4x4? LastViewProjection { get; set; }

    /// <summary>Whether the last picture recorded where moving things stood.</summary>
    public bool HasMotion { get; set; }

    /// <summary>Light with depth, ready to be read.</summary>
    public GpuTarget Scene => scene ??= new GpuTarget(width, height, TargetFormat.Light, hasDepth: true);

    /// <summary>Where the scene is drawn first: the same, or a target with several samples for each pixel.</summary>
    public GpuTarget Drawn =>
        sampleCount > 1 ? samples ??= new GpuTarget(width, height, TargetFormat.Light, hasDepth: true, sampleCount) : Scene;

    public GpuTarget Motion => motion ??= new GpuTarget(width, height, TargetFormat.Motion, hasDepth: true);

    /// <summary>A copy of the scene, for what bends the view through it.</summary>
    public GpuTarget Behind => behind ??= new GpuTarget(width, height, TargetFormat.Light, hasDepth: true);

    /// <summary>Half the size, for smoke.</summary>
    public GpuTarget Small =>
        small ??= new GpuTarget(
            Math.Max(1, width / 2),
            Math.Max(1, height / 2),
            isPlain ? TargetFormat.Color : TargetFormat.Light,
            hasDepth: true
        );

    /// <summary>Finished colours with depth, for pictures that only lack lens and film.</summary>
    public GpuTarget Colors => colors ??= new GpuTarget(width, height, TargetFormat.Color, hasDepth: true);

    /// <summary>Half the size, in finished colours.</summary>
    public GpuTarget SmallSky => smallSky ??= new GpuTarget(Math.Max(1, width / 2), Math.Max(1, height / 2), TargetFormat.Color);

    public PictureEffects Effects => effects ??= new PictureEffects(width, height);

    public void Fit(int newWidth, int newHeight, int newSampleCount, bool newIsPlain)
    {
        if ((width, height, sampleCount, isPlain) == (newWidth, newHeight, newSampleCount, newIsPlain))
            return;

        Dispose();
        (width, height, sampleCount, isPlain) = (newWidth, newHeight, newSampleCount, newIsPlain);
        LastViewProjection = null;
    }

    public void Dispose()
    {
        foreach (var target in (GpuTarget?[])[scene, samples, motion, behind, small, colors, smallSky])
            target?.Dispose();
        effects?.Dispose();
        (scene, samples, motion, behind, small, colors, smallSky, effects) = (null, null, null, null, null, null, null, null);
    }
}
