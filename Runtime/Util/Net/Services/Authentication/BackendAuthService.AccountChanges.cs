using Lattix.Saving.Identities;

namespace Lattix.Util.Net.Services.Authentication;

// Removing and swapping identities, re-authenticating, and deleting the user.
public sealed partial class BackendAuthService
{
    public async Task RemoveIdentityProviderAsync(string providerKey)
    {
        if (user is null)
            return;

        DebugLog($"Removing identity provider with key {providerKey}");
        if (providerKey == IdentityProviderAnonymous.Key)
            return;

        if (!HasProvider(providerKey))
        {
            DebugLog(
                $"Not removing identity provider because it does not exist among current providers: \"{string.Join(", ", LinkedProviderIds)}\""
            );
            return;
        }

        DebugLog("Calling UnlinkAsync");
        await user.UnlinkAsync(providerKey);
        IdentityProvidersChanged?.Invoke(this, EventArgs.Empty);
    }

    public async Task SwapIdentityProvidersAsync(IdentityProvider toRemove, IdentityProvider toAdd)
    {
        var oldUser = await CheckSwapAsync(toRemove, toAdd);
        try
        {
            DebugLog($"Adding identity provider {toAdd} for swap");
            await AddIdentityProviderAsync(toAdd);
        }
        catch (ReauthenticationRequiredException)
        {
            if (!await AskToReauthenticateAsync(toRemove, oldUser))
                throw;
            await AddIdentityProviderAsync(toAdd);
        }

        try
        {
            DebugLog($"Removing identity provider {toRemove} for swap");
            await RemoveIdentityProviderAsync(toRemove.ProviderKey);
        }
        catch (BackendAuthException failure) when (oldUser.UserId != UserId)
        {
            DebugLog($"Ignoring exception while trying to remove provider because the user changed: {failure.Message}");
        }

        DebugLog("Updating username after swap");
        await UpdateUserNameAsync(toAdd);
        IdentityProvidersChanged?.Invoke(this, EventArgs.Empty);
    }

    public async Task<DeleteAccountResult> DeleteUserAsync(IdentityProvider provider)
    {
        if (auth.CurrentUser is not { } doomed)
        {
            DebugLog("Not logged in. Not deleting.");
            ForgetUser();
            return DeleteAccountResult.Success;
        }

        DebugLog("Delete User");
        if (await TryDeleteAsync(doomed) is { } failure)
        {
            if (GetAuthError(failure) != AuthErrorCodes.RequiresRecentLogin)
                return DeleteAccountResult.Failed;
            if (!await AskToReauthenticateAsync(provider, doomed))
                return DeleteAccountResult.Canceled;

            DebugLog("Attempt 2 Delete User");
            if (await TryDeleteAsync(doomed) is { } secondFailure)
            {
                DebugLog($"Delete User Failed 2nd time. {secondFailure}");
                return DeleteAccountResult.Failed;
            }
        }

        DebugLog("Delete User Complete");
        ForgetUser();
        return DeleteAccountResult.Success;
    }

    public async Task ReauthenticateAsync(IdentityProvider provider, IBackendUser target)
    {
        try
        {
            var credential = await RequireCredentialAsync(provider, useRefresh: false);
            DebugLog($"ReauthenticateAsync - User = {target}");
            await target.ReauthenticateAsync(credential);
        }
        catch (Exception failure) when (GetAuthError(failure) == AuthErrorCodes.InvalidCredential)
        {
            DebugLog(
                $"Invalid credential from provider with key {provider.ProviderKey}. Re-attempting re-authentication with new credentials."
            );
            await target.ReauthenticateAsync(await RequireCredentialAsync(provider, useRefresh: true));
        }
        catch (Exception failure)
        {
            var code = GetAuthError(failure);
            DebugLog(
                code is null
                    ? $"Unhandled exception {failure} while re-authenticating"
                    : $"Unhandled Backend exception with error code {code} while re-authenticating"
            );
            provider.ReportError(failure, code ?? AuthErrorCodes.None);
            if (provider.CanHandleSignInError())
                provider.HandleSignInError();
            throw;
        }
    }

    /// <returns>The failure, or null.</returns>
    private static async Task<Exception?> TryDeleteAsync(IBackendUser doomed)
    {
        try
        {
            await doomed.DeleteAsync();
            return null;
        }
        catch (BackendAuthException failure)
        {
            return failure;
        }
    }

    /// <returns>The current user.</returns>
    private async Task<IBackendUser> CheckSwapAsync(IdentityProvider toRemove, IdentityProvider toAdd)
    {
        Refuse(
            toRemove.ProviderKey == toAdd.ProviderKey,
            toRemove.Identity == toAdd.Identity
                ? $"Attempting to swap identity provider {toRemove} with itself."
                : $"Attempting to swap identity provider {toRemove.ProviderKey} with another identity provider of the same type. "
                    + "You must remove the old identity provider separately first."
        );
        DebugLog($"Swapping identity provider {toRemove} with {toAdd}");
        Refuse(toRemove.IsAnonymous || toAdd.IsAnonymous, "Attempting to switch identity provider using anonymous provider");

        user ??= await GetCurrentUserAsync();
        Refuse(user is null, "Attempting to switch identity providers before user is fetched");
        Refuse(!toRemove.Authenticated, "Attempting to remove an unauthenticated identity provider");
        Refuse(
            !HasProvider(toRemove.ProviderKey),
            "Attempting to switch identity provider away from an identity provider which is not attached"
        );
        Refuse(HasProvider(toAdd.ProviderKey), "Attempting to switch identity provider to an identity provider which is already attached");
        Refuse(!toAdd.Authenticated, "Attempting to switch to unauthenticated identity provider");
        return user;

        static void Refuse([DoesNotReturnIf(true)] bool isWrong, string message)
        {
            if (isWrong)
                throw new InvalidOperationException(message);
        }
    }

    /// <summary>Asks until the service accepts the proof, the provider reports an error, or the player gives up.</summary>
    /// <returns>False when the player cancelled.</returns>
    private async Task<bool> AskToReauthenticateAsync(IdentityProvider provider, IBackendUser target)
    {
        DebugLog("Requires recent login, asking provider to re-authenticate");
        while (true)
        {
            var error = await provider.TryReauthenticateAsync();
            if (error == IdentityProviderError.UserCanceled)
            {
                DebugLog("User canceled re-authentication");
                return false;
            }

            try
            {
                DebugLog($"Re-authenticating identity provider {provider}");
                await ReauthenticateAsync(provider, target);
                return true;
            }
            catch (Exception)
            {
                DebugLog("Re-authentication failed. Trying again.");
                if (error is not null)
                    return true;
            }
            finally
            {
                provider.HandleSignInComplete();
            }
        }
    }
}
