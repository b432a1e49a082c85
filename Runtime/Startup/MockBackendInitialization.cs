using Lattix.Util.Notifications;

namespace Lattix.Startup;

/// <summary>Starts nothing: a test says what the services would have said.</summary>
public sealed class MockBackendInitialization : IBackendInitialization
{
    public bool BackendInitialized { get; set; }

    public string? InstallationToken { get; set; }

    public string? InstallationID { get; set; }

    public void RunOnBackendInitialized(Action action) => throw new NotImplementedException();

    public void InitializeBackend()
    {
        BackendInitialized = true;
        NotificationCenter.DefaultCenter.PostNotification(IBackendInitialization.InitializedNotification, this);
    }

    public void SetAnalyticsCollectionEnabled(bool enabled) { }

    public void SetAnalyticsConsent(bool granted) { }
}
