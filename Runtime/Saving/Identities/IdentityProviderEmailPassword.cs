/*
 * Turns what the player types on the e-mail screen into the provider's identity and token, kept in
 * fields that SetEmailPassword writes together. The base's public login moves the state to
 * SigningIn and then runs AskPlayerAsync, which waits for the screen, stores the answer and must
 * end with LoginFinished. Restoring a session uses no screen: it takes the address from the
 * authentication service's current user. For an account swap, PrepareToSwapAccount comes first and
 * hands out a snapshot, which CancelSwapAccount puts back.
 */
using Lattix.Util.Net.Services.Authentication;

namespace Lattix.Saving.Identities;

/// <summary>
/// Collects an e-mail address and a password from the player. The authentication service verifies them when the account is
/// linked, so a login here succeeds with any password. The password is only ever held in memory.
/// </summary>
public sealed class IdentityProviderEmailPassword(IEmailSignInFlow emailSignInFlow, IBackendAuth auth)
    : IdentityProvider("email-pass", "Email", Key)
{
    /// <summary>The <see cref="IdentityProvider.ProviderKey"/>.</summary>
    public const string Key = "password";

    private string? enteredEmailAddress;
    private string? enteredPassword;

    /// <summary>The address before an account swap, offered again when the player is asked.</summary>
    private string? oldEmailAddress;

    public enum AccessAccountMethod
    {
        AddToCurrentUser = 0,
        SignInAsExistingUser = 1,

        /// <summary>Proves the password again for the current user.</summary>
        Reauthenticate = 2,
    }

    public AccessAccountMethod Method { get; private set; }

    /// <summary>A user with an e-mail credential has a session to restore, even when the preferences say nothing of it.</summary>
    public override State AuthenticationState =>
        base.AuthenticationState == State.NotAuthenticated && HasEmailCredential ? State.PreviouslyAuthenticated : base.AuthenticationState;

    public override string? Identity => enteredEmailAddress;

    public override string? HumanReadableIdentity => enteredEmailAddress;

    /// <summary>An address must not become the name that other players see.</summary>
    public override string? ShortHumanReadableIdentity => null;

    public override string? Token => enteredPassword;

    public bool CanAddToCurrentUser => auth.CurrentUser is not null;

    /// <summary>
    /// False while a swap is staged, even if the current user still has the credential. Otherwise
    /// the old account would count as a session to restore, and a cancelled swap login would fall
    /// back to its address.
    /// </summary>
    public bool HasEmailCredential =>
        !IsStagedForSameProviderAccountSwap
        && auth.CurrentUser is { } user
        && user.ProviderData.Any(static linked => linked.ProviderId == Key);

    /// <summary>
    /// Ignores letter case, so two spellings of one address count as the same account. Two nulls
    /// match; null and an empty string do not.
    /// </summary>
    public static bool EmailIdentitiesMatch(string? a, string? b) => string.Equals(a, b, StringComparison.OrdinalIgnoreCase);

    public void SetEmailPassword(string? email, string? pass, AccessAccountMethod method)
    {
        enteredEmailAddress = email;
        enteredPassword = pass;
        Method = method;
        // Cleared on every write, so PrepareToSwapAccount must set it after this call.
        oldEmailAddress = null;
    }

    public async Task GetLoginInfoAsync(AccessAccountMethod defaultMethod)
    {
        var (email, password, method) = await emailSignInFlow.GetSignInInfoAsync(this, defaultMethod, oldEmailAddress);
        SetEmailPassword(email, password, method);
    }

    public override async Task<IdentityProviderError?> TryReauthenticateAsync()
    {
        var known = string.IsNullOrEmpty(Identity) ? auth.CurrentUser?.Email : Identity;
        var (email, password, _) = await emailSignInFlow.GetSignInInfoAsync(this, AccessAccountMethod.Reauthenticate, known);
        // Only an answer with both parts empty is a cancellation; it leaves the held address,
        // password and method as they were.
        if (string.IsNullOrEmpty(email) && string.IsNullOrEmpty(password))
            return IdentityProviderError.UserCanceled;

        SetEmailPassword(email, password, AccessAccountMethod.Reauthenticate);
        return null;
    }

    public override object PrepareToSwapAccount()
    {
        var snapshot = new EmailIdentityProviderState(enteredEmailAddress, enteredPassword, Method, base.PrepareToSwapAccount());
        SetEmailPassword(null, null, AccessAccountMethod.SignInAsExistingUser);
        oldEmailAddress = snapshot.Email;
        return snapshot;
    }

    public override void CancelSwapAccount(object? state)
    {
        if (state is not EmailIdentityProviderState snapshot)
            return;

        SetEmailPassword(snapshot.Email, snapshot.Password, snapshot.Method);
        base.CancelSwapAccount(snapshot.BaseData);
    }

    public override bool IdentitiesMatch(string? a, string? b) => EmailIdentitiesMatch(a, b);

    public override void ReportError(Exception exception, int code) => emailSignInFlow.ReportError(exception, code);

    /// <summary>
    /// Goes through the state machine, so it has an effect only from Authenticated.
    /// </summary>
    public override void HandleSignInRevoked() => Logout(null);

    public override void HandleSignInComplete() => emailSignInFlow.HandleComplete();

    public override bool CanHandleSignInError() => emailSignInFlow.CanHandleError();

    public override void HandleSignInError() => emailSignInFlow.HandleError();

    protected override void Login() => AsyncUtil.FireAndForget(AskPlayerAsync());

    protected override void RestorePreviousSession()
    {
        // Only the address comes back. After a restore in a new run, Token stays null until
        // SetEmailPassword supplies a password.
        enteredEmailAddress = HasEmailCredential ? auth.CurrentUser?.Email : null;
        RestorePreviousSessionFinished(string.IsNullOrEmpty(enteredEmailAddress) ? IdentityProviderError.AuthenticationError : null);
    }

    protected override void Logout()
    {
        SetEmailPassword(null, null, AccessAccountMethod.AddToCurrentUser);
        LogoutFinished();
    }

    private async Task AskPlayerAsync()
    {
        Log.D("Logging in to email and password identity provider", logToCrashReport: true);
        try
        {
            // During a swap the player signs in to another account, even if there is still a
            // current user to add to.
            var addsToUser = !IsStagedForSameProviderAccountSwap && CanAddToCurrentUser;
            await GetLoginInfoAsync(addsToUser ? AccessAccountMethod.AddToCurrentUser : AccessAccountMethod.SignInAsExistingUser);
        }
        catch (Exception failure)
        {
            SaveLog.Write($"The e-mail sign-in screen failed: {failure}");
            // Without this call the state would stay SigningIn, and each later login would be
            // refused with InvalidStateError.
            LoginFinished(IdentityProviderError.InternalError);
            return;
        }

        // A player who leaves the address empty but has a linked e-mail credential still ends up
        // signed in, under the current user's address. This has to run before LoginFinished, which
        // clears the staging that HasEmailCredential checks.
        if (string.IsNullOrEmpty(enteredEmailAddress) && HasEmailCredential)
            enteredEmailAddress = auth.CurrentUser?.Email;
        LoginFinished(string.IsNullOrEmpty(enteredEmailAddress) ? IdentityProviderError.UserCanceled : null);
    }

    /// <summary>A class and not a record, whose text form would show the password.</summary>
    private sealed class EmailIdentityProviderState(string? email, string? password, AccessAccountMethod method, object baseData)
    {
        public string? Email => email;

        public string? Password => password;

        public AccessAccountMethod Method => method;

        public object BaseData => baseData;
    }
}
