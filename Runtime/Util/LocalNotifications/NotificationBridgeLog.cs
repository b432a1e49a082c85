namespace Lattix.Util.LocalNotifications;

/// <summary>The log of a notification bridge: debug lines, until it is given a category.</summary>
internal sealed class NotificationBridgeLog
{
    public IssueType? IssueType { get; set; }

    public void Write(string message)
    {
        if (IssueType is null)
            Log.D(message);
        else
            IssueManager.LogIssue(IssueType, message);
    }
}
