using System.Runtime.CompilerServices;
using Engine.Json;
using Lattix.Saving.Backings;
using Lattix.Saving.DataStorage;
using Lattix.Saving.Identities;
using Lattix.Saving.Management;
using Lattix.Startup;
using Lattix.Util.Device;
using Lattix.Util.Notifications;
using Lattix.Util.Time;

namespace Lattix.Saving;

/// <summary>
/// The part of the save manager that needs no record types: the application's life cycle, synchronisation, accounts and reset. The
/// work is done by the classes in <c>Management</c>; <see cref="SaveManager{TSaveGame,TMainData,TGameData}"/> adds loading and saving.
/// Everything runs on the main thread.
/// </summary>
public abstract partial class SaveManager : AbstractSaveManager
{
    public const string RecoveryDataConflictKey = "RecoveryData";

    private const string AlreadyLoggedExceptionDataKey = "AlreadyLoggedExceptionDataKey";
    private const int PauseSavePriority = 10;

    /// <summary>After a longer pause another device may have played on.</summary>
    private const double PauseSynchronizeSeconds = 900;

    private readonly LinkedSessions sessions;
    private readonly IdentityLinker linker;
    private readonly WriteFailureNotice writeFailureNotice;
    private long? pausedAtMillis;

    private protected SaveManager(
        SaveBacking backing,
        NotificationCenter notificationCenter,
        IThreadingUtil threadingUtil,
        int currentAppVersion,
        int minAppVersion
    )
    {
        NotificationCenter = notificationCenter;
        Context = new SaveContext(threadingUtil, currentAppVersion, DisplayMessage, ReportIncompatibleVersion);
        MinAppVersion = minAppVersion;
        if (!backing.Supported)
        {
            SaveLog.Write("Provided backing is not supported. Using a local file backing.");
            backing = new LocalFileSaveBacking(new SaveFolder(new TestEnvironmentInstance()));
        }

        Recovery = new SaveRecovery(Context, ForceReloadSaveData);
        Synchronizer = new SaveSynchronizer(Context, Recovery, LoadAfterSync);
        sessions = new LinkedSessions(Context, this, () => linker!.IsAdding);
        linker = new IdentityLinker(Context, this, Synchronizer, sessions, notificationCenter);
        writeFailureNotice = new WriteFailureNotice(Context, SaveAgainAsync);
        Backing = backing;
    }

    /// <summary>The manager that has been initialised; null before that.</summary>
    public static SaveManager? Instance => AbstractInstance as SaveManager;

    /// <summary>Setting it loads nothing; the next save goes to the new backing.</summary>
    public sealed override SaveBacking Backing
    {
        get => Context.Backing;
        set
        {
            Context.Backing?.SignInRevoked -= linker.OnSignInRevoked;
            Context.Backing?.WriteFailureChanged -= writeFailureNotice.OnWriteFailureChanged;
            Context.Backing = value;
            value.ConflictHandler = HandleConflict;
            value.StoreProgress = StoreProgress;
            value.CanDiscardAnonymousUserData = CanDiscardAnonymousUserData;
            value.SignInRevoked += linker.OnSignInRevoked;
            value.WriteFailureChanged += writeFailureNotice.OnWriteFailureChanged;
        }
    }

    /// <summary>A version code: 1.2.3 is 10203.</summary>
    public int CurrentAppVersion => Context.AppVersion;

    /// <summary>The code of the oldest version that may load what this one saves.</summary>
    public int MinAppVersion { get; }

    /// <summary>When the last synchronisation succeeded, in local time.</summary>
    public DateTime LastSync
    {
        get => LastSyncPreference.Read();
        set => LastSyncPreference.Write(value);
    }

    /// <summary>At most one provider besides the anonymous one is linked; signing in with another replaces it.</summary>
    public bool OnlyOneIdentityProviderAllowed
    {
        get => Context.AllowsOnlyOneProvider;
        set => Context.AllowsOnlyOneProvider = value;
    }

    public IReadOnlyCollection<IdentityProvider> IdentityProviders => Context.Providers.Values;

    protected NotificationCenter NotificationCenter { get; }

    protected IThreadingUtil ThreadingUtil => Context.Threading;

    private protected SaveContext Context { get; }

