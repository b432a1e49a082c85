using System.Diagnostics;
using Engine.Platform;
using Engine.Preferences;
using Lattix.Startup;
using Microsoft.Extensions.Time.Testing;

namespace Tests;

/// <summary>
/// A running world without a window. The test owns its time and its chance: nothing moves until the test advances, and time stands
/// still while a load or a request is under way. An error in the log that the test did not announce fails it.
/// </summary>
public sealed class TestWorld : IDisposable
{
    public const double FrameSeconds = 1.0 / 60.0;

    /// <summary>An error line is often followed by the exception that explains it.</summary>
    private const int ErrorsShown = 3;

    /// <summary>What arrives over a real socket gets this long, however fast game time runs out.</summary>
    private static readonly TimeSpan ShortestRealWait = TimeSpan.FromSeconds(5);

    private readonly List<string> expectedErrors = [];
    private readonly List<LogLine> lines = [];

    /// <param name="device">Keeps its files and its clock when the world ends, for tests that start the game again.</param>
    /// <param name="start">Starts the world's content; by default the framework is started in an empty scene.</param>
    public TestWorld(HeadlessPlatform? device = null, PreferenceStore? preferences = null, Action<World>? start = null)
    {
        World = new World(device, preferences);
        SeededRandom.Shared.State = TestSeed.Next();
        EngineLog.Written += Keep;
        Device = (HeadlessPlatform)World.Platform;
        Device.Time = Clock = Device.Time as FakeTimeProvider ?? CreateClock();
        (start ?? StartEmpty)(World);
        Scene = World.Scenes.Active;
    }

    public World World { get; }

    public HeadlessPlatform Device { get; }

    /// <summary>The device's date and timers. Frames move it; advancing it directly skips time without running a frame.</summary>
    public FakeTimeProvider Clock { get; }

    /// <summary>Where the test puts its objects.</summary>
    public Scene Scene { get; }

    /// <summary>Clear it where a worker waits for the main thread, or where a test wants frames to run during a load.</summary>
    public bool WaitsForWorkers { get; set; } = true;

    public IEnumerable<LogLine> LogLines
    {
        get
        {
            lock (lines)
                return lines.ToArray();
        }
    }

    /// <summary>Every test begins at the same moment, a Wednesday noon in the middle of a month.</summary>
    public static FakeTimeProvider CreateClock() => new(new DateTimeOffset(2027, 3, 10, 12, 0, 0, TimeSpan.Zero));

    /// <summary>Lets errors pass that contain this text.</summary>
    public void ExpectError(string part) => expectedErrors.Add(part);

    public void Advance(double seconds) => AdvanceFrames((int)Math.Ceiling((seconds / FrameSeconds) - 1e-6));

    public void AdvanceFrames(int count)
    {
        for (; count > 0; count--)
            RunFrame(FrameSeconds);
    }

    /// <summary>Lets hours or days pass in one frame, as when the machine wakes from sleep.</summary>
    public void Skip(TimeSpan time) => RunFrame(time.TotalSeconds);

    /// <summary>Runs frames until the condition holds; fails when it does not within the given game time.</summary>
    public void AdvanceUntil(Func<bool> isMet, string what, double timeoutSeconds = 120.0)
    {
        var (end, watch) = (World.Clock.UnscaledTime + timeoutSeconds, Stopwatch.StartNew());
        while (!isMet())
        {
            Assert.True(World.Clock.UnscaledTime < end || watch.Elapsed < ShortestRealWait, $"Timed out waiting for {what}.");
            RunFrame(FrameSeconds);
        }
    }

    /// <summary>Runs frames until the task ends, and passes on its result or failure.</summary>
    public T Await<T>(Task<T> task)
    {
        Await((Task)task);
        return task.Result;
    }

    public void Await(Task task)
    {
        AdvanceUntil(() => task.IsCompleted, "a task");
        task.GetAwaiter().GetResult();
    }

    public void RunFrame(double seconds)
    {
        if (WaitsForWorkers)
            Workers.WaitUntilIdle();
        Clock.Advance(TimeSpan.FromTicks((long)Math.Round(seconds * TimeSpan.TicksPerSecond)));
        World.RunFrame(seconds);
    }

    public void Dispose()
    {
        World.Dispose();
        Device.EndProcess();
        var surprises = LogLines.Where(line => line.IsError && !expectedErrors.Any(line.Text.Contains)).ToArray();
        if (surprises is [var first, ..])
            Assert.Fail(
                $"The game logged an error: {string.Join(Environment.NewLine, surprises.Take(ErrorsShown).Select(static line => line.Text))}\n{first.StackTrace}"
            );
    }

    private static void StartEmpty(World world)
    {
        FrameworkStart.Run();
        world.Scenes.Register("Test", static _ => { });
        world.Scenes.Load("Test");
    }

    private void Keep(LogLine line)
    {
        lock (lines)
            lines.Add(line);
    }
}
