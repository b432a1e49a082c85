/*
 * Tests that low memory warnings unload assets with a pause between unloads, and not while the
 * responder is suspended. The local function sends a warning after a given time and returns the
 * number of unloads logged so far, so the expected numbers add up.
 */
using Lattix.Util.Logging;
using PDLX.Startup;

namespace Tests.AppCode.Startup;

public class LowMemoryResponderTests
{
    [Fact]
    public void Assets_are_unloaded_at_most_every_ten_seconds_and_never_during_a_race()
    {
        using var test = new TestWorld();
        // The unloads are counted from the engine's log, which these messages reach with this
        // switch.
        Log.SendLogsToEngineDebug = true;
        LowMemoryResponder.Initialize();

        Assert.Equal(1, WarnAndCountUnloads(afterSeconds: 0.0));
        Assert.Equal(1, WarnAndCountUnloads(afterSeconds: 3.0));
        LowMemoryResponder.Suspend();
        // The last unload was 14 seconds ago, so the suspension alone prevents this one.
        Assert.Equal(1, WarnAndCountUnloads(afterSeconds: 11.0));
        LowMemoryResponder.Resume();
        Assert.Equal(2, WarnAndCountUnloads(afterSeconds: 0.0));

        int WarnAndCountUnloads(double afterSeconds)
        {
            test.Advance(afterSeconds);
            test.World.ReportLowMemory();
            test.AdvanceFrames(2);
            return test.LogLines.Count(static line => line.Text.Contains("post-low-memory-unload", StringComparison.Ordinal));
        }
    }
}
