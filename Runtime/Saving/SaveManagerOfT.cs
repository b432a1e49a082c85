using Engine.Json;
using Lattix.Saving.Backings;
using Lattix.Saving.DataStorage;
using Lattix.Saving.Management;
using Lattix.Saving.Serialization;
using Lattix.Util.Notifications;

namespace Lattix.Saving;

/// <summary>Owns the current save game and writes it to the backing. The game derives from it and supplies its record types and its conflict policy.</summary>
public abstract class SaveManager<TSaveGame, TMainData, TGameData> : SaveManager
    where TSaveGame : SaveGameBase<TMainData, TGameData>
    where TMainData : MainDataBase<TGameData>, IMainData<TMainData>
    where TGameData : GameDataBase
{
    private readonly SaveLoader<TSaveGame, TMainData, TGameData> loader;
    private readonly ConflictResolver<TSaveGame, TMainData, TGameData> conflictResolver;
    private TSaveGame? currentSaveGame;

    protected SaveManager(
        SaveBacking backing,
        NotificationCenter notificationCenter,
        IThreadingUtil threadingUtil,
        int currentAppVersion,
        int minAppVersion
    )
        : base(backing, notificationCenter, threadingUtil, currentAppVersion, minAppVersion)
    {
        loader = new(this);
        conflictResolver = new(this);
    }

    /// <summary>Reading it makes a new game when none is current. Setting it resigns the old game, whose services end.</summary>
    [AllowNull]
    public TSaveGame CurrentSaveGame
    {
        get
        {
            if (currentSaveGame is null)
            {
                SaveLog.Write("No current SaveGame to get");
                Log.W("Creating a SaveGame outside the normal flow implies there is an error in your code.");
                MakeNewSaveGame();
            }

            return currentSaveGame!;
        }
        set
        {
            NotificationCenter.PostNotification(CurrentGameWillChangeNotification, this);
            Guard(() => currentSaveGame?.ResignCurrentGameBase());
            currentSaveGame = value;
            if (value is not null)
            {
                Backing.SaveGameWillBecomeCurrent(value);
                Guard(value.BecomeCurrentGameBase);
            }

            NotificationCenter.PostNotification(CurrentGameChangedNotification, this, new JsonMap { [NewGameKey] = currentSaveGame });
        }
    }

    public override ISaveGameBase CurrentSaveGameBase => CurrentSaveGame;

    public override bool HasCurrentSaveGame => currentSaveGame is not null;

    public static bool SaveIDsDiffer(TGameData local, TGameData remote)
    {
        SaveLog.Write($"Checking if Save IDs differ: local={local.SaveID}, remote={remote.SaveID}");
        return local.SaveID != remote.SaveID;
    }

    public override void MakeNewSaveGame()
    {
        SaveLog.Write("Making a new SaveGame");
        CurrentSaveGame = CreateNewSaveGame();
        DidCreateNewGame();
    }

    public override void ForceReloadSaveData() => loader.ForceReload();

    public override SaveResult PreCheckSaveData()
    {
        if (Backing.LoadError.IsFailure)
            return Refuse("A previous load error has disabled saving data", SaveResult.PersistenceException);
        if (IsSavingDisabled)
            return Refuse("Not saving game because saving is disabled", SaveResult.Error);
        if (Conflict.AwaitsPlayer)
            return Refuse("Not saving because there is an unresolved conflict.", SaveResult.Error);
        if (Synchronizer.IsRunning && Conflict.RemoteHasWon)
            return Refuse("Not saving because a sync is in progress resolving with remote data.", SaveResult.Error);
        if (currentSaveGame is null)
            return Refuse("Not saving because there is no game to save", SaveResult.NotRequired);

        MightSaveData();
        ReflectionSerializable.ClearValidationLog();
        if (currentSaveGame.Validate())
            return SaveResult.Success;

        Log.D($"Not saving because game data is invalid. Log: {ReflectionSerializable.ValidationLog}", logToCrashReport: true);
        Log.E("Validation Failure on save", logAsSevereFailure: true);
        return SaveResult.ValidationError;
    }

    /// <param name="record">Null on any failure.</param>
    public Error LoadMainRecord(string? text, out TMainData? record, bool allowInconsistentData = false) =>
        MainRecordReader.LoadMainRecord<TMainData, TGameData>(text, CurrentAppVersion, allowInconsistentData, out record);

    public string SaveDataToString(TSaveGame saveGame, Metadata? metadata = null) =>
        SaveRecord(CreateDataFromSaveGame(saveGame, metadata ?? CreateMetadata()));

    public override string? SaveCurrentDataToString() =>
        currentSaveGame?.HasNontrivialData() == true ? SaveDataToString(currentSaveGame) : null;

    public override Error LoadRecoveryData(string recoveryData, bool forSupport)
    {
        var error = LoadMainRecord(recoveryData, out var record);
        if (record is null)
            return error;

        error = Recovery.Accept(recoveryData, record.IdentityData, forSupport);
        if (!error.IsFailure)
            AsyncUtil.FireAndForget(SynchronizeAsync(true));
        return error;
    }

    /// <summary>For developers: shows the conflict screen with this device's record on both sides.</summary>
    public void TriggerFakeUserRequiredConflict()
    {
        LoadMainRecord(Backing.GetData(), out var record);
        if (record is not null)
            PresentConflictToUser(record, record, "0");
    }

    internal static string SaveRecord(TMainData record)
    {
        SaveLog.Write("Saving record");
        var text = record.SerializeAll().ToJson();
        SaveLog.Write($"Saving {text.Length} bytes");
        return text;
    }

    internal override void LoadAtStart() => loader.LoadAtStart();

    internal override void LoadAfterSync(SyncSnapshot snapshot) => loader.LoadAfterSync(snapshot);

    internal override void ClearCurrentGame() => CurrentSaveGame = null;

    internal override ConflictResolution HandleConflict(
        string? localRecord,
        string? remoteRecord,
        string? conflictKey,
        SaveConflictScenario scenario
    ) => conflictResolver.Resolve(localRecord, remoteRecord, conflictKey, scenario);

    private protected override SaveResult Save(bool force, Action<string> putData)
    {
        if (PreCheckSaveData() is not SaveResult.Success and var refusal)
            return refusal;

        var game = CurrentSaveGame;
        var record = CreateDataFromSaveGame(game, CreateMetadata());

        // Data that has not reached the server is saved again, so that the synchronisation after it runs.
        if (!force && !Backing.HasUnsynchronizedData && record.DataIdenticalExceptMetadata(game.LastSaveData))
            return Refuse("Not saving because nothing important has changed.", SaveResult.NotRequired);

        SaveLog.Write($"Saving game with identities: {string.Join(", ", record.IdentityData.Identities.Keys)}");
        var text = SaveRecord(record);
        try
        {
            putData(text);
        }
        catch (Exception failure)
        {
            Log.D("Exception occurred while trying to write data.", logToCrashReport: true);
            Log.Ex(failure, logToCrashReport: true);
            return SaveResult.PersistenceException;
        }

        Synchronizer.NoteSave(text);
        game.LastSaveData = record;
        return Backing.WriteFailure is null ? SaveResult.Success : SaveResult.PersistenceException;
    }

    protected abstract TSaveGame CreateNewSaveGame();

    protected internal abstract TSaveGame CreateSaveGameFromData(TMainData record);

    protected abstract TMainData CreateDataFromSaveGame(TSaveGame saveGame, Metadata metadata);

    /// <summary>Nothing could be loaded at start-up.</summary>
    /// <returns>A game to use instead; null for a new one.</returns>
    protected internal virtual TSaveGame? HandleDataLoss(ErrorCode error) => null;

    /// <summary>Whether the record holds no progress that would be lost with it.</summary>
    protected internal abstract bool IsNonmergeableDataTrivial(TMainData record);

    /// <summary>Whether the later record holds any progress beyond the earlier one, from which it has grown.</summary>
    protected internal virtual bool HasBeenPlayedSince(TMainData earlier, TMainData later) => later.GameData.DiffersFrom(earlier.GameData);

    protected internal abstract bool ConflictResolutionRequiresUserAction(TMainData local, TMainData remote);

    /// <summary>Which side wins a conflict that the player need not decide.</summary>
    protected internal virtual ConflictResolution AutomaticResolution(TMainData local, TMainData remote) =>
        ConflictResolution.LocalResolution;

    /// <summary>Asks the player, and hands the answer to <see cref="SaveManager.ResolveAsync"/>.</summary>
    protected internal abstract void PresentConflictToUser(TMainData local, TMainData remote, string? resolutionKey);

    /// <summary>Predicts whether a server that checks balances would refuse the local record, in which case the player is not asked.</summary>
    protected internal virtual bool LocalResolutionWillBeDiscarded(
        TMainData local,
        TMainData remote,
        IReadOnlyDictionary<string, (int Earned, int Spent)> pendingInventoryDelta
    ) => !BalanceCheck.Passes(local.GameData.Inventory, remote.GameData.Inventory, pendingInventoryDelta);

    /// <summary>Whether a synchronised game replaces the running one; otherwise it is merged into it.</summary>
    protected internal abstract bool ShouldReplaceCurrentGameWithGame(TSaveGame currentGame, TSaveGame newGame);

    /// <summary>Logs why a synchronisation replaces the running game.</summary>
    protected internal virtual string LogCloudSaveDifferences(TSaveGame newSaveGame, TSaveGame lastSaveGameDuringSync) => "";

    /// <summary>The player is about to be asked, which interrupts the game. The last chance to write into it before it is saved.</summary>
    protected internal virtual void WillAskPlayer() { }

    protected internal virtual void WillHandleConflict(string? localRecord, string? remoteRecord) { }

    protected internal virtual void DidLoadGame() { }

    protected virtual void DidCreateNewGame() { }

    /// <summary>Runs before the game is validated for a save.</summary>
    protected virtual void MightSaveData() { }

    private static SaveResult Refuse(string reason, SaveResult result)
    {
        SaveLog.Write(reason);
        return result;
    }

    /// <summary>A service that fails while it starts or stops must not leave the old game current.</summary>
    private static void Guard(Action step)
    {
        try
        {
            step();
        }
        catch (Exception failure)
        {
            SaveLog.Write($"Exception during save game installation (will still reset): {failure}");
            Log.Ex(failure);
        }
    }

    private Metadata CreateMetadata() => new(CurrentAppVersion, MinAppVersion);
}