    private protected SaveSynchronizer Synchronizer { get; }

    private protected SaveRecovery Recovery { get; }

    public static void MarkExceptionAsLogged(Exception? exception) => exception?.Data[AlreadyLoggedExceptionDataKey] = true;

    public static bool WasExceptionAlreadyLogged(Exception? exception) => exception?.Data[AlreadyLoggedExceptionDataKey] is true;

    /// <summary>Whether they are two games, and not two versions of one.</summary>
    public static bool SaveIDsDiffer(GameDataBase local, GameDataBase remote)
    {
        SaveLog.Write($"Checking if Save IDs differ: local={local.SaveID}, remote={remote.SaveID}");
        return local.SaveID != remote.SaveID;
    }

    public static bool IsRecoveryConflict(string? conflictKey) => conflictKey == RecoveryDataConflictKey;

    public static void DebugLog(
        string message,
        [CallerMemberName] string caller = "",
        [CallerFilePath] string file = "",
        [CallerLineNumber] int line = 0
    ) => SaveLog.Write(message, caller, file, line);

    /// <summary>For tests: drops the current game of the initialised manager, or installs this one when there is none.</summary>
    public static void ResetInstanceForTest(SaveManager mockedInstance)
    {
        if (Instance is { } existing)
            existing.ClearCurrentGame();
        else
            AbstractInstance = mockedInstance;
    }

    /// <summary>For tests: takes over what the backing holds, as after a synchronisation.</summary>
    public static void LoadDataForTest() => Instance?.LoadAfterSync(new SyncSnapshot(null, null, MergeData: true));

    /// <summary>Loads the save, or makes a new game, and makes it current. Called once.</summary>
    public virtual void Initialize()
    {
        SaveLog.Write("Initializing SaveManager");
        if (AbstractInstance is not null)
            throw new InvalidOperationException("Re-initializing SaveManager is not supported.");

        Skarnel.Instance.RunOnPause(OnPause, PauseSavePriority);
        Skarnel.Instance.OnResume += OnResume;
        Skarnel.Instance.OnShutdown += OnShutdown;
        AbstractInstance = this;
        LoadAtStart();
    }

    public override SaveResult SaveData() => Save(force: false, Backing.PutData);

    public override Task<SaveSyncResult> SaveDataAsync(bool synchronize, bool force) => SaveAsync(synchronize, force, Backing.PutData);

    public override Task<SaveSyncResult> SaveInBackgroundAsync(bool synchronize) =>
        SaveAsync(synchronize, force: false, Backing.PutDataInBackground);

    /// <summary>Saves and uploads before the player leaves the game, for a store page for example.</summary>
    public void SaveOnLeave()
    {
        WillSaveForPause();
        var saving = SaveDataAsync(synchronize: true, force: false);
        AsyncUtil.FireAndForget(saving);
        if (Synchronizer.IsRunning)
            World.Current.DelayQuit(saving);
    }

    /// <param name="syncAgainEvenIfAlreadySyncing">While a synchronisation runs, queue another one instead of answering with an error.</param>
    public Task<SyncResult> SynchronizeAsync(bool syncAgainEvenIfAlreadySyncing) =>
        Synchronizer.RequestAsync(syncAgainEvenIfAlreadySyncing);

    /// <inheritdoc cref="SynchronizeAsync"/>
    public void Synchronize(bool syncAgainEvenIfAlreadySyncing, Action<SyncResult>? resultListener) =>
        AsyncUtil.FireAndForget(ReportAsync(SynchronizeAsync(syncAgainEvenIfAlreadySyncing), SyncResult.Error, resultListener));

    public override Task<SyncResult> WaitForSyncToComplete(bool synchronize) =>
        Synchronizer.Running ?? (synchronize ? SynchronizeAsync(false) : Task.FromResult(SyncResult.Success));

    public override void ExpectChangeDuringSync(Action<ISaveGameBase, bool> change) => Synchronizer.ExpectedChanges += change;

