namespace Lattix.Startup;

/// <summary>Starts the hosted services, and tells when they run.</summary>
public interface IBackendInitialization
{
    /// <summary>At once when they run already.</summary>
    void RunOnBackendInitialized(Action action);

    bool BackendInitialized { get; }

    string? InstallationToken { get; }

    string? InstallationID { get; }

    void InitializeBackend();

    void SetAnalyticsCollectionEnabled(bool enabled);

    void SetAnalyticsConsent(bool granted);
}
