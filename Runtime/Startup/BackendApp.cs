/*
 * Holds the analytics switches in memory and gives an installation ID and token, which are made
 * from random bytes once and then read back from the preferences. Both getters go through Keep and
 * differ only in preference name and length. Nothing here waits: the tasks are already complete
 * when they are returned.
 */
namespace Lattix.Startup;

/// <summary>The local stand-in for the hosted services' library. An installation keeps its ID and token as long as its data.</summary>
public sealed class BackendApp : IBackendApp
{
    private const string InstallationIDPreference = "backendInstallationID";
    private const string InstallationTokenPreference = "backendInstallationToken";
    private const int IDBytes = 11;
    private const int TokenBytes = 32;

    public bool LogsVerbosely { get; set; }

    /// <summary>
    /// The initial true goes straight to the backing field, so the setter and its report do not run
    /// for it.
    /// </summary>
    public bool CollectsAnalytics
    {
        get;
        set
        {
            field = value;
            Report($"Analytics collection is {(value ? "on" : "off")}");
        }
    } = true;

    public bool StoresAnalytics
    {
        get;
        set
        {
            field = value;
            Report($"Analytics storage is {(value ? "granted" : "denied")}");
        }
    }

    /// <summary>The result that the next dependency check returns.</summary>
    public BackendDependencyStatus DependencyStatus { get; set; }

    public Task<BackendDependencyStatus> CheckAndFixDependenciesAsync() => Task.FromResult(DependencyStatus);

    public Task<string> GetInstallationTokenAsync() => Task.FromResult(Keep(InstallationTokenPreference, TokenBytes));

    public Task<string> GetInstallationIDAsync() => Task.FromResult(Keep(InstallationIDPreference, IDBytes));

    private static string Keep(string preference, int length)
    {
        var preferences = World.Current.Preferences;
        if (preferences.GetString(preference) is { Length: > 0 } kept)
            return kept;

        // Each byte gives two hex digits, so 11 bytes make an ID of 22 characters and 32 bytes a
        // token of 64.
        var made = Convert.ToHexStringLower(System.Security.Cryptography.RandomNumberGenerator.GetBytes(length));
        preferences.Set(preference, made);
        preferences.Save();
        return made;
    }

    private void Report(string change)
    {
        if (LogsVerbosely)
            Log.D(change);
    }
}
