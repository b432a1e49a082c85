using Lattix.Saving.Backings;
using Lattix.Saving.Management;

namespace Lattix.Saving;

/// <summary>Decides which game becomes the current one: at start-up, on demand and after a synchronisation.</summary>
public abstract partial class SaveManager<TSaveGame, TMainData, TGameData>
{
    public override void MakeNewSaveGame()
    {
        SaveLog.Write("Making a new SaveGame");
        CurrentSaveGame = CreateNewSaveGame();
        DidCreateNewGame();
    }

    public override void ForceReloadSaveData()
    {
        TSaveGame? game = null;
        Reload(
            "being forced to reload the save game",
            DataReloadReasonSync,
            () =>
            {
                game = loader.LoadOrFallBack().Game;
                if (game is not null)
                {
                    CurrentSaveGame = game;
                    return;
                }

                MakeNewSaveGame();
                SaveData();
            }
        );
        if (game is not null)
            FinishLoading();
    }

    /// <summary>Nothing could be loaded at start-up.</summary>
    /// <returns>A game to use instead; null for a new one.</returns>
    protected virtual TSaveGame? HandleDataLoss(ErrorCode error) => null;

    /// <summary>Whether a synchronised game replaces the running one; otherwise it is merged into it.</summary>
    protected abstract bool ShouldReplaceCurrentGameWithGame(TSaveGame currentGame, TSaveGame newGame);

    /// <summary>Logs why a synchronisation replaces the running game.</summary>
    protected virtual string LogCloudSaveDifferences(TSaveGame newSaveGame, TSaveGame lastSaveGameDuringSync) => "";

    protected virtual void DidLoadGame() { }

    protected virtual void DidCreateNewGame() { }

    private protected override void LoadAtStart()
    {
        var (error, game) = loader.LoadAtStart();
        Context.DataAtStart = game?.LastSaveData?.ToText();
        game ??= HandleDataLoss(error.Code);
        if (game is null)
        {
            SaveLog.Write("No data. Making new SaveGame");
            MakeNewSaveGame();
            return;
        }

        CurrentSaveGame = game;
        FinishLoading();
    }

    private protected override void LoadAfterSync(SyncSnapshot snapshot)
    {
        // The usual case: the cloud has accepted what the running game saved, and nothing needs to be parsed.
        if (
            snapshot is { LastSavedText.Length: > 0, ExpectedChanges: null }
            && HasCurrentSaveGame
            && !Context.Conflict.AwaitsPlayer
            && Backing.GetData() == snapshot.LastSavedText
        )
        {
            FinishLoading();
            return;
        }

        var (error, game) = loader.LoadStored();
        if (game is not null)
        {
            TakeOver(game, snapshot);
            FinishLoading();
        }
        else if (error.Code == ErrorCode.NoData)
        {
            SaveLog.Write("User logged in to new account with no data. Discarding current game and restarting.");
            ForceReloadSaveData();
        }
        else if (!HasCurrentSaveGame)
        {
            ForceReloadSaveData();
        }
        else if (error.Code == ErrorCode.IncompatibleData)
        {
            damaged.RefuseNewer(error);
        }
        else
        {
            // The running game is sound and takes the place of what came from the cloud.
            damaged.KeepStoredData(KeptSaveReason.Damaged);
            DisplayMessage(Message.ErrorLoadingConflictRemoteData, error.Code.ToUserFriendlyString());
            Context.Conflict.Clear();
            AsyncUtil.FireAndForget(SaveDataAsync(synchronize: false, force: true));
        }
    }

    /// <summary>Replaces the running game by the synchronised one, or merges that one into it when it brings no other progress.</summary>
    private void TakeOver(TSaveGame synchronized, SyncSnapshot snapshot)
    {
        if (FindReasonToReload(synchronized, snapshot) is { } reason)
        {
            Reload(
                reason,
                DataReloadReasonSync,
                () =>
                {
                    if (
                        snapshot.MergeData
                        && currentSaveGame is not null
                        && !SaveIDsDiffer(currentSaveGame.GameData, synchronized.GameData)
                    )
                        synchronized.Merge(currentSaveGame);
                    CurrentSaveGame = synchronized;
                }
            );
            damaged.NoteCloudSaveLoaded();
            return;
        }

        if (snapshot.MergeData)
        {
            SaveLog.Write("Merging save games because mergeData is true and we're not reloading the game");
            CurrentSaveGame.Merge(synchronized.LastSaveData!);
            snapshot.ExpectedChanges?.Invoke(CurrentSaveGame, true);
        }

        synchronized.Discard();
    }

    /// <returns>Null when the running game can go on.</returns>
    private string? FindReasonToReload(TSaveGame synchronized, SyncSnapshot snapshot)
    {
        if (Context.Conflict.AwaitsPlayer)
            return "conflicted == true";
        if (currentSaveGame is null || SaveIDsDiffer(currentSaveGame.GameData, synchronized.GameData))
            return "the synchronized game is another one";

        // The running game has moved on since it saved, so the comparison is made with a copy of that save.
        var (error, lastSaved) = loader.Load(snapshot.LastSavedText);
        if (lastSaved is null)
        {
            Log.W($"Couldn't reload data from last saved data: {error.Code}");
            return "lastSaveGameDuringSync == null";
        }

        try
        {
            snapshot.ExpectedChanges?.Invoke(lastSaved, false);
            return ShouldReplaceCurrentGameWithGame(lastSaved, synchronized)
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
            return LogCloudSaveDifferences(synchronized, lastSaved);
        }
        catch (Exception failure)
        {
            return $"\nNOTE: An exception occurred while logging differences.\n{failure}";
        }
    }

    private void FinishLoading()
    {
        ReconcileIdentityProvidersWithLinkedSaveData();
        DidLoadGame();
        PruneUnusedLinkedIdentities();
        DisplaySignInRequiredForLinkedIdentityIfNeeded();
    }
}
