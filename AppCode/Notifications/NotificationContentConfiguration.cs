using Engine.Assets;

namespace PDLX.Notifications;

/// <summary>
/// What the game tells players who are away, and when. The beginning of an ID says which list it belongs to: "d1_", "return_",
/// "quote_", "crate_ready", "crate_forgotten", "free_crate" or "no_crate".
/// </summary>
public sealed class NotificationContentConfiguration : DataAsset
{
    /// <summary>For the first days.</summary>
    public List<Day1ReturnNotificationEntry> Day1ReturnNotifications { get; set; } = [];

    public List<ReturnNotificationEntry> ReturnNotifications { get; set; } = [];

    /// <summary>One after the other, in any order.</summary>
    public List<NotificationContentEntry> QuoteReturnNotifications { get; set; } = [];

    /// <summary>0 for no quotes.</summary>
    public float QuoteIntervalHours { get; set; } = 96f;

    // Of these lists chance takes one text each time, but all of those for a crate that waits.

    public List<NotificationContentEntry> CrateReadyNotifications { get; set; } = [];

    public List<ForgottenCrateNotificationEntry> ForgottenCrateNotifications { get; set; } = [];

    public List<NotificationContentEntry> FreeCrateNotifications { get; set; } = [];

    public List<NotificationContentEntry> NoCrateBeingOpenedNotifications { get; set; } = [];

    /// <summary>0 for none of them.</summary>
    public float NoCrateBeingOpenedDelayHours { get; set; } = 1f;
}

public class NotificationContentEntry
{
    public string Id { get; set; } = "";

    public string Title { get; set; } = "";

    public string Body { get; set; } = "";
}

public sealed class Day1ReturnNotificationEntry : NotificationContentEntry
{
    /// <summary>Only this launch of the game announces it.</summary>
    public int LaunchNumber { get; set; } = 1;

    public float DelayHours { get; set; }
}

public sealed class ReturnNotificationEntry : NotificationContentEntry
{
    public float DelayHours { get; set; }

    /// <summary>How often it comes, each time after the same delay.</summary>
    public int RepeatCount { get; set; } = 1;
}

/// <summary>"{crateName}" in the body stands for the crate.</summary>
public sealed class ForgottenCrateNotificationEntry : NotificationContentEntry
{
    public float DelayHoursAfterReady { get; set; }
}