    /// <summary>Answers the conflict that was presented under this key, and synchronises again to apply the answer.</summary>
    public Task<SyncResult> ResolveAsync(bool useRemoteData, string? resolveKey, bool manualResolution)
    {
        SaveLog.Write(
            $"{nameof(ResolveAsync)} {nameof(useRemoteData)}={useRemoteData} {nameof(resolveKey)}={resolveKey} {nameof(manualResolution)}={manualResolution}"
        );
        Context.Conflict.Answer = new ConflictAnswer(resolveKey, useRemoteData, manualResolution);
        return SynchronizeAsync(true);
    }

    /// <summary>Registers the provider, and links it or restores its session when its state allows.</summary>
    public void AddIdentityProvider(IdentityProvider provider) => linker.Add(provider);

    /// <returns>False when a provider with its key is registered already.</returns>
    public bool RegisterIdentityProviderOnce(IdentityProvider provider) => linker.RegisterOnce(provider);

    /// <summary>Links a provider that is signed in, and lets go of one that is not. Failures are logged.</summary>
    public void AddOrRemoveProvider(IdentityProvider provider) => linker.StartAddOrRemove(provider);

    /// <summary>Links a provider that is signed in, and lets go of one that is not.</summary>
    public Task<SyncResult> AddOrRemoveProviderAsync(IdentityProvider provider) => linker.AddOrRemoveAsync(provider);

    /// <summary>Links the provider without asking whose game this is.</summary>
    public Task<SyncResult> AddIdentityProviderAsync(IdentityProvider provider) => linker.AddAsync(provider);

    /// <summary>Detaches the provider's identity from the cloud user. The provider stays registered.</summary>
    public void RemoveIdentityProvider(IdentityProvider provider) => linker.Remove(provider);

    /// <summary>Restores the sessions of the accounts that the current game is linked to.</summary>
    public void ReconcileIdentityProvidersWithLinkedSaveData() => sessions.RestoreLinkedSessions();

    /// <inheritdoc cref="LinkedSessions.PruneUnusedLinkedIdentities"/>
    public bool PruneUnusedLinkedIdentities() => sessions.PruneUnusedLinkedIdentities();

    /// <summary>Prompts the player when the current game is linked to an account that is not signed in.</summary>
    public void DisplaySignInRequiredForLinkedIdentityIfNeeded() => sessions.PromptForMissingSignIn();

    /// <summary>The first registered provider of that type.</summary>
    public T? GetIdentityProvider<T>()
        where T : IdentityProvider => IdentityProviders.OfType<T>().FirstOrDefault();

    public override Task<SyncResult> LinkAccountAsync(IdentityProvider provider) => linker.LinkAsync(provider);

    public override Task UnlinkAccountAsync(IdentityProvider identityProvider) => linker.UnlinkAsync(identityProvider);

    public override Task<SyncResult> SwitchCurrentIdentityProviderAccount() =>
        new AccountSwitch(Context, this, Synchronizer, linker, ClearCurrentGame, ForceReloadSaveData).RunAsync();

    /// <summary>Whether the game is linked to an account that the player is not signed in to.</summary>
    public bool CheckForSignInError() => sessions.HasSignInError();

    public override void RestoreUser() => linker.RetrySignIn();

    public override void SignOutAndResetGame() => ThreadingUtil.RunOnEngineMainThread(() => ResetGame(logout: true), immediate: true);

    /// <summary>Nothing is saved from now until the game ends.</summary>
    public void DisableSaving() => Context.IsSavingDisabled = true;

    public void ResetGameWithoutSignOut() => ResetGame(logout: false);

    /// <summary>Replaces the current game by a new one.</summary>
    public abstract void MakeNewSaveGame();

    /// <summary>Replaces the current game by the stored one.</summary>
    public abstract void ForceReloadSaveData();

    private protected abstract void LoadAtStart();

    /// <summary>Takes over what a synchronisation has left in the backing.</summary>
    private protected abstract void LoadAfterSync(SyncSnapshot snapshot);

    private protected abstract ConflictResolution HandleConflict(
        string? localRecord,
        string? remoteRecord,
        string? conflictKey,
        SaveConflictScenario scenario
    );

    /// <summary>Saves the running game if it holds progress that is not stored yet.</summary>
    private protected abstract void StoreProgress();

    private protected abstract void ClearCurrentGame();

