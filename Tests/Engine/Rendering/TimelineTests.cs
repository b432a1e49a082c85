/*
 * Plays a timeline of one pose track and three signals, and checks when the signals are emitted.
 * One player goes through playing, a jump to its end, a jump while stopped and a second run, and
 * the list of heard signals grows across these steps.
 */
using Engine.Rendering.Timelines;

namespace Tests.Engine.Rendering;

public class TimelineTests
{
    [Fact]
    public void Signals_come_once_and_in_order_also_when_the_end_is_jumped_to()
    {
        using var test = new TestWorld();
        var target = test.Scene.Create("camera");
        var player = test.Scene.Create("intro").AddComponent<TimelinePlayer>();
        player.Tracks =
        [
            new PoseTrack(target.Transform, new PoseKey(0f, Vector3.Zero, default), new PoseKey(4f, new Vector3(8f, 0f, 0f), default)),
        ];
        player.Signals =
        [
            new TimelineSignal("Begun", 0f),
            new TimelineSignal("FinalCameraStarted", 3f),
            new TimelineSignal("IntroFinished", 4f),
        ];
        var heard = new List<string>();
        player.SignalEmitted += heard.Add;

        player.Play();
        test.Advance(1);
        Assert.Equal(["Begun"], heard);
        Assert.InRange(target.Transform.Position.X, 1f, 3f);

        // The jump passes over the signals at 3 and 4 seconds; both must still come, in order of
        // time.
        player.Time = player.Duration;
        test.AdvanceFrames(1);
        Assert.Equal(["Begun", "FinalCameraStarted", "IntroFinished"], heard);
        Assert.Equal(8f, target.Transform.Position.X, 3);
        Assert.False(player.IsPlaying);

        // A player that has stopped emits nothing when its time is set.
        player.Time = player.Duration;
        test.Advance(1);
        Assert.Equal(3, heard.Count);

        // Playing after the end begins anew, so the three signals come again: 3 + 3 = 6.
        player.Play();
        test.Advance(5);
        Assert.Equal(6, heard.Count);
    }
}
