using System.Diagnostics;
using System.Numerics;
using Engine.Drawing;
using Engine.Frames;
using Engine.Maths;
using Engine.Text;
using Engine.UI;
using PDLX.Content.Art.Icons;
using PDLX.Desktop.Drawing;
using PDLX.Desktop.Window;

namespace Benchmarks;

/// <summary>The cost of a frame: what the engine needs before the graphics card begins, and what it allocates.</summary>
public sealed class FrameBenchmark : IBenchmark
{
    private const int WarmUpFrames = 120;
    private const int Frames = 600;

    public string Purpose => "a frame with a busy screen, in a window";

    public Task RunAsync(Figures figures, IReadOnlyList<string> options)
    {
        using var window = new GameWindow("Benchmark");
        using var world = new World();
        using var ui = new UiRenderer(_ => 0);
        world.Layers.Add(new BusyScreen(world.Text));

        var times = new double[Frames];
        var allocatedBefore = 0L;
        for (var i = -WarmUpFrames; i < Frames; i++)
        {
            if (i == 0)
                allocatedBefore = GC.GetAllocatedBytesForCurrentThread();

            window.BeginPicture();
            var start = Stopwatch.GetTimestamp();
            world.RunFrame(1.0 / 60.0);
            ui.Draw(world.Layers, window.Width, window.Height);
            if (i >= 0)
                times[i] = Stopwatch.GetElapsedTime(start).TotalMilliseconds;
            window.EndPicture();
        }

        var allocated = (GC.GetAllocatedBytesForCurrentThread() - allocatedBefore) / Frames;
        Array.Sort(times);
        figures["engine-ms"] = times[Frames / 2];
        figures["allocated-bytes"] = allocated;
        return Task.CompletedTask;
    }

    /// <summary>600 pictures and 1,500 letters, as a full screen of the game has them.</summary>
    private sealed class BusyScreen(ITextEngine text) : IScreenLayer
    {
        private const int Pictures = 600;
        private const int Labels = 100;

        private static readonly TextStyle Style = new() { Size = 14f, IsRich = false };

        private readonly IconSprite[] icons = [.. GameIcons.All.Take(30)];

        public int Order => 0;

        public void Paint(Painter painter)
        {
            for (var i = 0; i < Pictures; i++)
                painter.Draw(icons[i % icons.Length], new Rect(i % 40 * 32f, i / 40 * 48f, 24f, 24f), Color.White);
            for (var i = 0; i < Labels; i++)
                painter.Draw(text.Lay("Quarter mile 12", Style, new Vector2(200f, 20f)), new Vector2(i % 10 * 128f, 700f - (i / 10 * 70f)), Color.White);
        }
    }
}
