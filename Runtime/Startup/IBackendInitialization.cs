namespace Lattix.Startup;

/// <summary>Starts the third-party hosted services.</summary>
public interface IBackendInitialization
{
    /// <summary>Posted once the services can be used.</summary>
    const string InitializedNotification = "BackendInitializationInitialized";

    /// <summary>Runs the action at once, or as soon as the services can be used. Without them it never runs.</summary>
    void RunOnBackendInitialized(Action action);

    bool BackendInitialized { get; }

    /// <summary>Null until the services have given one.</summary>
    string? InstallationToken { get; }

    /// <summary>Null until the services have given one.</summary>
    string? InstallationID { get; }

    /// <summary>Returns at once; the services come up in the background.</summary>
    void InitializeBackend();

    void SetAnalyticsCollectionEnabled(bool enabled);

    void SetAnalyticsConsent(bool granted);
}
