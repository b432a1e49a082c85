using Lattix.Saving.Identities;
using State = Lattix.Saving.Identities.IdentityProvider.State;

namespace Lattix.Saving.Management;

/// <summary>Keeps the providers' sessions in step with the identities that the current save game is linked to.</summary>
internal sealed class LinkedSessions(SaveContext context, AbstractSaveManager saves, Func<bool> isLinking)
{
    private (long Frame, string ProviderKey)? lastPrompt;

    /// <summary>The game's account is signed in, and synchronises whatever has become of the provider's session on this device.</summary>
    public bool IsAccountSignedIn => context.Backing is { SavingId: not null, Anonymous: false, Ownership: SaveOwnership.Own };

    /// <summary>While a provider is being linked, the save and the sessions disagree on purpose.</summary>
    private bool IsSettled => saves.HasCurrentSaveGame && !isLinking();

    private IEnumerable<IdentityProvider> LinkedProviders =>
        context.Providers.Values.Where(provider => saves.CurrentSaveGameBase.Identity.HasIdentity(provider.ProviderKey));

    private IdentityProvider[] ProvidersToRestore =>
        IsSettled
            ? [.. LinkedProviders.Where(static provider => !provider.IsAnonymous && !provider.IsStagedForSameProviderAccountSwap)]
            : [];

    public bool HasSignInError() => saves.HasCurrentSaveGame && LinkedProviders.Any(IsSignedOut);

    public void RestoreLinkedSessions()
    {
        foreach (var provider in ProvidersToRestore)
        {
            if (provider.PromoteToPreviouslyAuthenticatedDueToLinkedSaveData())
                Restore(provider);
        }
    }

    /// <summary>The player is prompted when it fails.</summary>
    public void Restore(IdentityProvider provider) =>
        provider.RestorePreviousSession(
            (_, error) =>
            {
                if (error is { } failure)
                    ShowRestoreLoginPrompt(provider, failure);
            }
        );

    public void PromptForMissingSignIn()
    {
        if (Array.Find(ProvidersToRestore, IsSignedOut) is { } provider)
            ShowRestoreLoginPrompt(provider, IdentityProviderError.AuthenticationError);
    }

    /// <summary>Leaves only the identity in use in the save. The authentication service keeps its links.</summary>
    /// <returns>True when the save has changed.</returns>
    public bool PruneUnusedLinkedIdentities()
    {
        if (
            !IsSettled
            || !context.AllowsOnlyOneProvider
            || saves.CurrentSingleIdentityProvider is not { IsAnonymous: false, Authenticated: true } used
        )
            return false;

        // A save that does not name this identity comes from another device, on which the player has replaced it.
        var identity = saves.CurrentSaveGameBase.Identity;
        if (!identity.HasIdentity(used.ProviderKey))
            return false;

        var anonymousKey = context.Providers.Values.FirstOrDefault(static provider => provider.IsAnonymous)?.ProviderKey;
        var unused = identity.Identities.Keys.Where(key => key != used.ProviderKey && key != anonymousKey).ToArray();
        foreach (var key in unused)
        {
            SaveLog.Write($"Pruning unused linked identity '{key}' from the save record; identity in use is '{used.ProviderKey}'.");
            identity.RemoveIdentity(key);
        }

        return unused.Length > 0;
    }

    private static bool IsSignedOut(IdentityProvider provider) =>
        provider.AuthenticationState is State.NotAuthenticated or State.PreviouslyAuthenticated;

    private void ShowRestoreLoginPrompt(IdentityProvider provider, IdentityProviderError error)
    {
        var prompt = (World.Current.Clock.FrameCount, provider.ProviderKey);
        if (lastPrompt == prompt || IsAccountSignedIn)
            return;

        lastPrompt = prompt;
        context.Tell(SaveManager.Message.RestoreLoginError, error.GetErrorMessage(), provider.LocalizedProviderName, provider);
    }
}
