/*
 * Pretends to start the services: InitializeBackend sets the flag and posts the notification
 * within the call, and the analytics setters do nothing.
 */
using Lattix.Util.Notifications;

namespace Lattix.Startup;

/// <summary>A test double that starts nothing and returns what the test has set.</summary>
public sealed class MockBackendInitialization : IBackendInitialization
{
    public bool BackendInitialized { get; set; }

    public string? InstallationToken { get; set; }

    public string? InstallationID { get; set; }

    public void RunOnBackendInitialized(Action action) => throw new NotImplementedException();

    /// <summary>
    /// The flag is set before the post, so a listener already sees it as true.
    /// </summary>
    public void InitializeBackend()
    {
        BackendInitialized = true;
        NotificationCenter.DefaultCenter.PostNotification(IBackendInitialization.InitializedNotification, this);
    }

    public void SetAnalyticsCollectionEnabled(bool enabled) { }

    public void SetAnalyticsConsent(bool granted) { }
}
