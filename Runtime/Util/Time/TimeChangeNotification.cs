using Lattix.Util.Notifications;

namespace Lattix.Util.Time;

/// <summary>Posted when the game clock has jumped, so that timers can be recomputed.</summary>
public sealed class TimeChangeNotification() : Notification(nameof(TimeChangeNotification), null);
