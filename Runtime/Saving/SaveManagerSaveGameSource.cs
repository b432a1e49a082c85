/*
 * Presents a save manager as an ISaveGameSource: calls pass straight to the manager, and its
 * reload notification, observed from construction on, is raised again as the DataWillReload event.
 */
using Lattix.Util.Notifications;

namespace Lattix.Saving;

public sealed class SaveManagerSaveGameSource : ISaveGameSource
{
    private readonly AbstractSaveManager saveManager;

    public SaveManagerSaveGameSource(NotificationCenter notificationCenter, AbstractSaveManager saveManager)
    {
        this.saveManager = saveManager;
        notificationCenter.AddObserver(OnDataWillReload, AbstractSaveManager.DataWillReloadNotification, saveManager);
    }

    public event Action? DataWillReload;

    /// <summary>
    /// Asks first because the manager's getter would make a new game; callers here get null
    /// instead.
    /// </summary>
    public ISaveGameBase? CurrentSaveGameBase => saveManager.HasCurrentSaveGame ? saveManager.CurrentSaveGameBase : null;

    public AbstractSaveManager.SaveResult PreCheckSaveData() => saveManager.PreCheckSaveData();

    public AbstractSaveManager.SaveResult SaveData() => saveManager.SaveData();

    public Task<AbstractSaveManager.SaveSyncResult> SaveDataAsync(bool synchronize, bool force) =>
        saveManager.SaveDataAsync(synchronize, force);

    private void OnDataWillReload(Notification notification) => DataWillReload?.Invoke();
}
