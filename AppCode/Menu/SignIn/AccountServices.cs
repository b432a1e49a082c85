/*
 * Registers the services for signing in and for deleting an account, with the identity providers
 * told apart by their keys.
 */
using Engine.Injection;
using Lattix.Saving.Identities;
using PDLX.Menu.SignIn.Deletion;
using PDLX.Menu.SignIn.Email;
using PDLX.TestLab;

namespace PDLX.Menu.SignIn;

internal static class AccountServices
{
    public static void Add(Container container)
    {
        container.AddShared<EmailSignInFlow>();
        container.AddForward<IEmailSignInFlow, EmailSignInFlow>();
        container.AddShared<IdentityProvider, IdentityProviderEmailPassword>(IdentityProviderEmailPassword.Key);
        // In a test scenario no Play Games provider is registered here, so sign-in there has to
        // use another key.
        if (!GameLoopTestUtil.IsTestingScenario)
            container.AddShared<IdentityProvider, IdentityProviderPlayGames>(IdentityProviderPlayGames.Key);
        container.AddShared<DeleteAccountRequestManager>();
        container.AddShared<LocalDataDeleter>();
    }
}
