using Lattix.Saving;
using Lattix.Saving.Identities;
using Lattix.Util.Net.Services.Authentication;

namespace PDLX.SaveData;

/// <summary>Hands the identity providers to the save manager once the authentication service has reported its state. The first one signs in.</summary>
internal sealed class IdentityProviderSetup(SaveManager saveManager, IReadOnlyList<IdentityProvider> providers, IBackendAuth auth)
{
    private bool mayCreateUser;

    /// <summary>Does nothing on a device where nobody is signed in.</summary>
    public void AddForExistingUser() => AwaitState();

    public void AddForNewUser()
    {
        mayCreateUser = true;
        if (saveManager.IdentityProviders.Any(static provider => provider.IsAnonymous))
            return;

        SaveLog.Write("Registering auth state change listener for adding identity all providers.");
        AwaitState();
    }

    private void AwaitState()
    {
        auth.StateChanged -= OnStateChanged;
        auth.StateChanged += OnStateChanged;
    }

    private void OnStateChanged(object? sender, EventArgs e)
    {
        auth.StateChanged -= OnStateChanged;
        if (auth.CurrentUser is not null)
        {
            SaveLog.Write("Setting up the identity providers for the existing user");
            Add(providers.OrderBy(static provider => !provider.IsAnonymous));
        }
        else if (mayCreateUser)
        {
            // An account that is already signed in comes before the anonymous provider, so that no user is made in vain.
            SaveLog.Write("Setting up the identity providers for a new user");
            Add(providers.OrderBy(static provider => !provider.Authenticated).ThenBy(static provider => provider.IsAnonymous));
        }
        else
        {
            SaveLog.Write("Skipping the set-up of identity providers until a user is needed");
        }
    }

    private void Add(IEnumerable<IdentityProvider> ordered)
    {
        foreach (var provider in ordered)
            saveManager.AddIdentityProvider(provider);
    }
}
