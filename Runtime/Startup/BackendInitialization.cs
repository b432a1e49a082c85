using Lattix.GameData;
using Lattix.IDs;

namespace Lattix.Startup;

/// <inheritdoc cref="IBackendInitialization"/>
public sealed class BackendInitialization(
    IBackendApp backend,
    GameplayConfigurationConstantsManager constantsManager,
    IVornickIDsDataSource ids,
    NotificationCenter notificationCenter) : IBackendInitialization
{
    /// <summary>Posted when <see cref="InstallationID"/> and <see cref="InstallationToken"/> are as good as they get.</summary>
    public const string InstallationsInitializedNotification = "BackendInstallationsInitialized";

    private readonly Queue<Action> pendingActions = [];
    private bool followsDeviceID;

    public bool BackendInitialized { get; private set; }

    public string? InstallationToken { get; private set; }

    public string? InstallationID { get; private set; }

    public void RunOnBackendInitialized(Action action)
    {
        if (BackendInitialized)
            action();
        else
            pendingActions.Enqueue(action);
    }

    public void InitializeBackend()
    {
        backend.LogsVerbosely = constantsManager.Constants.UseSDKDebugLogging;
        InitializeCrashReport();
        if (BackendInitialized)
            Log.E("Attempted to initialize Backend multiple times!");
        else
            AsyncUtil.FireAndForget(InitializeBackendAsync());
    }

    public void SetAnalyticsCollectionEnabled(bool enabled) => backend.CollectsAnalytics = enabled;

    public void SetAnalyticsConsent(bool granted) => backend.StoresAnalytics = granted;

    private void InitializeCrashReport()
    {
        UpdateCrashReportUserID();
        if (followsDeviceID)
            return;

        followsDeviceID = true;
        ids.RegisterIDChangeListener(VornickIDType.VornickDeviceID, UpdateCrashReportUserID);
    }

    private void UpdateCrashReportUserID()
    {
        if (ids[VornickIDType.VornickDeviceID] is { Length: > 0 } id)
            CrashReporter.SetUserId(id);
    }

    private async Task InitializeBackendAsync()
    {
        Log.D("Start Backend Initialization", logToCrashReport: true);
        var status = await backend.CheckAndFixDependenciesAsync();
        if (status != BackendDependencyStatus.Available)
        {
            Log.E($"Could not resolve all Backend dependencies: {status}");
            return;
        }

        Log.D("Backend dependency check complete", logToCrashReport: true);
        BackendInitialized = true;
        notificationCenter.PostNotification(IBackendInitialization.InitializedNotification, this);
        RunPendingActions();
        await InitializeInstallationDataAsync();
    }

    /// <summary>One that fails keeps none of the others from running.</summary>
    private void RunPendingActions()
    {
        while (pendingActions.TryDequeue(out var action))
        {
            try
            {
                action();
            }
            catch (Exception failure)
            {
                Log.Ex(failure);
            }
        }
    }

    private async Task InitializeInstallationDataAsync()
    {
        try
        {
            InstallationToken = await backend.GetInstallationTokenAsync();
            InstallationID = await backend.GetInstallationIDAsync();
        }
        finally
        {
            notificationCenter.PostNotification(InstallationsInitializedNotification, this);
        }
    }
}
