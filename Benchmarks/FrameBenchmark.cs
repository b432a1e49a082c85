using System.Diagnostics;
using System.Numerics;
using Engine.Frames;
using Engine.Objects;
using Engine.Rendering;
using Engine.UI;
using Engine.UI.Graphics;
using PDLX.Content.Art.Icons;
using PDLX.Desktop.Drawing;
using PDLX.Desktop.Window;

namespace Benchmarks;

/// <summary>
/// The cost of a frame: its 3D picture at each quality level, what the engine needs before the graphics card begins, and what it allocates.
/// </summary>
public sealed class FrameBenchmark : IBenchmark
{
    private const int WarmUpFrames = 120;
    private const int Frames = 600;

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

    private static void MeasureScreen(GameWindow window, Figures figures, long allocatedByPicture)
    {
        using var world = new World();
        using var ui = new UiRenderer(_ => 0);
        BuildBusyScreen(world.Scenes.Persistent);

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
        figures["allocated-bytes"] = allocated + allocatedByPicture;
    }

    /// <summary>600 pictures and 1,500 letters, as a full screen of the game has them. Every tenth picture moves.</summary>
    private static void BuildBusyScreen(Scene scene)
    {
        var canvas = scene.CreateUi("Canvas");
        canvas.AddComponent<Canvas>();
        var icons = GameIcons.All.Take(30).ToArray();
        for (var i = 0; i < 600; i++)
        {
            var picture = SceneObject.CreateUi("Picture", canvas);
            picture.Rect.Place(Vector2.Zero, new Vector2(i % 40 * 32f, i / 40 * 48f), new Vector2(24f));
            picture.AddComponent(new Image { Sprite = icons[i % icons.Length] });
            if (i % 10 == 0)
                picture.AddComponent<Swaying>();
        }

        for (var i = 0; i < 100; i++)
        {
            var label = SceneObject.CreateUi("Label", canvas);
            label.Rect.Place(Vector2.Zero, new Vector2(i % 10 * 128f, i / 10 * 70f), new Vector2(128f, 20f));
            label.AddComponent(new Label { Text = "Quarter mile 12", FontSize = 14f });
        }
    }

    private sealed class Swaying : Component
    {
        protected override void Update() => Transform.LocalEulerAngles = new Vector3(0f, 0f, 10f * (float)Math.Sin(World.Clock.Time));
    }
}
