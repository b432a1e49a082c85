using Lattix.Util.Notifications;

namespace Lattix.Util.Time;

/// <summary>The game clock has jumped; whoever waits for a moment measures again.</summary>
public sealed class TimeChangeNotification() : Notification(nameof(TimeChangeNotification), null);
