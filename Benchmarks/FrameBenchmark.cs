/*
 * Measures frames in one window, in two parts. PictureTimes gives the time and allocation of the
 * 3D picture at three quality levels; MeasureScreen then loads the control gallery into a world of
 * its own and runs MeasurePage for each tab. The slowest page becomes engine-ms, and the largest
 * allocations of both parts are added up.
 */
using System.Diagnostics;
using Engine.Rendering;
using Engine.UI.Controls;
using PDLX.Content.Scenes;
using PDLX.Desktop.Drawing;
using PDLX.Desktop.Window;
using PDLX.Kit.Icons;

namespace Benchmarks;

/// <summary>
/// The cost of a frame: its 3D picture at each quality level, what the engine needs before the graphics card begins, and what it allocates.
/// </summary>
public sealed class FrameBenchmark : IBenchmark
{
    /// <summary>Until everything that moves now and then has moved once.</summary>
    private const int WarmUpFrames = 260;
    private const int Frames = 200;

    public string Purpose => "a frame with two cars and one with a busy screen, in a window";

    public Task RunAsync(Figures figures, IReadOnlyList<string> options)
    {
        using var window = new GameWindow("Benchmark");
        var allocated = 0L;
        foreach (var quality in (string[])[QualityLevels.Low, QualityLevels.Performance, QualityLevels.High])
        {
            var (milliseconds, bytes) = PictureTimes.Measure(window, quality);
            figures[$"{quality}-ms"] = milliseconds;
            allocated = Math.Max(allocated, bytes);
        }

        MeasureScreen(window, figures, allocated);
        return Task.CompletedTask;
    }

    /// <summary>Turns the pages of the control gallery; the slowest one counts.</summary>
    private static void MeasureScreen(GameWindow window, Figures figures, long allocatedByPicture)
    {
        using var world = new World();
        using var ui = new UiRenderer(_ => 0);
        GameIcons.AddTo(world.Text.Library);
        // The scenes must be registered before one can be loaded by name below.
        SceneList.Register(world.Scenes);
        var tabs = world.Scenes.Load("Controls").FindAll<ToggleGroup>().First().SceneObject.GetComponentsInChildren<Toggle>().ToArray();

        var (slowest, allocated) = (0.0, 0L);
        foreach (var tab in tabs)
        {
            tab.IsOn = true;
            var (milliseconds, bytes) = MeasurePage(window, world, ui);
            (slowest, allocated) = (Math.Max(slowest, milliseconds), Math.Max(allocated, bytes));
        }

        figures["engine-ms"] = slowest;
        // The sum of two maxima, which need not come from the same kind of frame.
        figures["allocated-bytes"] = allocated + allocatedByPicture;
    }

    private static (double Milliseconds, long AllocatedBytes) MeasurePage(GameWindow window, World world, UiRenderer ui)
    {
        var times = new double[Frames];
        var allocatedBefore = 0L;
        // Negative numbers are the warm-up; frame 0 is the first that counts and the index of its
        // time.
        for (var i = -WarmUpFrames; i < Frames; i++)
        {
            if (i == 0)
                allocatedBefore = GC.GetAllocatedBytesForCurrentThread();

            window.BeginPicture();
            // The clock covers only the world's frame and the drawing of its layers. Beginning and
            // ending the picture stay outside, though what they allocate is counted.
            var start = Stopwatch.GetTimestamp();
            world.RunFrame(1.0 / 60.0);
            ui.Draw(world.Layers, window.Width, window.Height);
            if (i >= 0)
                times[i] = Stopwatch.GetElapsedTime(start).TotalMilliseconds;
            window.EndPicture();
        }

        var allocated = (GC.GetAllocatedBytesForCurrentThread() - allocatedBefore) / Frames;
        Array.Sort(times);
        // The median, at index 100 of 200 sorted times, which a few slow frames cannot move.
        return (times[Frames / 2], allocated);
    }
}
