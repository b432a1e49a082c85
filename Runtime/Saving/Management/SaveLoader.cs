using Engine.Json;
using Engine.Platform;
using Lattix.Saving.Backings;
using Lattix.Saving.DataStorage;
using Lattix.Saving.Serialization;
using Lattix.Util.Net.Services.CloudSave;

namespace Lattix.Saving.Management;

/// <summary>Makes save games of stored records. Where the latest one is damaged, it falls back to the one before it.</summary>
internal sealed class SaveLoader<TSaveGame, TMainData, TGameData>(
    SaveContext context,
    DamagedSaves damaged,
    Func<TMainData, TSaveGame> createSaveGame
)
    where TSaveGame : SaveGameBase<TMainData, TGameData>
    where TMainData : MainDataBase<TGameData>, IMainData<TMainData>
    where TGameData : GameDataBase
{
    /// <summary>The latest save and the one before it.</summary>
    private const int StoredVersions = 2;

    /// <summary>Loads the latest stored version that is sound, and tells the player about the others.</summary>
    public Loaded LoadOrFallBack()
    {
        var latest = LoadStored();
        var loaded = latest;
        for (var i = 0; i < StoredVersions && DamagedSaves.IsDamage(loaded.Error) && damaged.TrySetAside(); i++)
            loaded = LoadStored();

        damaged.SettleForeignSave();
        if (loaded.Error.Code == ErrorCode.IncompatibleData)
            damaged.RefuseNewer(loaded.Error);
        else if (latest.Error.Code == ErrorCode.NoData)
            SaveLog.Write("No existing save game data");
        else if (loaded.Game is null)
            damaged.ReportLoss(latest.Error);
        else if (latest.Game is null)
            context.Tell(SaveManager.Message.RestoredPreviousSave);
        return loaded;
    }

    /// <summary>The same, after the save is in place that the player wants back, if there is one.</summary>
    public Loaded LoadAtStart()
    {
        var loaded = LoadOrFallBack();
        if (!TryRecover(loaded.Game))
            return loaded;

        loaded.Game?.Discard();
        return LoadOrFallBack();
    }

    public Loaded LoadStored()
    {
        var backing = context.Backing;
        var text = backing.LoadError.IsFailure ? null : backing.GetData();
        return backing.LoadError.IsFailure ? new Loaded(backing.LoadError) : Load(text);
    }

    public Loaded Load(string? text)
    {
        var error = MainRecordReader.LoadMainRecord<TMainData, TGameData>(text, context.AppVersion, out var record);
        if (record is null)
            return new Loaded(error);

        SaveLog.Write("Loading save game from main data");
        TSaveGame game;
        try
        {
            game = createSaveGame(record);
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

    /// <summary>Puts the save in place that the player wants back. The current one is kept in its stead.</summary>
    private bool TryRecover(TSaveGame? currentGame)
    {
        var backing = context.Backing;
        if (context.IsSavingDisabled || !File.Exists(backing.RecoveryFile))
            return false;

        try
        {
            var text = File.ReadAllText(backing.RecoveryFile);

            // A damaged save was kept as a whole file, in which the record is one of the members.
            var recovered = JsonText.TryParseMap(text)?.GetValueOrDefault(nameof(HarvaneSaveDataAPIService.Record.Data)) as string ?? text;
            if (
                MainRecordReader.LoadMainRecord<TMainData, TGameData>(recovered, context.AppVersion, out var record) is
                { IsFailure: true } error
            )
            {
                Log.W($"{backing.RecoveryFile} is no save that can be loaded. {error}");
                return false;
            }

            if (currentGame is not null && IsOfAnotherAccount(record!, currentGame))
            {
                context.Tell(SaveManager.Message.RecoveryOfAnotherAccount, record!.IdentityData.Identities.Values.First().IdentityName);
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

    /// <summary>Older saves of the same game may name a way to sign in that its account has replaced since.</summary>
    private static bool IsOfAnotherAccount(TMainData record, TSaveGame currentGame) =>
        currentGame.Identity.HasAny
        && currentGame.Identity.Identities.Values.All(account =>
            SaveOwnership.For(account, record.IdentityData) switch
            {
                SaveOwnership.Foreign => true,
                SaveOwnership.AwaitsOwner => SaveManager.SaveIDsDiffer(currentGame.GameData, record.GameData),
                _ => false,
            }
        );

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

    /// <param name="Game">Null exactly when there is an error.</param>
    public sealed record Loaded(Error Error, TSaveGame? Game = null);
}
