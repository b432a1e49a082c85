using Lattix.Saving;
using Lattix.Saving.DataStorage;

namespace PDLX.SaveData;

/// <summary>Decides between the device's save and the cloud's. The player is asked only when both hold progress and either could be the right one.</summary>
public static class ConflictPolicy
{
    /// <summary>Progress is worth a question once a licence event is completed.</summary>
    public static bool HasMeaningfulProgress(MainData record) => record.GameData.License.CompletedEventCount > 0;

    /// <summary>Also before the first licence event, unless the game was only opened.</summary>
    public static bool HoldsProgress(MainData record)
    {
        ICurrencyData balances = new InventoryBackedCurrencyData(record.GameData.Inventory);
        return HasMeaningfulProgress(record)
            || record.TransactionData.HasNontrivialData()
            || record.GameData.TotalCratesOpened > 0
            || Enum.GetValues<CurrencyType>().Any(type => balances.GetBalance(type) != type.GetConfiguration().InitialValue);
    }

    public static bool RequiresUserAction(MainData local, MainData remote)
    {
        var isLocalMeaningful = HasMeaningfulProgress(local);
        var isRemoteMeaningful = HasMeaningfulProgress(remote);
        SaveLog.Write($"Is remote game meaningful: {isRemoteMeaningful}. Is local game meaningful: {isLocalMeaningful}");
        if (!isLocalMeaningful || !isRemoteMeaningful)
            return false;

        var differs = local.GameData.DiffersFrom(remote.GameData);
        SaveLog.Write($"Checking ConflictResolutionRequiresUserAction: local.DiffersFrom(remote)={differs}");
        if (!differs || AutoResolvesToSameDeviceLocalSave(local, remote))
            return false;

        SaveLog.Write("User Action is required");
        return true;
    }

    public static ConflictResolution AutomaticResolution(MainData local, MainData remote) =>
        HasMeaningfulProgress(remote) && !HasMeaningfulProgress(local)
            ? ConflictResolution.RemoteResolution
            : ConflictResolution.LocalResolution;

    /// <summary>True when the cloud only holds an earlier save of this very device.</summary>
    public static bool AutoResolvesToSameDeviceLocalSave(MainData local, MainData remote)
    {
        var sameID = local.GameData.SaveID == remote.GameData.SaveID;
        var sameDevice = local.Metadata.SavingDeviceID == remote.Metadata.SavingDeviceID;
        var laterDate = local.Metadata.SaveDate >= remote.Metadata.SaveDate;
        SaveLog.Write($"Checking AutoResolvesToSaveDeviceLocalSave: sameID={sameID}, sameDevice={sameDevice}, laterDate={laterDate}");
        return sameID && sameDevice && laterDate;
    }
}
