using Lattix.Saving.Backings;
using Lattix.Saving.Identities;
using static Lattix.Saving.AbstractSaveManager;

namespace Lattix.Saving.Management;

/// <summary>Signs the linked provider in to another account and replaces the game on this device by that account's.</summary>
internal sealed class AccountSwitch(
    SaveContext context,
    AbstractSaveManager saves,
    SaveSynchronizer synchronizer,
    IdentityLinker linker,
    Action clearGame,
    Action reloadGame
)
{
    private SaveBacking Backing => context.Backing;

    public async Task<SyncResult> RunAsync()
    {
        if (synchronizer.IsRunning)
            return SyncResult.Error;

        if (saves.CurrentSingleIdentityProvider is not { IsAnonymous: false } provider)
        {
            SaveLog.Write("Cannot use null or anonymous identity provider");
            return SyncResult.Error;
        }

        var oldState = provider.PrepareToSwapAccount();
        var oldUserId = Backing.SavingId;
        var result = await SignInAsync(provider);
        if (result != SyncResult.Success)
        {
            provider.CancelSwapAccount(oldState);
            return result;
        }

        if (Backing.SavingId == oldUserId)
            return SyncResult.Success;

        SaveLog.Write($"Switch account task complete for {provider}. Wiping old user's local data and synchronizing.");
        result = await FetchGameAsync();
        if (result == SyncResult.Success)
            return result;

        SaveLog.Write("Error during switch account data sync. Account lost. User must re-sign in.");
        Backing.WipeData();
        provider.CancelSwapAccount(oldState);
        provider.Logout(null);
        reloadGame();
        return result;
    }

    private async Task<SyncResult> SignInAsync(IdentityProvider provider)
    {
        // This login must not be taken for a wish to link the account to the current game.
        SaveLog.Write($"Logging in for account swap for {provider}");
        linker.StopObserving(provider);
        await provider.LoginAsync();
        linker.Observe(provider);
        if (!provider.Authenticated)
        {
            SaveLog.Write("Canceled login");
            return SyncResult.LoginRequired;
        }

        try
        {
            SaveLog.Write($"Switching account for {provider}");
            if (Backing.HasUnsynchronizedData && Backing.GetData() is { Length: > 0 } unsynchronized)
                Backing.KeepCopy(unsynchronized, KeptSaveReason.Foreign);
            await Backing.SignInAsNewUser(provider);
            saves.SetCurrentSingleIdentityProvider(provider);
            return SyncResult.Success;
        }
        catch (Exception failure)
        {
            SaveLog.Write($"Error trying switch account for {provider}. {failure}");
            return SyncResult.Error;
        }
    }

    private Task<SyncResult> FetchGameAsync()
    {
        clearGame();
        Backing.WipeLocalData();
        synchronizer.IsSwappingAccounts = true;
        return synchronizer.RequestAsync(true);
    }
}
