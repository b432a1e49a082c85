using Lattix.Util.Device;
using Lattix.Util.Diagnostics;
using Lattix.Util.Logging;
using Lattix.Util.Text;
using Lattix.Util.Threading;
using static Lattix.Util.Diagnostics.SlowStartupDetection;

namespace Tests.Runtime.Util.Diagnostics;

public sealed class DiagnosticsTests
{
    private readonly Dictionary<string, string> keys = [];

    [Fact]
    public void A_step_of_the_start_that_takes_too_long_is_noticed()
    {
        using var test = new TestWorld();
        var slow = new List<CheckPoint>();
        Assert.Throws<InvalidOperationException>(() => SlowStartupDetected += slow.Add);
        BeginSlowStartupDetection(CheckPoint.AppLaunchStart);
        test.Advance(12);
        InitializeDispatching(ThreadingUtil.Instance);
        SlowStartupDetected += slow.Add;

        BeginSlowStartupDetection(CheckPoint.AppLaunchSuccessful);
        PauseSlowStartupDetection(CheckPoint.AppLaunchSuccessful);
        PauseSlowStartupDetection(CheckPoint.AppLaunchSuccessful);
        ResumeSlowStartupDetection(CheckPoint.AppLaunchSuccessful);
        test.Advance(17);
        Assert.Empty(slow);
        test.Advance(2);
        Assert.Equal([CheckPoint.AppLaunchStart], slow);

        test.Advance(60);
        ResumeSlowStartupDetection(CheckPoint.AppLaunchSuccessful);
        test.Advance(59);
        Assert.Single(slow);
        EndSlowStartupDetection(CheckPoint.AppLaunchSuccessful, sendReport: true);
        test.Advance(5);
        Assert.Single(slow);

        PauseSlowStartupDetection(CheckPoint.AppLaunchSuccessful);
        BeginSlowStartupDetection(CheckPoint.AppLaunchSuccessful);
        test.Advance(59);
        ResumeSlowStartupDetection(CheckPoint.AppLaunchSuccessful);
        test.Advance(59);
        Assert.Single(slow);
    }

    [Fact]
    public void Crash_reports_know_the_memory_now_and_at_its_peak()
    {
        using var test = new TestWorld();
        test.ExpectError("[mem] Failed to read");
        CrashReporter.Implementation = new Keys(keys);
        var system = new Plugin();
        NativePlugin.Current = system;

        system.Answer = () => """{"rssMb":200000,"x":1}""";
        MemoryStatsBridge.Sample("race");
        system.Answer = () => """{"rssMb":100000}""";
        test.World.ReportLowMemory();

        Assert.Equal(("200000", "race", "low-memory"), (keys["mem_peak_mb"], keys["mem_peak_phase"], keys["mem_last_phase"]));
        Assert.Matches(
            """^\{"rssMb":200000,"x":1,"engineTotalMb":\d+,"engineReservedMb":\d+,"engineManagedMb":\d+,"texMb":\d+\}$""",
            keys["mem_peak"]
        );

        system.Answer = () => throw new InvalidDataException();
        Assert.Matches("""^\{"engineTotalMb":.*\}$""", MemoryStatsBridge.GetSnapshot(light: true, out var reserved));
        system.Answer = () => "";
        MemoryStatsBridge.GetSnapshot(light: false, out var reservedToo);
        Assert.InRange(reserved, 1, 100_000);
        Assert.InRange(reservedToo, 1, 100_000);
    }

    [Theory]
    [InlineData(512, "512 B")]
    [InlineData(1023, "1023 B")]
    [InlineData(1536, "1.5 KB")]
    [InlineData(1048576, "1.0 MB")]
    [InlineData(long.MaxValue, "8.0 EB")]
    [InlineData(-5, "-5 B")]
    public void Sizes_of_downloads(long bytes, string expected) =>
        Assert.Equal(expected, DataSizeUtil.FormatDataSize(bytes, "{0:N1} {1}", "{0} {1}"));

    [Fact]
    public void The_frame_display_comes_and_goes()
    {
        using var test = new TestWorld();

        FPSDisplay.Show();
        FPSDisplay.Hide();
        var display = test.World.Scenes.FindObject(nameof(FPSDisplay))!;
        Assert.False(display.IsActive);
        FPSDisplay.Show();
        Assert.False(display.IsActive);
        FPSDisplay.Toggle();
        Assert.True(display.IsActive);
        test.AdvanceFrames(3);
    }

    private sealed class Plugin : NativePlugin
    {
        public Func<string> Answer { get; set; } = () => "";

        public override string GetMemorySnapshotJson() => Answer();

        public override string GetLightMemorySnapshotJson() => Answer();
    }

    private sealed class Keys(Dictionary<string, string> keys) : ICrashReporterImpl
    {
        public void LogException(Exception exception) { }

        public void Log(string? message) { }

        public void SetCustomKey(string key, string value) => keys[key] = value;

        public void SetUserId(string userId) { }
    }
}
