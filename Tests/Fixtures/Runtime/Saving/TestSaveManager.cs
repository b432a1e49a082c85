/*
 * Stands in for saving: a test sets Result and Current, runs the code under test, then reads Saves
 * and ExpectedChanges. Both ways of saving raise the same counter and answer from Result. Account
 * changes, recovery and sign-out throw, so a test that strays into them fails at once.
 */
using Lattix.Saving;
using Lattix.Saving.Backings;
using Lattix.Saving.Identities;
using Lattix.Util.Notifications;

namespace Tests.Runtime.Saving;

/// <summary>Keeps nothing, but counts how often it was asked to, and answers what the test wants.</summary>
public sealed class TestSaveManager : AbstractSaveManager
{
    public ISaveGameBase? Current { get; set; }

    /// <summary>
    /// Null until a test sets Current, despite the type; HasCurrentSaveGame tells whether it may be
    /// used.
    /// </summary>
    public override ISaveGameBase CurrentSaveGameBase => Current!;

    public override bool HasCurrentSaveGame => Current is not null;

    public override SaveBacking Backing { get; set; } = new EphemeralSaveBacking();

    public SaveSyncResult Result { get; set; }

    /// <summary>
    /// Rises with SaveData and SaveDataAsync, but not with PreCheckSaveData.
    /// </summary>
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
        // The count has risen before the caller gets its task, while the rest runs after the
        // yield. Result is read last, so Synchronizing can still change the outcome.
        await Task.Yield();
        Synchronizing?.Invoke();
        return Result;
    }

    /// <summary>
    /// The change is only collected; a test that wants it applied has to call it from the list.
    /// </summary>
    public override void ExpectChangeDuringSync(Action<ISaveGameBase, bool> change) => ExpectedChanges.Add(change);

    public override Task<SyncResult> WaitForSyncToComplete(bool synchronize) => Task.FromResult(SyncResult.Success);

    public override Error LoadRecoveryData(string recoveryData, bool forSupport) => throw new NotSupportedException();

    public override string? SaveCurrentDataToString() => null;

    public override Task<SyncResult> LinkAccountAsync(IdentityProvider provider) => throw new NotSupportedException();

    public override Task UnlinkAccountAsync(IdentityProvider identityProvider) => throw new NotSupportedException();

    public override void SignOutAndResetGame() => throw new NotSupportedException();

    public override Task<SyncResult> SwitchCurrentIdentityProviderAccount() => throw new NotSupportedException();

    /// <summary>Another save game takes the place of the current one.</summary>
    public void Reload(ISaveGameBase next)
    {
        // Posted before the switch, while Current is still the old save game.
        NotificationCenter.DefaultCenter.PostNotification(DataWillReloadNotification, this);
        Current = next;
    }
}