    /// <summary>Replaces the running game between the two reload notifications.</summary>
    private protected void Reload(string because, int reason, Action replaceGame)
    {
        var userInfo = new JsonMap { [DataReloadReasonKey] = reason };
        SaveLog.Write($"Sending DataWillReloadNotification because {because}");
        NotificationCenter.PostNotification(DataWillReloadNotification, this, userInfo);
        Context.Conflict.Clear();
        replaceGame();
        DataDidReload();
        SaveLog.Write("Sending DataDidReloadNotification");
        NotificationCenter.PostNotification(DataDidReloadNotification, this, userInfo);
    }

    /// <param name="putData">Hands the record text to the backing.</param>
    private protected abstract SaveResult Save(bool force, Action<string> putData);

    /// <summary>Whether an anonymous player's game may be dropped when they sign in to an existing account.</summary>
    protected virtual bool CanDiscardAnonymousUserData() => true;

    /// <summary>Signs a new anonymous user in after a reset.</summary>
    protected virtual void AutomaticallyRecreateUserOnReset(IdentityProvider provider) => AddOrRemoveProvider(provider);

    /// <summary>The last chance to write into the game before the save on pause or quit.</summary>
    protected virtual void WillSaveForPause() { }

    /// <summary>The game has been replaced; observers are told next.</summary>
    protected virtual void DataDidReload() { }

    private async Task<SaveSyncResult> SaveAsync(bool synchronize, bool force, Action<string> putData)
    {
        var saved = Save(force, putData);

        // What the device does not take can still reach the cloud.
        var isUploadable = saved == SaveResult.Success || (saved == SaveResult.PersistenceException && Backing.WriteFailure is not null);
        if (!synchronize || !isUploadable)
            return (SaveSyncResult)saved;

        var synchronized = await SynchronizeAsync(true);
        return saved == SaveResult.Success ? (SaveSyncResult)synchronized : (SaveSyncResult)saved;
    }

    /// <summary>Stores the game whether it has changed or not.</summary>
    private Task SaveAgainAsync() => SaveAsync(synchronize: false, force: true, Backing.PutDataInBackground);

    private void ResetGame(bool logout)
    {
        // Whoever signs out agrees to leave the game, but not that it is gone for good.
        try
        {
            if (HasCurrentSaveGame && Backing.HasUnsynchronizedData && SaveCurrentDataToString() is { } unsynchronized)
                Backing.KeepCopy(unsynchronized, KeptSaveReason.Foreign);
        }
        catch (Exception refusal) when (refusal is IOException or UnauthorizedAccessException)
        {
            // On a full disk, the player could otherwise neither sign out nor delete the account.
            Log.W($"The game that the player leaves cannot be kept: {refusal.Message}");
        }

        Reload(
            "we are signing out",
            DataReloadReasonLogout,
            () =>
            {
                if (logout)
                    linker.LogOutOfAll();
                Backing.WipeData();
                Backing.ConsumeLoadError();
                MakeNewSaveGame();
                LastSync = default;

                var anonymous = IdentityProviders.FirstOrDefault(static provider => provider.IsAnonymous);
                SaveLog.Write(anonymous is null ? "No anonymous provider to re-add" : "Re-adding anonymous provider");
                if (anonymous is not null)
                    AutomaticallyRecreateUserOnReset(anonymous);
            }
        );
    }

    private void OnPause()
    {
        pausedAtMillis = TimeManager.GetElapsedRealtime();
        SaveOnLeave();
    }

    private void OnResume()
    {
        var pausedMillis = TimeManager.GetElapsedRealtime() - pausedAtMillis;
        pausedAtMillis = null;
        if (Backing.SupportsSyncing && pausedMillis > PauseSynchronizeSeconds * 1000)
            AsyncUtil.FireAndForget(SynchronizeAsync(true));
    }

    /// <summary>Closing the window pauses first, and that save is the one that is uploaded. No frame is left for another upload.</summary>
    private void OnShutdown()
    {
        if (pausedAtMillis is null)
            WillSaveForPause();
        SaveData();

        // Worker threads end with the process, and the record of an upload that has just finished may still wait for one.
        try
        {
            Backing.Flush();
        }
        catch (Exception failure) when (failure is IOException or UnauthorizedAccessException)
        {
            Log.Ex(failure);
        }
    }
}
