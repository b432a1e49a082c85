using Lattix.Saving.Backings;
using Lattix.Saving.Identities;

namespace Lattix.Saving;

/// <summary>The save manager as services and sign-in flows see it, without the game's own record types.</summary>
public abstract class AbstractSaveManager
{
    public const string CurrentGameWillChangeNotification = "SaveManagerCurrentGameWillChange";

    /// <summary>Carries the new current game, or null, under <see cref="NewGameKey"/>.</summary>
    public const string CurrentGameChangedNotification = "SaveManagerCurrentGameChanged";

    public const string NewGameKey = "NewGame";

    /// <summary>The running game is about to be replaced. Carries the reason under <see cref="DataReloadReasonKey"/>.</summary>
    public const string DataWillReloadNotification = "SaveManagerDataWillReload";

    public const string DataDidReloadNotification = "SaveManagerDataDidReload";
    public const string DataReloadReasonKey = "DataReloadReason";
    public const int DataReloadReasonLogout = 1;
    public const int DataReloadReasonSync = 2;

    /// <summary>Posted by the game before it asks the player to choose between two saves.</summary>
    public const string ConflictSceneWillDisplayNotification = "SaveManagerConflictSceneWillDisplay";

    public event EventHandler? CurrentSingleIdentityProviderChanged;

    public enum SaveResult
    {
        Success = 0,

        /// <summary>Saving is refused for now, for example while a conflict is unresolved.</summary>
        Error = 1,

        NotRequired = 2,
        PersistenceException = 3,
        ValidationError = 4,
    }

    public enum SyncResult
    {
        Success = 0,

        /// <summary>Stopped to let the player choose.</summary>
        Conflict = 5,

        /// <summary>The exchange with the server failed.</summary>
        Failed = 6,

        /// <summary>Not started, timed out, or an identity operation failed.</summary>
        Error = 7,

        IdentityInUse = 8,
        LoginRequired = 9,
    }

    /// <summary>The result of saving, or of the synchronisation after it. The numbers are those of the two other results.</summary>
    public enum SaveSyncResult
    {
        Success = 0,
        SaveError = 1,
        SaveNotRequired = 2,
        SavePersistenceException = 3,
        SaveValidationError = 4,
        SyncConflict = 5,
        SyncFailed = 6,
        SyncError = 7,
        SyncIdentityInUse = 8,
        SyncLoginRequired = 9,
    }

    /// <summary>The manager that has been initialised; null before that.</summary>
    public static AbstractSaveManager? AbstractInstance
    {
        get => World.State<State>().Instance;
        private protected set => World.State<State>().Instance = value;
    }

    /// <summary>The linked provider that is not anonymous; null when there is none.</summary>
    public IdentityProvider? CurrentSingleIdentityProvider { get; private set; }

    /// <summary>Makes a new game when none is current. Code that runs during an account switch asks <see cref="HasCurrentSaveGame"/> first.</summary>
    public abstract ISaveGameBase CurrentSaveGameBase { get; }

    public abstract bool HasCurrentSaveGame { get; }

    public abstract SaveBacking Backing { get; set; }

    /// <summary>Whether saving may go ahead now.</summary>
    public virtual SaveResult PreCheckSaveData() => SaveResult.Success;

    /// <summary>Saves the current game on this device.</summary>
    public abstract SaveResult SaveData();

    /// <summary>The game is on the device when this returns; the task waits only for the synchronisation.</summary>
    /// <param name="force">Also save when nothing important has changed.</param>
    public abstract Task<SaveSyncResult> SaveDataAsync(bool synchronize, bool force);

    /// <summary>For saves during play: the game is captured at once, and the frame does not wait for the disk.</summary>
    public virtual Task<SaveSyncResult> SaveInBackgroundAsync(bool synchronize) => SaveDataAsync(synchronize, force: false);

    /// <param name="syncListener">Not called when the result is known at once.</param>
    public SaveResult SaveData(bool synchronize, bool force, Action<SaveSyncResult>? syncListener)
    {
        var saving = SaveDataAsync(synchronize, force);
        if (saving.IsCompletedSuccessfully)
            return saving.Result.GetSaveResult();

        AsyncUtil.FireAndForget(ReportAsync(saving, SaveSyncResult.SaveError, synchronize ? syncListener : null));
        return SaveResult.Success;
    }

    /// <summary>The result of the running synchronisation.</summary>
    /// <param name="synchronize">Start one when none is running.</param>
    public abstract Task<SyncResult> WaitForSyncToComplete(bool synchronize);

    /// <summary>Accepts a whole record from outside. The next synchronisation, which this starts, applies it.</summary>
    /// <param name="forSupport">Replace the game without checking its owner or asking the player.</param>
    public abstract Error LoadRecoveryData(string recoveryData, bool forSupport);

    /// <summary>The record text of the current game; null when there is no progress worth keeping.</summary>
    public abstract string? SaveCurrentDataToString();

    /// <summary>
    /// Announces a change that the next synchronisation will bring, so that it causes no reload. The callback gets the save game
    /// to apply it to, and whether that is the current one.
    /// </summary>
    public abstract void ExpectChangeDuringSync(Action<ISaveGameBase, bool> change);

    /// <summary>Links the account that the provider is signed in to with the current game.</summary>
    public abstract Task<SyncResult> LinkAccountAsync(IdentityProvider provider);

    public abstract Task UnlinkAccountAsync(IdentityProvider identityProvider);

    /// <summary>Signs in again with the registered providers, after the login data was wiped for a sign-in that did not happen.</summary>
    public virtual void RestoreUser() { }

    /// <summary>Signs out, deletes the save on this device and starts a new game.</summary>
    public abstract void SignOutAndResetGame();

    /// <summary>Signs the linked provider in to another account and continues with that account's game.</summary>
    public abstract Task<SyncResult> SwitchCurrentIdentityProviderAccount();

    public void LinkAccount(IdentityProvider provider, Action<SyncResult>? resultListener) =>
        AsyncUtil.FireAndForget(ReportAsync(LinkAccountAsync(provider), SyncResult.Error, resultListener));

    /// <param name="resultListener">Called whether unlinking succeeded or not.</param>
    public void UnlinkAccount(IdentityProvider identityProvider, Action? resultListener)
    {
        AsyncUtil.FireAndForget(UnlinkAsync());

        async Task UnlinkAsync()
        {
            try
            {
                await UnlinkAccountAsync(identityProvider);
            }
            finally
            {
                resultListener?.Invoke();
            }
        }
    }

    /// <summary>Raises the event also when the provider stays the same.</summary>
    public void SetCurrentSingleIdentityProvider(IdentityProvider? provider)
    {
        CurrentSingleIdentityProvider = provider;
        CurrentSingleIdentityProviderChanged?.Invoke(this, EventArgs.Empty);
    }

    private protected static async Task ReportAsync<T>(Task<T> operation, T resultOfFailure, Action<T>? listener)
    {
        var result = resultOfFailure;
        try
        {
            result = await operation;
        }
        finally
        {
            listener?.Invoke(result);
        }
    }

    private sealed class State
    {
        public AbstractSaveManager? Instance { get; set; }
    }
}
