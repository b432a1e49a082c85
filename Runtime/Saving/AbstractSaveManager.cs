namespace Lattix.Saving;

/// <summary>Loads, saves and synchronises save games. One of them is current at a time.</summary>
public abstract class AbstractSaveManager
{
    public const string DataWillReloadNotification = "SaveManagerDataWillReload";

    public enum SaveResult
    {
        Success = 0,

        /// <summary>Saving is not allowed now.</summary>
        Error = 1,

        NotRequired = 2,
        PersistenceException = 3,
        ValidationError = 4,
    }

    /// <summary>The result of saving, or of synchronising after it has succeeded.</summary>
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

    /// <summary>Null while none is loaded.</summary>
    public abstract ISaveGameBase? CurrentSaveGameBase { get; }

    /// <summary>Whether saving may go ahead now.</summary>
    public virtual SaveResult PreCheckSaveData() => SaveResult.Success;

    /// <summary>Saves the current game on this device.</summary>
    public abstract SaveResult SaveData();

    /// <param name="force">Also when nothing important has changed.</param>
    public abstract Task<SaveSyncResult> SaveDataAsync(bool synchronize, bool force);

    /// <summary>
    /// Announces a change that the next synchronisation brings. It is called with the save game that receives the data, and
    /// whether that is the current one.
    /// </summary>
    public abstract void ExpectChangeDuringSync(Action<ISaveGameBase, bool> change);
}

public static class SaveResultExtensions
{
    /// <summary>The part that concerns saving.</summary>
    public static AbstractSaveManager.SaveResult GetSaveResult(this AbstractSaveManager.SaveSyncResult result) =>
        result > AbstractSaveManager.SaveSyncResult.SaveValidationError
            ? AbstractSaveManager.SaveResult.Success
            : (AbstractSaveManager.SaveResult)result;

    /// <summary>Also when there was no need or no leave to save now: the game will be saved later.</summary>
    public static bool IsSuccess(this AbstractSaveManager.SaveResult result) =>
        result is not (AbstractSaveManager.SaveResult.PersistenceException or AbstractSaveManager.SaveResult.ValidationError);
}
