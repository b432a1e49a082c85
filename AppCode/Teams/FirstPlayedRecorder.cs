/*
 * Gives a member a first-played time at most once. RecordIfUnset writes it at once if server time
 * is in use, and otherwise parks the member with an elapsed-realtime stamp. OnTimestampChanged
 * then converts that stamp when a server-time source appears, and ends the wait.
 */
using Lattix.Util.Notifications;
using Lattix.Util.Time;

namespace PDLX.Teams;

/// <summary>Notes when the player first played. While the game runs on the device's clock, the moment is noted once server time has arrived.</summary>
public sealed class FirstPlayedRecorder(ITimeSource time, NotificationCenter notifications)
{
    private TeamMemberData? waiting;
    private Timestamp moment;

    public void RecordIfUnset(TeamMemberData member)
    {
        // The default DateTime means that nothing has been noted yet.
        if (member.FirstPlayedTime != default)
            return;

        if (!time.UsingDeviceTime && TimeManager.Instance.HasServerTime())
        {
            member.FirstPlayedTime = time.Now;
            return;
        }

        waiting = member;
        // Elapsed realtime does not depend on the wall clock, so the later conversion yields the
        // moment of this call, not the moment when server time arrived.
        moment = Timestamp.NewElapsedRealtimeTimestamp();
        notifications.AddObserver(OnTimestampChanged, TimeManager.TimestampChangedNotification, null);
    }

    private void OnTimestampChanged(Notification notification)
    {
        var clock = TimeManager.Instance;
        if (
            waiting is null
            || time.UsingDeviceTime
            || clock.AnySourceForTimestampType(Timestamp.TimestampType.ServerTime) is not { } source
        )
            return;

        waiting.FirstPlayedTime = TimeUtil.ConvertMillisecondsSince1970ToDateTime(
            clock.ConvertElapsedRealtime(moment, source).TimestampMillis
        );
        waiting = null;
        notifications.RemoveObserver(this);
    }
}
