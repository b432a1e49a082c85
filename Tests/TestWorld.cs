using Engine.Platform;
using Engine.Preferences;
using Lattix.Startup;

namespace Tests;

/// <summary>A running world without a window. The test moves its time; an error in the log that the test did not announce fails it.</summary>
public sealed class TestWorld : IDisposable
{
    public const double FrameSeconds = 1.0 / 60.0;

    private readonly List<string> expectedErrors = [];
    private readonly List<LogLine> lines = [];

    /// <param name="device">Keeps its files when the world ends, for tests that start the game again.</param>
    public TestWorld(HeadlessPlatform? device = null, PreferenceStore? preferences = null)
    {
        EngineLog.Written += Keep;
        World = new World(device, preferences);
        Device = (HeadlessPlatform)World.Platform;
        LoadHooks.Run();
        World.Scenes.Register("Test", static _ => { });
        Scene = World.Scenes.Load("Test");
    }

    public World World { get; }

    public HeadlessPlatform Device { get; }

    /// <summary>Where the test puts its objects.</summary>
    public Scene Scene { get; }

    public IEnumerable<LogLine> LogLines
    {
        get
        {
            lock (lines)
                return lines.ToArray();
        }
    }

    /// <summary>Lets errors pass that contain this text.</summary>
    public void ExpectError(string part) => expectedErrors.Add(part);

    public void Advance(double seconds)
    {
        for (var frames = (int)Math.Ceiling((seconds / FrameSeconds) - 1e-6); frames > 0; frames--)
            RunFrame();
    }

    public void AdvanceFrames(int count)
    {
        for (; count > 0; count--)
            RunFrame();
    }

    /// <summary>Runs frames until the condition holds; fails when it does not within the given real time.</summary>
    public void AdvanceUntil(Func<bool> isMet, string what, double timeoutSeconds = 10.0)
    {
        var watch = System.Diagnostics.Stopwatch.StartNew();
        while (!isMet())
        {
            Assert.True(watch.Elapsed.TotalSeconds < timeoutSeconds, $"Timed out waiting for {what}.");
            RunFrame();
            Thread.Sleep(0);
        }
    }

    /// <summary>Runs frames until the task ends, and passes on its result or failure.</summary>
    public T Await<T>(Task<T> task, double timeoutSeconds = 10.0)
    {
        AdvanceUntil(() => task.IsCompleted, "a task", timeoutSeconds);
        return task.GetAwaiter().GetResult();
    }

    public void Await(Task task, double timeoutSeconds = 10.0)
    {
        AdvanceUntil(() => task.IsCompleted, "a task", timeoutSeconds);
        task.GetAwaiter().GetResult();
    }

    public void Dispose()
    {
        World.Dispose();
        LoadHooks.Reset();
        EngineLog.Written -= Keep;
        var surprise = LogLines.FirstOrDefault(line =>
            line.Kind is LogKind.Error or LogKind.Exception or LogKind.Assert && !expectedErrors.Any(line.Text.Contains)
        );
        Assert.True(surprise is null, $"The game logged an error: {surprise?.Text}\n{surprise?.StackTrace}");
    }

    private void RunFrame()
    {
        Device.Advance(FrameSeconds);
        World.RunFrame(FrameSeconds);
    }

    private void Keep(LogLine line)
    {
        lock (lines)
            lines.Add(line);
    }
}
