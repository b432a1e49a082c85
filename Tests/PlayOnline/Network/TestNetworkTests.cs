/*
 * Checks the test world itself, on which the other tests rely for time and for separate devices.
 * One test runs two devices on one network and compares their IDs and dates, the other counts the
 * frames that pass while a worker is busy.
 */
using Lattix.Util.Device;
using Lattix.Util.Time;

namespace Tests.Play.Network;

public class TestNetworkTests
{
    [Fact]
    public void Two_devices_share_one_clock_and_keep_their_own_state_over_a_week()
    {
        using var network = new TestNetwork();
        var (first, second) = (network.StartDevice(), network.StartDevice());
        var (firstId, secondId) = (first.Play(IdOf), second.Play(IdOf));
        var began = network.Clock.GetUtcNow().UtcDateTime;

        // Just the second device is closed, yet the week must pass for the first one too, because
        // they share the clock.
        second.Restart(closedFor: TimeSpan.FromDays(7));
        first.Play(static game => game.Test.Advance(1.0));

        Assert.NotEqual(firstId, secondId);
        Assert.Equal(secondId, second.Play(IdOf));
        // Rounded to whole days, since the moments of play add a little to the seven.
        Assert.All([first, second], device => Assert.Equal(7, device.Play(_ => Math.Round((TimeUtil.CurrentDate - began).TotalDays))));

        static string IdOf(HeadlessGame game) => NativePlugin.Current.AndroidID!;
    }

    /// <summary>A test runs on a thread of the pool, a benchmark does not.</summary>
    [Theory]
    [InlineData(TaskCreationOptions.None)]
    [InlineData(TaskCreationOptions.LongRunning)]
    public async Task Time_stands_still_while_a_worker_is_busy(TaskCreationOptions thread)
    {
        // LongRunning asks the default scheduler for a thread outside the pool, so both kinds of
        // caller are covered.
        var frames = await Task.Factory.StartNew(CountFrames, CancellationToken.None, thread, TaskScheduler.Default);

        Assert.True(frames <= 1, $"{frames} frames");

        static long CountFrames()
        {
            using var test = new TestWorld();
            // The worker sleeps 100 ms of real time. If the world went on meanwhile, several
            // frames would be counted instead of at most one.
            test.Await(Task.Run(static () => Thread.Sleep(100)));
            return test.World.Clock.FrameCount;
        }
    }
}
