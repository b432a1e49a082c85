using Lattix.Util.Notifications;

namespace Lattix.Util.Time;

/// <summary>
/// Announces a time change when the date has leapt between two frames. Frame timers stand still while the machine sleeps, so
/// scheduled actions would otherwise be late by the length of the sleep.
/// </summary>
internal sealed class SleepWatch : Component
{
    private static readonly TimeSpan ShortestSleep = TimeSpan.FromSeconds(5);

    private DateTimeOffset lastFrameAt;

    protected override void Start() => lastFrameAt = World.Time.GetUtcNow();

    protected override void Update()
    {
        var now = World.Time.GetUtcNow();
        var hasSlept = now - lastFrameAt > ShortestSleep;
        lastFrameAt = now;
        if (hasSlept)
            NotificationCenter.DefaultCenter.PostNotification(new TimeChangeNotification());
    }
}
