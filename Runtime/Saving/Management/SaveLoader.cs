using Engine.Platform;
using Lattix.Saving.Backings;
using Lattix.Saving.DataStorage;
using Lattix.Saving.Serialization;
using static Lattix.Saving.AbstractSaveManager;

namespace Lattix.Saving.Management;

/// <summary>Turns the backing's record into the current game: at start-up, on demand and after a synchronisation.</summary>
internal sealed class SaveLoader<TSaveGame, TMainData, TGameData>(SaveManager<TSaveGame, TMainData, TGameData> manager)
    where TSaveGame : SaveGameBase<TMainData, TGameData>
    where TMainData : MainDataBase<TGameData>, IMainData<TMainData>
    where TGameData : GameDataBase
{
    /// <summary>The latest save and the one before it.</summary>
    private const int StoredVersions = 2;

    private readonly DamagedSaves damaged = new(manager.Context, manager.Synchronizer);

    public void LoadAtStart()
    {
        var (error, game) = LoadOrFallBack();
        if (TryRecover())
            (error, game) = LoadOrFallBack();
        game ??= manager.HandleDataLoss(error.Code);
        if (game is null)
        {
            SaveLog.Write("No data. Making new SaveGame");
            manager.MakeNewSaveGame();
            return;
        }

        manager.CurrentSaveGame = game;
        FinishLoading();
    }

    public void ForceReload()
    {
        TSaveGame? game = null;
        manager.Reload(
            "being forced to reload the save game",
            DataReloadReasonSync,
            () =>
            {
                game = LoadOrFallBack().Game;
                if (game is not null)
                {
                    manager.CurrentSaveGame = game;
                    return;
                }

                manager.MakeNewSaveGame();
                manager.SaveData();
            }
        );
        if (game is not null)
            FinishLoading();
    }

    public void LoadAfterSync(SyncSnapshot snapshot)
    {
        // The usual case: the cloud has accepted what the running game saved, and nothing needs to be parsed.
        if (
            snapshot is { LastSavedText.Length: > 0, ExpectedChanges: null }
            && manager is { HasCurrentSaveGame: true, Conflict.AwaitsPlayer: false }
            && manager.Backing.GetData() == snapshot.LastSavedText
        )
        {
            FinishLoading();
            return;
        }

        var (error, game) = LoadStored();
        if (game is not null)
        {
            TakeOver(game, snapshot);
            FinishLoading();
        }
        else if (error.Code == ErrorCode.NoData)
        {
            SaveLog.Write("User logged in to new account with no data. Discarding current game and restarting.");
            ForceReload();
        }
        else if (!manager.HasCurrentSaveGame)
        {
            ForceReload();
        }
        else if (error.Code == ErrorCode.IncompatibleData)
        {
            RefuseNewer(error);
        }
        else
        {
            // The running game is sound and takes the place of what came from the cloud.
            damaged.KeepStoredData(KeptSaveReason.Damaged);
            manager.DisplayMessage(SaveManager.Message.ErrorLoadingConflictRemoteData, error.Code.ToUserFriendlyString());
            manager.Conflict.Clear();
            AsyncUtil.FireAndForget(manager.SaveDataAsync(synchronize: false, force: true));
        }
    }

    private static bool SaveIDsDiffer(TSaveGame a, TSaveGame b) =>
        SaveManager<TSaveGame, TMainData, TGameData>.SaveIDsDiffer(a.GameData, b.GameData);

    /// <summary>Loads the latest stored version that is sound, and tells the player about the others.</summary>
    private Loaded LoadOrFallBack()
    {
        var latest = LoadStored();
        var loaded = latest;
        for (var i = 0; i < StoredVersions && DamagedSaves.IsDamage(loaded.Error) && damaged.TrySetAside(); i++)
            loaded = LoadStored();

        damaged.SettleForeignSave();
        if (loaded.Error.Code == ErrorCode.IncompatibleData)
            RefuseNewer(loaded.Error);
        else if (latest.Error.Code == ErrorCode.NoData)
            SaveLog.Write("No existing save game data");
        else if (loaded.Game is null)
            damaged.ReportLoss(latest.Error);
        else if (latest.Game is null)
            manager.DisplayMessage(SaveManager.Message.RestoredPreviousSave);
        return loaded;
    }

    /// <summary>Puts the save in place that the player wants back. The current one is kept in its stead.</summary>
    private bool TryRecover()
    {
        var backing = manager.Backing;
        if (manager.IsSavingDisabled || !File.Exists(backing.RecoveryFile))
            return false;

        try
        {
            var recovered = File.ReadAllText(backing.RecoveryFile);
            if (manager.LoadMainRecord(recovered, out _) is { IsFailure: true } error)
            {
                Log.W($"{backing.RecoveryFile} is no save that can be loaded. {error}");
                return false;
            }

            if (backing.GetData() is { Length: > 0 } current)
                backing.KeepCopy(current, KeptSaveReason.Conflict);
            backing.PutData(recovered);
            PatientFile.Delete(backing.RecoveryFile);
            return true;
        }
        catch (Exception failure) when (failure is IOException or UnauthorizedAccessException)
        {
            Log.W($"The save could not be recovered: {failure.Message}");
            return false;
        }
    }

    private void RefuseNewer(Error error)
    {
        damaged.KeepStoredData(KeptSaveReason.Newer);
        manager.ReportIncompatibleVersionError(error);
    }

    private Loaded LoadStored()
    {
        var backing = manager.Backing;
        var text = backing.LoadError.IsFailure ? null : backing.GetData();
        return backing.LoadError.IsFailure ? new Loaded(backing.LoadError) : Load(text);
    }

    private Loaded Load(string? text)
    {
        var error = manager.LoadMainRecord(text, out var record);
        if (record is null)
            return new Loaded(error);

        SaveLog.Write("Loading save game from main data");
        TSaveGame game;
        try
        {
            game = manager.CreateSaveGameFromData(record);
        }
        catch (Exception failure)
        {
            Log.Ex(failure);
            return new Loaded(new Error(ErrorCode.DeserializationError, failure));
        }

        error = Validate(game);
        if (error.IsFailure)
        {
            game.Discard();
            return new Loaded(error);
        }

        game.LastSaveData = record;
        return new Loaded(default, game);
    }

    private static Error Validate(TSaveGame game)
    {
        try
        {
            ReflectionSerializable.ClearValidationLog();
            if (game.Validate())
                return default;

            Log.D($"Validate returned false. Log: {ReflectionSerializable.ValidationLog}", logToCrashReport: true);
            Log.E("Validation Failure on load", logAsSevereFailure: true);
            return new Error(ErrorCode.ValidationError);
        }
        catch (Exception failure)
        {
            SaveLog.Write("Validation threw exception.");
            Log.Ex(failure, logToCrashReport: true);
            return new Error(ErrorCode.ValidationError, failure);
        }
    }

    /// <summary>Replaces the running game by the synchronised one, or merges that one into it when it brings no other progress.</summary>
    private void TakeOver(TSaveGame synchronized, SyncSnapshot snapshot)
    {
        if (FindReasonToReload(synchronized, snapshot) is { } reason)
        {
            manager.Reload(
                reason,
                DataReloadReasonSync,
                () =>
                {
                    if (snapshot.MergeData && manager.HasCurrentSaveGame && !SaveIDsDiffer(manager.CurrentSaveGame, synchronized))
                        synchronized.Merge(manager.CurrentSaveGame);
                    manager.CurrentSaveGame = synchronized;
                }
            );
            damaged.NoteCloudSaveLoaded();
            return;
        }

        if (snapshot.MergeData)
        {
            SaveLog.Write("Merging save games because mergeData is true and we're not reloading the game");
            manager.CurrentSaveGame.Merge(synchronized.LastSaveData!);
            snapshot.ExpectedChanges?.Invoke(manager.CurrentSaveGame, true);
        }

        synchronized.Discard();
    }

    /// <returns>Null when the running game can go on.</returns>
    private string? FindReasonToReload(TSaveGame synchronized, SyncSnapshot snapshot)
    {
        if (manager.Conflict.AwaitsPlayer)
            return "conflicted == true";
        if (!manager.HasCurrentSaveGame || SaveIDsDiffer(manager.CurrentSaveGame, synchronized))
            return "the synchronized game is another one";

        // The running game has moved on since it saved, so the comparison is made with a copy of that save.
        var (error, lastSaved) = Load(snapshot.LastSavedText);
        if (lastSaved is null)
        {
            Log.W($"Couldn't reload data from last saved data: {error.Code}");
            return "lastSaveGameDuringSync == null";
        }

        try
        {
            snapshot.ExpectedChanges?.Invoke(lastSaved, false);
            return manager.ShouldReplaceCurrentGameWithGame(lastSaved, synchronized)
                ? $"ShouldReplaceCurrentGameWithGame(lastSaveGameDuringSync, saveGame) == true{DescribeDifferences(synchronized, lastSaved)}"
                : null;
        }
        finally
        {
            lastSaved.Discard();
        }
    }

    private string DescribeDifferences(TSaveGame synchronized, TSaveGame lastSaved)
    {
        try
        {
            return manager.LogCloudSaveDifferences(synchronized, lastSaved);
        }
        catch (Exception failure)
        {
            return $"\nNOTE: An exception occurred while logging differences.\n{failure}";
        }
    }

    private void FinishLoading()
    {
        manager.ReconcileIdentityProvidersWithLinkedSaveData();
        manager.DidLoadGame();
        manager.PruneUnusedLinkedIdentities();
        manager.DisplaySignInRequiredForLinkedIdentityIfNeeded();
    }

    /// <param name="Game">Null exactly when there is an error.</param>
    private sealed record Loaded(Error Error, TSaveGame? Game = null);
}
