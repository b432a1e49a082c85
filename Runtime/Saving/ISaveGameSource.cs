namespace Lattix.Saving;

/// <summary>The save manager as services see it.</summary>
public interface ISaveGameSource
{
    /// <summary>The save game is about to be replaced.</summary>
    event Action? DataWillReload;

    ISaveGameBase? CurrentSaveGameBase { get; }

    /// <inheritdoc cref="AbstractSaveManager.PreCheckSaveData"/>
    AbstractSaveManager.SaveResult PreCheckSaveData();

    /// <inheritdoc cref="AbstractSaveManager.SaveData()"/>
    AbstractSaveManager.SaveResult SaveData();

    /// <inheritdoc cref="AbstractSaveManager.SaveDataAsync"/>
    Task<AbstractSaveManager.SaveSyncResult> SaveDataAsync(bool synchronize, bool force);
}
