/*
 * Brings up the hosted services in the background and tells the rest of the game when they can be
 * used. InitializeBackend sets up crash reports first, then starts a chain: dependency check, flag
 * and notification, pending actions, push token, and last the installation token and ID.
 * BackendInitialized decides whether an action runs at once or waits in the queue. Two
 * notifications mark the two stages, so a listener that needs the installation data must wait for
 * the second one.
 */
using Lattix.Analytics;
using Lattix.GameData;
using Lattix.IDs;
using Lattix.PushNotifications;
using Lattix.Util.Notifications;

namespace Lattix.Startup;

/// <inheritdoc cref="IBackendInitialization"/>
public sealed class BackendInitialization(
    IBackendApp backend,
    PushManager pushManager,
    IBackendMessagingImpl messaging,
    GameplayConfigurationConstantsManager constantsManager,
    IVornickIDsDataSource ids,
    NotificationCenter notificationCenter
) : IBackendInitialization
{
    /// <summary>
    /// Posted when <see cref="InstallationID"/> and <see cref="InstallationToken"/> have been fetched, or their fetch has failed.
    /// </summary>
    public const string InstallationsInitializedNotification = "BackendInstallationsInitialized";

    private readonly Queue<Action> pendingActions = [];
    private bool followsDeviceID;

    public bool BackendInitialized { get; private set; }

    public string? InstallationToken { get; private set; }

    public string? InstallationID { get; private set; }

    public void RunOnBackendInitialized(Action action)
    {
        // When the services are up, the action runs inside this call and its exception reaches the
        // caller; a queued one runs later, and its exception is only logged.
        if (BackendInitialized)
            action();
        else
            pendingActions.Enqueue(action);
    }

    public void InitializeBackend()
    {
        backend.LogsVerbosely = constantsManager.Constants.UseSDKDebugLogging;
        // Crash reports do not depend on the dependency check, so they get their user ID even if
        // that check fails.
        InitializeCrashReport();
        if (BackendInitialized)
            Log.E("Attempted to initialize Backend multiple times!");
        else
            AsyncUtil.FireAndForget(StartAsync());
    }

    public void SetAnalyticsCollectionEnabled(bool enabled) => backend.CollectsAnalytics = enabled;

    public void SetAnalyticsConsent(bool granted) => backend.StoresAnalytics = granted;

    private void InitializeCrashReport()
    {
        UpdateCrashReportUserID();
        // InitializeBackend may be called again; the flag keeps a second listener from being
        // registered.
        if (followsDeviceID)
            return;

        followsDeviceID = true;
        ids.RegisterIDChangeListener(VornickIDType.VornickDeviceID, UpdateCrashReportUserID);
    }

    private void UpdateCrashReportUserID()
    {
        // While the device ID is null or empty, the user ID that was set last stays.
        if (ids[VornickIDType.VornickDeviceID] is { Length: > 0 } id)
            CrashReporter.SetUserId(id);
    }

    private async Task StartAsync()
    {
        if (await TryInitializeBackendAsync())
            await InitializeInstallationDataAsync();
    }

    /// <summary>Starts the services. After a failure the game runs without them, and pending actions never run.</summary>
    private async Task<bool> TryInitializeBackendAsync()
    {
        try
        {
            if (await InitializeBackendAsync())
                return true;

            Log.W("Backend initialization result is 'false'");
        }
        catch (OperationCanceledException)
        {
            Log.W("Backend initialization canceled");
        }
        catch (Exception failure)
        {
            Log.E("Backend initialization faulted");
            Log.Ex(failure);
        }

        return false;
    }

    private async Task<bool> InitializeBackendAsync()
    {
        Log.D("Start Backend Initialization", logToCrashReport: true);
        var status = await backend.CheckAndFixDependenciesAsync();
        if (status != BackendDependencyStatus.Available)
        {
            Log.E($"Could not resolve all Backend dependencies: {status}");
            return false;
        }

        Log.D("Backend dependency check complete", logToCrashReport: true);
        // Set before the notification and the queue, so an action handed over by a listener or by
        // a pending action runs at once instead of joining the queue.
        BackendInitialized = true;
        LattixAnalyticsEvents.SetAppVersion(World.Current.Platform.AppVersion);
        notificationCenter.PostNotification(IBackendInitialization.InitializedNotification, this);
        RunPendingActions();

        pushManager.AutoEnablePushes();
        // The push token is awaited only if pushes are on after the call above, and the
        // installation data waits for it.
        if (pushManager.PushesEnabled)
            pushManager.SetBackendMessagingToken(await messaging.GetTokenAsync());
        return true;
    }

    /// <summary>Runs the pending actions; an exception in one does not stop the others.</summary>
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
            // The token comes first: if fetching the ID then fails, the token is set and the ID
            // stays null. The finally block posts in either case, so listeners must check for
            // null.
            InstallationToken = await backend.GetInstallationTokenAsync();
            InstallationID = await backend.GetInstallationIDAsync();
        }
        finally
        {
            notificationCenter.PostNotification(InstallationsInitializedNotification, this);
        }
    }
}
