/*
 * Keeps one current game, turns it into record text for the backing, and builds games from records
 * through the loader and the conflict resolver. A save passes PreCheckSaveData, which can refuse
 * it, then CreateDataFromSaveGame, then the putData callback given to Save; once that callback
 * returns, the synchroniser and the game's LastSaveData learn of the new record. Games are
 * exchanged through the CurrentSaveGame setter, which fixes the order of resigning, activation and
 * notifications. Conflicts pass through HandleConflict to the resolver, which gets this manager as
 * its policy.
 */
using Engine.Json;
using Lattix.Saving.Backings;
using Lattix.Saving.DataStorage;
using Lattix.Saving.Management;
using Lattix.Saving.Serialization;
using Lattix.Util.Notifications;

namespace Lattix.Saving;

/// <summary>Owns the current save game and writes it to the backing. The game derives from it and supplies its record types and its conflict policy.</summary>
public abstract partial class SaveManager<TSaveGame, TMainData, TGameData> : SaveManager, IConflictPolicy<TMainData>
    where TSaveGame : SaveGameBase<TMainData, TGameData>
    where TMainData : MainDataBase<TGameData>, IMainData<TMainData>
    where TGameData : GameDataBase
{
    private readonly SaveLoader<TSaveGame, TMainData, TGameData> loader;
    private readonly DamagedSaves damaged;
    private readonly ConflictResolver<TMainData, TGameData> conflictResolver;
    /// <summary>
    /// Null until a game is loaded or made, and again after ClearCurrentGame. Code that must not
    /// create a game reads this field or HasCurrentSaveGame, because the property's getter makes
    /// one.
    /// </summary>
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
        // The loader takes damaged, so damaged is built first. Context and Synchronizer already
        // exist because the base constructor has run.
        damaged = new(Context, Synchronizer);
        loader = new(Context, damaged, CreateSaveGameFromData);
        conflictResolver = new(Context, this, CreateSaveGameFromData, () => SaveData());
    }

    /// <summary>Reading it makes a new game when none is current. Setting it resigns the old game, whose services end.</summary>
    [AllowNull]
    public TSaveGame CurrentSaveGame
    {
        get
        {
            // MakeNewSaveGame assigns through the setter, so a mere read can post both change
            // notifications and activate a game.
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
            // Posted while the old game is still current, so observers can still reach it.
            NotificationCenter.PostNotification(CurrentGameWillChangeNotification, this);
            Guard(() => currentSaveGame?.ResignCurrentGameBase());
            currentSaveGame = value;
            // Setting null only resigns the old game; there is nothing to activate, yet both
            // notifications are still posted.
            if (value is not null)
            {
                Backing.SaveGameWillBecomeCurrent(value);
                // The field already holds the new game here, so services that start now and read
                // CurrentSaveGame get this one.
                Guard(value.BecomeCurrentGameBase);
            }

            NotificationCenter.PostNotification(CurrentGameChangedNotification, this, new JsonMap { [NewGameKey] = currentSaveGame });
        }
    }

    public override ISaveGameBase CurrentSaveGameBase => CurrentSaveGame;

    public override bool HasCurrentSaveGame => currentSaveGame is not null;

    /// <summary>
    /// The first check that fails decides the result. With an earlier load error and no game, the
    /// answer is PersistenceException, not NotRequired, and IsSuccess treats only the former as a
    /// failure.
    /// </summary>
    public override SaveResult PreCheckSaveData()
    {
        if (Backing.LoadError.IsFailure)
            return Refuse("A previous load error has disabled saving data", SaveResult.PersistenceException);
        if (Context.IsSavingDisabled)
            return Refuse("Not saving game because saving is disabled", SaveResult.Error);
        if (Context.Conflict.AwaitsPlayer)
            return Refuse("Not saving because there is an unresolved conflict.", SaveResult.Error);
        // Both conditions must hold: a running synchronisation alone does not stop a save.
        if (Synchronizer.IsRunning && Context.Conflict.RemoteHasWon)
            return Refuse("Not saving because a sync is in progress resolving with remote data.", SaveResult.Error);
        if (currentSaveGame is null)
            return Refuse("Not saving because there is no game to save", SaveResult.NotRequired);

        // The hook may still change the game, so it runs before validation. Clearing the log after
        // it leaves only this validation's messages for the report below. All this also happens
        // when a caller only asks whether saving is possible.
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
        MainRecordReader.LoadMainRecord<TMainData, TGameData>(text, CurrentAppVersion, out record, allowInconsistentData);

    public string SaveDataToString(TSaveGame saveGame, Metadata? metadata = null) =>
        CreateDataFromSaveGame(saveGame, metadata ?? CreateMetadata()).ToText();

    /// <summary>
    /// Null both without a game and for a game with only trivial data; comparing with true covers
    /// the null that the conditional call yields.
    /// </summary>
    public override string? SaveCurrentDataToString() =>
        currentSaveGame?.HasNontrivialData() == true ? SaveDataToString(currentSaveGame) : null;

    public override Error LoadRecoveryData(string recoveryData, bool forSupport)
    {
        var error = LoadMainRecord(recoveryData, out var record);
        if (record is null)
            return error;

        // Text that cannot be read never gets this far. Success means that the data was accepted:
        // the synchronisation it starts is not awaited and may still be running when the caller
        // gets the result.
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

    public abstract bool IsNonmergeableDataTrivial(TMainData record);

    /// <summary>
    /// Compares game data only, so a record that differs just in its metadata does not count as
    /// played.
    /// </summary>
    public virtual bool HasBeenPlayedSince(TMainData earlier, TMainData later) => later.GameData.DiffersFrom(earlier.GameData);

    public abstract bool ConflictResolutionRequiresUserAction(TMainData local, TMainData remote);

    public virtual ConflictResolution AutomaticResolution(TMainData local, TMainData remote) => ConflictResolution.LocalResolution;

    public virtual bool LocalResolutionWillBeDiscarded(
        TMainData local,
        TMainData remote,
        IReadOnlyDictionary<string, (int Earned, int Spent)> pendingInventoryDelta
    ) => !BalanceCheck.Passes(local.GameData.Inventory, remote.GameData.Inventory, pendingInventoryDelta);

    public virtual void WillAskPlayer() { }

    public abstract void PresentConflictToUser(TMainData local, TMainData remote, string? resolutionKey);

    private protected override void StoreProgress()
    {
        // The error is ignored on purpose of the check below: when the stored text cannot be read,
        // stored is null and nothing is written over it.
        LoadMainRecord(Backing.GetData(), out var stored);
        if (
            currentSaveGame is not null
            && stored is not null
            && HasBeenPlayedSince(stored, CreateDataFromSaveGame(currentSaveGame, CreateMetadata()))
        )
            SaveData();
    }

    /// <summary>
    /// Goes through the setter so that the old game resigns. The next read of CurrentSaveGame would
    /// make a new game.
    /// </summary>
    private protected override void ClearCurrentGame() => CurrentSaveGame = null;

    private protected override ConflictResolution HandleConflict(
        string? localRecord,
        string? remoteRecord,
        string? conflictKey,
        SaveConflictScenario scenario
    )
    {
        WillHandleConflict(localRecord, remoteRecord);
        return conflictResolver.Resolve(localRecord, remoteRecord, conflictKey, scenario);
    }

    /// <summary>
    /// Writes the current game through putData. Forcing skips only the comparison with the last
    /// save, never the checks of PreCheckSaveData.
    /// </summary>
    private protected override SaveResult Save(bool force, Action<string> putData)
    {
        // The pattern binds every result other than Success to refusal, which is passed on
        // unchanged.
        if (PreCheckSaveData() is not SaveResult.Success and var refusal)
            return refusal;

        // The check above has refused when no game is current, so this read does not create one.
        var game = CurrentSaveGame;
        var record = CreateDataFromSaveGame(game, CreateMetadata());

        // Data that has not reached the server is saved again, so that the synchronisation after it runs.
        if (!force && !Backing.HasUnsynchronizedData && record.DataIdenticalExceptMetadata(game.LastSaveData))
            return Refuse("Not saving because nothing important has changed.", SaveResult.NotRequired);

        SaveLog.Write($"Saving game with identities: {string.Join(", ", record.IdentityData.Identities.Keys)}");
        var text = record.ToText();
        try
        {
            // If this throws, LastSaveData keeps the older record, so the next save still sees the
            // difference and tries again.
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
        // A write can also fail without an exception; the backing then reports it in WriteFailure.
        return Backing.WriteFailure is null ? SaveResult.Success : SaveResult.PersistenceException;
    }

    protected abstract TSaveGame CreateNewSaveGame();

    /// <summary>
    /// Also builds games that never become current, such as the copy of the last save that is
    /// compared after a synchronisation and then discarded. Starting services belongs in the
    /// activation step, not here.
    /// </summary>
    protected abstract TSaveGame CreateSaveGameFromData(TMainData record);

    /// <summary>
    /// Also called just to compare or export, as in StoreProgress and SaveDataToString, so a call
    /// does not mean that the record will be stored.
    /// </summary>
    protected abstract TMainData CreateDataFromSaveGame(TSaveGame saveGame, Metadata metadata);

    protected virtual void WillHandleConflict(string? localRecord, string? remoteRecord) { }

    /// <summary>Runs before the game is validated for a save.</summary>
    protected virtual void MightSaveData() { }

    /// <summary>
    /// Returns the given result so that a check can log and leave in one statement.
    /// </summary>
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
