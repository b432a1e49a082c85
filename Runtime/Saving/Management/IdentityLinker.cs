using Lattix.Saving.Backings;
using Lattix.Saving.DataStorage;
using Lattix.Saving.Identities;
using Lattix.Util.Net.Services;
using Lattix.Util.Notifications;
using static Lattix.Saving.AbstractSaveManager;
using Message = Lattix.Saving.SaveManager.Message;

namespace Lattix.Saving.Management;

/// <summary>Watches the identity providers, and links the account of one that signs in to the cloud user and to the current save game.</summary>
internal sealed class IdentityLinker(
    SaveContext context,
    AbstractSaveManager saves,
    SaveSynchronizer synchronizer,
    LinkedSessions sessions,
    NotificationCenter notificationCenter
)
{
    private readonly Dictionary<IdentityProvider, IdentityProvider.State> handledStates = [];
    private readonly Backoff signInBackoff = new(context.Threading);
    private TaskCompletionSource? adding;
    private bool hasSynchronizedOnce;

    public bool IsAdding => adding is not null;

    private IEnumerable<IdentityProvider> Providers => context.Providers.Values;

    private SaveBacking Backing => context.Backing;

    private IdentityData SavedIdentities => saves.CurrentSaveGameBase.Identity;

    public void Add(IdentityProvider provider)
    {
        if (RegisterOnce(provider))
            Start(provider);
    }

    public void Observe(IdentityProvider provider) =>
        notificationCenter.AddObserver(OnAuthenticationChanged, IdentityProvider.AuthenticationChangedNotification, provider);

    public void StopObserving(IdentityProvider provider) =>
        notificationCenter.RemoveObserver(this, IdentityProvider.AuthenticationChangedNotification, provider);

    public void StartAddOrRemove(IdentityProvider provider) => AsyncUtil.FireAndForget(AddOrRemoveUnattendedAsync(provider));

    public async Task<SyncResult> LinkAsync(IdentityProvider provider)
    {
        SyncResult result;
        try
        {
            result = await AddOrRemoveAsync(provider);
            RegisterOnce(provider);
            return result;
        }
        catch (OperationCanceledException)
        {
            SaveLog.Write("Canceled linking account");
            return SyncResult.Error;
        }
        catch (Exception failure)
        {
            (result, var reason) = failure switch
            {
                IdentityInUseException => (SyncResult.IdentityInUse, "Identity in use"),
                ReauthenticationRequiredException => (SyncResult.LoginRequired, "Reauthentication required"),
                _ when SaveManager.WasExceptionAlreadyLogged(failure) => (
                    SyncResult.Error,
                    "Error linking account. See previous log for details."
                ),
                _ => (SyncResult.Error, $"Error linking account: {failure}"),
            };
            SaveLog.Write(reason);
        }

        var isLeftSignedIn = context.AllowsOnlyOneProvider && provider != saves.CurrentSingleIdentityProvider && provider.Authenticated;
        if (result != SyncResult.Error || isLeftSignedIn)
            await UnlinkAsync(provider);
        return result;
    }

    public async Task UnlinkAsync(IdentityProvider provider)
    {
        SaveLog.Write($"Unlinking {provider}, which is {provider.AuthenticationState}");
        var error = provider.Authenticated ? await provider.LogoutAsync() : null;
        if (error is not null || provider.Authenticated)
        {
            SaveLog.Write($"Provider could not be unlinked. Error: {error}");
            return;
        }

        await AddOrRemoveAsync(provider);
        Remove(provider);
        SavedIdentities.RemoveIdentity(provider.ProviderKey);
    }

    /// <summary>Detaches the provider's identity from the cloud user. The provider stays registered.</summary>
    public void Remove(IdentityProvider provider)
    {
        Backing.RemoveIdentityProvider(provider);
        if (provider == saves.CurrentSingleIdentityProvider)
            saves.SetCurrentSingleIdentityProvider(null);
    }

    public void LogOutOfAll()
    {
        SaveLog.Write($"Logging out of providers: {string.Join(',', context.Providers.Keys)}");
        foreach (var provider in Providers.Where(static provider => provider is { Authenticated: true, IsAnonymous: false }))
            provider.Logout(null);
        saves.SetCurrentSingleIdentityProvider(null);
        signInBackoff.Reset();
    }

    /// <summary>An anonymous user keeps the online services working until the player has signed back in.</summary>
    public void OnSignInRevoked()
    {
        saves.SetCurrentSingleIdentityProvider(null);
        foreach (var provider in Providers)
            provider.HandleSignInRevoked();
        context.Threading.RunLater(RetrySignIn);
    }

    public bool RegisterOnce(IdentityProvider provider)
    {
        if (!context.Providers.TryAdd(provider.ProviderKey, provider))
        {
            SaveLog.Write($"Not re-adding previously added provider {provider.ProviderKey}");
            return false;
        }

        Observe(provider);
        return true;
    }

    public void RetrySignIn()
    {
        foreach (var provider in Providers.ToArray())
            Start(provider);
    }

    public async Task<SyncResult> AddOrRemoveAsync(IdentityProvider provider)
    {
        handledStates[provider] = provider.AuthenticationState;
        if (!provider.Authenticated)
        {
            if (provider == saves.CurrentSingleIdentityProvider)
                saves.SetCurrentSingleIdentityProvider(null);
            return SyncResult.Error;
        }

        if (
            provider.IsAnonymous
            || SaveOwnership.For(provider, SavedIdentities) != SaveOwnership.Foreign
            || FindProviderToReplace(provider) is not null
        )
            return await AddAsync(provider);

        if (provider.IsSessionRestored && sessions.IsAccountSignedIn)
        {
            SaveLog.Write($"Letting go of the kept session of {provider}, which is not the account of this game");
            provider.Logout(null);
            return SyncResult.Error;
        }

        var linkedName = SavedIdentities.GetIdentityName(provider.ProviderKey);
        var message = linkedName is null ? Message.LinkedToAnotherAccountUnknown : Message.LinkedToAnotherAccountKnown;
        context.Tell(message, provider.LocalizedProviderName, linkedName, provider);
        return SyncResult.Error;
    }

    public async Task<SyncResult> AddAsync(IdentityProvider provider)
    {
        for (var attempt = 1; adding is not null; attempt++)
        {
            SaveLog.Write($"Awaiting previous add identity task. Attempt {attempt}");
            await adding.Task;
        }

        // The sign-in may have been revoked during the wait.
        if (!provider.Authenticated)
            return SyncResult.Error;

        var oldUserId = Backing.SavingId;
        var wasAnonymous = oldUserId is not null && Backing.Anonymous;
        var own = adding = new TaskCompletionSource(TaskCreationOptions.RunContinuationsAsynchronously);
        try
        {
            await AttachToCloudUserAsync(provider);
        }
        catch (Exception failure)
        {
            // A session that was restored while the server cannot be reached is still linked.
            if (Backing.HasIdentityProvider(provider) && saves.CurrentSingleIdentityProvider is null)
                saves.SetCurrentSingleIdentityProvider(provider);
            else if (!provider.IsAnonymous && (provider != saves.CurrentSingleIdentityProvider || IsReplaced(provider)))
                provider.Logout(null);
            SaveLog.Write($"Error trying to add provider {provider}. {failure}");
            SaveManager.MarkExceptionAsLogged(failure);
            throw;
        }
        finally
        {
            adding = null;
            own.SetResult();
        }

        if (!provider.IsAnonymous && Backing.Ownership != SaveOwnership.Foreign)
            RecordInSave(provider);
        SaveLog.Write($"Add identity task complete {provider}");
        return await SynchronizeIfNeededAsync(oldUserId, wasAnonymous);
    }

    private void Start(IdentityProvider provider)
    {
        SaveLog.Write($"Identity provider {provider} is in state {provider.AuthenticationState}");
        if (provider.Authenticated)
            StartAddOrRemove(provider);
        else if (provider.AuthenticationState == IdentityProvider.State.PreviouslyAuthenticated)
            sessions.Restore(provider);
    }

    private void OnAuthenticationChanged(Notification notification)
    {
        var provider = (IdentityProvider)notification.Sender!;
        SaveLog.Write(
            $"IdentityProviderAuthenticationChanged: {provider} is now {(provider.Authenticated ? "authenticated" : "NOT authenticated")}"
        );
        if (handledStates.TryGetValue(provider, out var handled) && handled == provider.AuthenticationState)
            SaveLog.Write("Skipping double-calling authentication change");
        else
            StartAddOrRemove(provider);
    }

    /// <summary>Nobody waits for the result. Without a token nothing is ever synchronised, so the sign-in is repeated until it works.</summary>
    private async Task AddOrRemoveUnattendedAsync(IdentityProvider provider)
    {
        try
        {
            await AddOrRemoveAsync(provider);
        }
        catch (Exception failure)
        {
            Log.W($"Signing in with {provider} failed: {failure.Message}");
            if (!Backing.CanSync(out _))
                signInBackoff.Schedule(RetrySignIn);
        }
    }

    private IdentityProvider? FindProviderToReplace(IdentityProvider provider) =>
        context.AllowsOnlyOneProvider && !provider.IsAnonymous && saves.CurrentSingleIdentityProvider != provider
            ? saves.CurrentSingleIdentityProvider
            : null;

    /// <summary>The player has taken the identity off the account on another device, while this one has kept its session.</summary>
    private bool IsReplaced(IdentityProvider provider) =>
        provider is { IsAnonymous: false, IsSessionRestored: true } && sessions.IsAccountSignedIn && !Backing.HasIdentityProvider(provider);

    /// <summary>Signing in with this provider would replace the game by that of another account.</summary>
    private bool BelongsToSignedOutAccount(IdentityProvider provider) =>
        provider is { IsAnonymous: false, MayReplaceGame: false }
        && Backing.Ownership == SaveOwnership.AwaitsOwner
        && SaveOwnership.For(provider, SavedIdentities) != SaveOwnership.Own;

    /// <exception cref="ReauthenticationRequiredException">The game belongs to an account that has to sign in first.</exception>
    private async Task AttachToCloudUserAsync(IdentityProvider provider)
    {
        if (IsReplaced(provider) || BelongsToSignedOutAccount(provider))
            throw new ReauthenticationRequiredException();

        if (FindProviderToReplace(provider) is { } old)
        {
            SaveLog.Write($"Swapping the current identity {old} for {provider}");
            await Backing.SwapIdentityProvidersAsync(old, provider);
            if (await old.LogoutAsync() is { } error)
                SaveLog.Write($"Error logging out of {old} after swapping to {provider}. Removing old identity anyway. Error: {error}");
            SavedIdentities.RemoveIdentity(old.ProviderKey);
        }
        else if (!context.AllowsOnlyOneProvider || provider != saves.CurrentSingleIdentityProvider)
        {
            await Backing.AddIdentityProviderAsync(provider);
        }

        if (!provider.IsAnonymous)
            saves.SetCurrentSingleIdentityProvider(provider);
    }

    private void RecordInSave(IdentityProvider provider)
    {
        var saved = SavedIdentities.Identities.GetValueOrDefault(provider.ProviderKey);
        var name = provider.HumanReadableIdentity ?? saved?.IdentityName;
        var current = new IdentityData.Identity(provider.ProviderKey, provider.Identity, name, saved?.HasAssertedEighteenPlus ?? false);
        var isNew = current != saved;
        if (isNew)
            SavedIdentities.Identities[provider.ProviderKey] = current;
        if (sessions.PruneUnusedLinkedIdentities() || isNew)
            saves.SaveData();
    }

    private async Task<SyncResult> SynchronizeIfNeededAsync(string? oldUserId, bool wasAnonymous)
    {
        if (!Backing.SupportsSyncing)
            return SyncResult.Success;

        if (Backing.Ownership == SaveOwnership.AwaitsOwner)
        {
            sessions.PromptForMissingSignIn();
            return SyncResult.Success;
        }

        if (!Backing.CanSync(out _))
        {
            Log.E("Attempting to add unauthenticated identity");
            return SyncResult.Error;
        }

        signInBackoff.Reset();
        var becameAccessibleToOtherDevices = wasAnonymous && !Backing.Anonymous;
        var changedUser = oldUserId != Backing.SavingId;
        if (!becameAccessibleToOtherDevices && !changedUser && hasSynchronizedOnce)
            return SyncResult.Success;

        SaveLog.Write(
            $"Synchronizing after adding identity because: becameAccessibleToOtherDevices: {becameAccessibleToOtherDevices}; "
                + $"changedUser: {changedUser} ({oldUserId} -> {Backing.SavingId}); syncOnStart: {!hasSynchronizedOnce}"
        );
        synchronizer.IsSwappingAccounts = changedUser;
        hasSynchronizedOnce = true;
        return await synchronizer.RequestAsync(true);
    }
}
