/*
 * Simulates several app launches on one device and reads which funnel events each sends. A launch
 * gets a new test world and a new recorder but the same platform, so progress stored on the device
 * is what links one launch to the next.
 */
using Engine.Platform;
using Lattix.Analytics;

namespace Tests.Runtime.Analytics;

public sealed class UserFunnelLoggerTests : IDisposable
{
    private readonly HeadlessPlatform device = new();

    public void Dispose() => device.Dispose();

    [Fact]
    public void The_launch_is_reported_once_until_the_funnel_is_over()
    {
        Assert.Equal(["App Launched"], Launch());
        Assert.Empty(Launch());
        Assert.Equal(["New User Flow Exited"], Launch(UserFunnelLogger.ExitFunnel));
        Assert.Equal(["App Launched"], Launch());
        Assert.Equal(["App Launched"], Launch());
    }

    [Fact]
    public void A_later_step_first_sends_those_before_it_and_none_is_sent_twice()
    {
        // "b" pulls in the earlier "a", the later request for "a" adds nothing, and a step outside
        // the order is dropped.
        Assert.Equal(["App Launched", "a", "b"], Launch(static () => Reach("b", "a", "unknown")));
        Assert.Equal(["c", "d"], Launch(static () => Reach("d")));
        Assert.Equal(
            UserFunnelLogger.CompleteToken,
            File.ReadAllText(Path.Combine(device.PersistentDataPath, UserFunnelLogger.FunnelFile))
        );

        static void Reach(params string[] steps)
        {
            // Steps are activated before the order is known, so they have to wait for it.
            Array.ForEach(steps, UserFunnelLogger.ActivateFunnelEvent);
            UserFunnelLogger.SetUserFunnelOrder(["a", "b", "c", "d"]);
        }
    }

    private List<string> Launch(Action? play = null)
    {
        using var test = new TestWorld(device);
        var analytics = new RecordingAnalytics();
        AnalyticsManager.AnalyticsInstance = analytics;
        UserFunnelLogger.AppLaunch();
        play?.Invoke();
        return analytics.Lines;
    }
}
