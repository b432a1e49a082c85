using System.Diagnostics;
using Engine.Rendering.Cameras;
using PDLX.Content.Art.Cars;
using PDLX.Content.Scenes.Tracks;
using PDLX.Content.Templates.Cars;
using PDLX.Desktop.Rendering;
using PDLX.Desktop.Window;

namespace Benchmarks;

/// <summary>Times the 3D picture of a start line with two cars, until the graphics card has really finished it.</summary>
internal static class PictureTimes
{
    private const int WarmUpFrames = 40;
    private const int Frames = 60;
    private const int SmokeFrames = 300;
    private const string Track = "EmberFlats";

    private static readonly (string Id, float X)[] Cars = [("Emberjack", -2.75f), ("Mintwhistle", 2.75f)];

    /// <returns>The median in milliseconds, and the bytes that a frame allocates.</returns>
    public static (double Milliseconds, long AllocatedBytes) Measure(GameWindow window, string quality)
    {
        using var world = new World();
        BuildStartLine(world);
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

    private static void BuildStartLine(World world)
    {
        TrackScenes.Register(world);
        var scene = world.Scenes.Load(TrackScenes.AddressOf(Track));
        foreach (var (id, x) in Cars)
        {
            var car = CarTemplate.Build(CarModel.Build(CarLibrary.Find(id)));
            car.Transform.Position = new Vector3(x, 0f, -3.4f);
            scene.Add(car);
        }

        // The race's cameras would go their own ways.
        var camera = world.Rendering.MainCamera!;
        camera.GetComponent<CameraBrain>()!.IsEnabled = false;
        camera.Transform.Position = new Vector3(0f, 1.45f, -10f);
        camera.Transform.LookAt(new Vector3(0f, 1.1f, 5f));
    }
}
