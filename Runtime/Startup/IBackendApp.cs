namespace Lattix.Startup;

public enum BackendDependencyStatus
{
    Available = 0,
    Unavailable = 1,
}

/// <summary>The library of the hosted services, as far as the start needs it.</summary>
public interface IBackendApp
{
    bool LogsVerbosely { get; set; }

    /// <summary>Whether the collected events may leave the device at all.</summary>
    bool CollectsAnalytics { get; set; }

    /// <summary>Whether the player allows analytics to store data on the device.</summary>
    bool StoresAnalytics { get; set; }

    /// <summary>Checks what the services need on this device, and repairs what it can.</summary>
    Task<BackendDependencyStatus> CheckAndFixDependenciesAsync();

    /// <summary>Proves to the services that a call comes from this installation.</summary>
    Task<string> GetInstallationTokenAsync();

    Task<string> GetInstallationIDAsync();
}
