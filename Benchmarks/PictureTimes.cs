using System.Diagnostics;
using Engine.Frames;
using Engine.Rendering;
using PDLX.Content.Art;
using PDLX.Content.Scenes.Development;
using PDLX.Desktop.Rendering;
using PDLX.Desktop.Window;

namespace Benchmarks;

/// <summary>Times the 3D picture of a start line with two cars, until the graphics card has really finished it.</summary>
internal static class PictureTimes
{
    private const int WarmUpFrames = 10;
    private const int Frames = 60;
    private const int SmokeFrames = 300;

    /// <returns>The median in milliseconds, and the bytes that a frame allocates.</returns>
    public static (double Milliseconds, long AllocatedBytes) Measure(GameWindow window, string quality)
    {
        using var world = new World();
        StartLine.Build(world.Scenes.Persistent, LightPresets.Dusk);
        world.Rendering.Quality.SetLevel(quality);
        using var pictures = new PictureRenderer(world.Rendering);

        // Until the smoke is as thick as it gets.
        for (var i = 0; i < SmokeFrames; i++)
            world.RunFrame(1.0 / 60.0);

        var times = new double[Frames];
        var allocatedBefore = 0L;
        for (var i = -WarmUpFrames; i < Frames; i++)
        {
            if (i == 0)
                allocatedBefore = GC.GetAllocatedBytesForCurrentThread();

            var start = Stopwatch.GetTimestamp();
            world.RunFrame(1.0 / 60.0);
            pictures.Draw(window.Width, window.Height);
            pictures.Finish();
            if (i >= 0)
                times[i] = Stopwatch.GetElapsedTime(start).TotalMilliseconds;
        }

        var allocated = (GC.GetAllocatedBytesForCurrentThread() - allocatedBefore) / Frames;
        Array.Sort(times);
        return (times[Frames / 2], allocated);
    }
}
