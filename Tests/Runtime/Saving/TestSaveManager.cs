using Lattix.Saving;
using Lattix.Util.Notifications;

namespace Tests.Runtime.Saving;

/// <summary>Keeps nothing, but counts how often it was asked to, and answers what the test wants.</summary>
public sealed class TestSaveManager : AbstractSaveManager
{
    public ISaveGameBase? Current { get; set; }

    public override ISaveGameBase? CurrentSaveGameBase => Current;

    public SaveSyncResult Result { get; set; }

    public int Saves { get; private set; }

    /// <summary>What the next synchronisation is expected to bring.</summary>
    public List<Action<ISaveGameBase, bool>> ExpectedChanges { get; } = [];

    /// <summary>Runs while a synchronisation is on its way.</summary>
    public Action? Synchronizing { get; set; }

    public override SaveResult PreCheckSaveData() => Result.GetSaveResult();

    public override SaveResult SaveData()
    {
        Saves++;
        return Result.GetSaveResult();
    }

    public override async Task<SaveSyncResult> SaveDataAsync(bool synchronize, bool force)
    {
        Saves++;
        await Task.Yield();
        Synchronizing?.Invoke();
        return Result;
    }

    public override void ExpectChangeDuringSync(Action<ISaveGameBase, bool> change) => ExpectedChanges.Add(change);

    /// <summary>Another save game takes the place of the current one.</summary>
    public void Reload(ISaveGameBase next)
    {
        NotificationCenter.DefaultCenter.PostNotification(DataWillReloadNotification, this);
        Current = next;
    }
}
