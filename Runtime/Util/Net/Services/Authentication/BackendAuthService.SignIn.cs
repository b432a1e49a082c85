using Lattix.Saving.Identities;
using static Lattix.Saving.Identities.IdentityProviderEmailPassword;

namespace Lattix.Util.Net.Services.Authentication;

// Signing in, and linking an identity to the current user.
public sealed partial class BackendAuthService
{
    private const string UserIdPreference = "BackendUserId";

    public async Task SignInAsNewUser(IdentityProvider provider)
    {
        DebugLog(provider.IsAnonymous ? "Signing in anonymously" : "Signing in with credentials");
        var signedIn = provider.IsAnonymous
            ? await auth.SignInAnonymouslyAsync()
            : await SignInAsync(provider, () => SignInByAccessMethodAsync(provider));
        DebugLog("Fetching Backend token for new user");
        await AdoptUserAsync(signedIn);
    }

    /// <summary>Tells the provider of a failure of the hosted service.</summary>
    /// <returns>The error code; null when there is none, or when the provider shows the failure to the player itself.</returns>
    private static int? ReportFailure(IdentityProvider provider, Exception failure, string activity)
    {
        if (GetAuthError(failure) is not { } code)
        {
            DebugLog($"Unhandled exception {failure} while {activity}");
            return null;
        }

        provider.ReportError(failure, code);
        return provider.CanHandleSignInError() ? null : code;
    }

    /// <summary>An invalid credential is refreshed and tried once more.</summary>
    private async Task<IBackendUser> SignInAsync(IdentityProvider provider, Func<Task<IBackendUser>> signIn)
    {
        try
        {
            return await signIn();
        }
        catch (Exception failure)
        {
            var code = ReportFailure(provider, failure, "signing in");
            if (code != AuthErrorCodes.InvalidCredential)
            {
                if (code is not null)
                    DebugLog($"Unhandled Backend exception with error code {code} while signing in");
                throw;
            }
        }

        DebugLog($"Invalid credential from provider with key {provider.ProviderKey}. Re-attempting sign in with new credentials.");
        return await auth.SignInWithCredentialAsync(await RequireCredentialAsync(provider, useRefresh: true));
    }

    private async Task<IBackendUser> SignInByAccessMethodAsync(IdentityProvider provider)
    {
        if (provider is not IdentityProviderEmailPassword email)
            return await auth.SignInWithCredentialAsync(await RequireCredentialAsync(provider, useRefresh: false));

        switch (email.Method)
        {
            case AccessAccountMethod.SignInAsExistingUser:
                return await auth.SignInWithEmailAndPasswordAsync(email.Identity, email.Token);
            case AccessAccountMethod.AddToCurrentUser when auth.CurrentUser is null:
                return await auth.CreateUserWithEmailAndPasswordAsync(email.Identity, email.Token);
            case AccessAccountMethod.AddToCurrentUser when UserIsAnonymous:
                return await LinkIdentityAsync(provider, auth.CurrentUser);
            case AccessAccountMethod.AddToCurrentUser:
                DebugLog("Cannot create a new user while already signed in");
                throw new InvalidOperationException("Cannot create a new user while already signed in");
            default:
                throw new ArgumentOutOfRangeException(nameof(provider), email.Method, "This access method signs nobody in.");
        }
    }

    /// <returns>False when the user's sign-in turns out to be revoked, and a new anonymous user can take its place.</returns>
    private async Task<bool> TryLinkIdentityAsync(IdentityProvider provider, IBackendUser current)
    {
        try
        {
            await LinkIdentityAsync(provider, current);
            return true;
        }
        catch (BackendAuthException) when (provider.IsAnonymous && user is null)
        {
            return false;
        }
    }

    private async Task<IBackendUser> LinkIdentityAsync(IdentityProvider provider, IBackendUser current)
    {
        var linked = await AttachAsync(provider, current, refresh: false);
        World.Current.Preferences.Set(UserIdPreference, linked.UserId);
        DebugLog("Fetching Backend token for existing user");
        await AdoptUserAsync(linked);
        return linked;
    }

    /// <returns>The user who holds the identity afterwards, which may be another one than before.</returns>
    private async Task<IBackendUser> AttachAsync(IdentityProvider provider, IBackendUser current, bool refresh)
    {
        if (await GetCredentialAsync(provider, refresh) is not { } credential)
            return current;

        if (HasProvider(credential.Provider))
        {
            DebugLog("Ignoring attempt to attach credential when one already exists of the same type");
            return current;
        }

        try
        {
            if (provider is IdentityProviderEmailPassword { Method: AccessAccountMethod.SignInAsExistingUser })
            {
                DebugLog("Signing in as different existing user");
                return await auth.SignInWithEmailAndPasswordAsync(provider.Identity, provider.Token);
            }

            DebugLog("Attaching credentials to existing user");
            return await current.LinkWithCredentialAsync(credential);
        }
        catch (Exception failure)
        {
            switch (ReportFailure(provider, failure, "linking identity"))
            {
                case AuthErrorCodes.InvalidCredential when !refresh:
                    return await AttachAsync(provider, current, refresh: true);
                case AuthErrorCodes.EmailAlreadyInUse or AuthErrorCodes.CredentialAlreadyInUse:
                    return await SwitchToOwnerAsync(
                        provider,
                        (failure.GetBaseException() as BackendAccountLinkException)?.UpdatedCredential ?? credential
                    );
                case AuthErrorCodes.RequiresRecentLogin or AuthErrorCodes.UserTokenExpired:
                    throw new ReauthenticationRequiredException();
                case { } code and not AuthErrorCodes.InvalidCredential:
                    DebugLog($"Unhandled Backend exception with error code {code} while linking identity");
                    Log.W($"The identity could not be linked: {failure.Message}");
                    throw;
                default:
                    throw;
            }
        }
    }

    /// <summary>The anonymous user stays signed in until the other account has been entered, so a failure loses nothing.</summary>
    private Task<IBackendUser> SwitchToOwnerAsync(IdentityProvider provider, ICredential credential)
    {
        if (UserIsAnonymous && CanDiscardAnonymousUserData())
        {
            DebugLog("Credentials already attached to another user. Current user is anonymous. Switching to other user");
            return SignInAsync(provider, () => auth.SignInWithCredentialAsync(credential));
        }

        DebugLog(
            $"Credentials already attached to another user. Current user is {(UserIsAnonymous ? "" : "not ")}anonymous "
                + $"({string.Join(',', LinkedProviderIds)}). Throwing exception"
        );
        throw new IdentityInUseException();
    }
}
