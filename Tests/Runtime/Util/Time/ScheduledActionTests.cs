/*
 * Checks ScheduledAction, which runs an action once when a clock reaches a moment. Two times are
 * in play: the fake clock that decides whether the moment has come, and the TestWorld's time that
 * drives the timers. Advance moves both, ChangeTime moves the clock and posts a
 * TimeChangeNotification, and some tests move just one to pull them apart. The field runs counts
 * executions.
 */
using Lattix.Util.Device;
using Lattix.Util.Notifications;
using Lattix.Util.Threading;
using Lattix.Util.Time;

namespace Tests.Runtime.Util.Time;

public sealed class ScheduledActionTests : IDisposable
{
    private readonly TestWorld test = new();
    private readonly FakeTimeSource clock = new() { Now = DateTime.UnixEpoch };
    private int runs;

    public void Dispose() => test.Dispose();

    /// <summary>
    /// Both actions are due at the same notification. Whichever runs first cancels both, itself
    /// included, and the other must respect that although its turn in the same round is still to
    /// come.
    /// </summary>
    [Fact]
    public void An_action_cancelled_by_another_of_the_same_time_change_does_not_run()
    {
        var builder = new ScheduledAction.Builder(NotificationCenter.DefaultCenter, ThreadingUtil.Instance, clock, Skarnel.Instance);
        var actions = new ScheduledAction[2];
        for (var i = 0; i < actions.Length; i++)
            actions[i] = builder.Build(
                () =>
                {
                    runs++;
                    Array.ForEach(actions, action => action.Cancel());
                },
                TimeSpan.FromHours(1)
            );

        ChangeTime(TimeSpan.FromDays(1));

        Assert.Equal(1, runs);
    }

    [Fact]
    public void Runs_once_at_its_moment()
    {
        Build(TimeSpan.FromSeconds(2));

        Advance(1.9);
        Assert.Equal(0, runs);
        Advance(0.2);
        Assert.Equal(1, runs);
        // A later time change must not run a finished action again.
        ChangeTime(TimeSpan.FromDays(1));
        Assert.Equal(1, runs);
    }

    [Fact]
    public void A_timer_that_ends_early_waits_for_the_clock()
    {
        Build(TimeSpan.FromSeconds(1));
        // The clock is at 0.99 seconds when the timer of 1 second ends. The action must then wait
        // for the missing 0.01 seconds instead of running early.
        clock.Now += TimeSpan.FromSeconds(0.99);

        test.Advance(1);
        Assert.Equal(0, runs);
        Advance(0.1);
        Assert.Equal(1, runs);
    }

    [Fact]
    public void Measures_again_when_the_clock_jumps_or_the_player_comes_back()
    {
        Build(TimeSpan.FromHours(1));

        ChangeTime(TimeSpan.FromMinutes(59));
        Assert.Equal(0, runs);
        ChangeTime(TimeSpan.FromMinutes(-1));
        // The jumps leave 58 minutes passed. Another 61 seconds make 59:01, so 59 seconds are
        // still missing, although the single minute left after the first jump would be over.
        Advance(61);
        Assert.Equal(0, runs);
        clock.Now += TimeSpan.FromHours(1);
        test.World.SetFocus(false);
        Assert.Equal(0, runs);
        // Gaining focus makes the action measure again; losing it does not.
        test.World.SetFocus(true);
        Assert.Equal(1, runs);
    }

    /// <summary>
    /// A moment already past does not run while being built, nor by a timer. The next time change
    /// triggers it, even one with a jump of zero.
    /// </summary>
    [Fact]
    public void A_past_moment_waits_for_the_next_occasion_and_a_cancelled_one_for_none()
    {
        Build(TimeSpan.FromSeconds(-1));
        Build(TimeSpan.FromSeconds(1)).Cancel();

        Advance(2);
        Assert.Equal(0, runs);
        ChangeTime(TimeSpan.Zero);
        Assert.Equal(1, runs);
    }

    private ScheduledAction Build(TimeSpan delay) =>
        new ScheduledAction.Builder(NotificationCenter.DefaultCenter, ThreadingUtil.Instance, clock, Skarnel.Instance).Build(
            () => runs++,
            delay
        );

    private void Advance(double seconds)
    {
        // The clock goes first, so that a timer ending during the advance already finds the new
        // time.
        clock.Now += TimeSpan.FromSeconds(seconds);
        test.Advance(seconds);
    }

    /// <summary>
    /// No timer time passes here, so whatever runs was triggered by the notification.
    /// </summary>
    private void ChangeTime(TimeSpan jump)
    {
        clock.Now += jump;
        NotificationCenter.DefaultCenter.PostNotification(new TimeChangeNotification());
    }
}
