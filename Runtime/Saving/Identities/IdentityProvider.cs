using Lattix.Util.Notifications;

namespace Lattix.Saving.Identities;

/// <summary>
/// One way in which a player can sign in. This base is the state machine; a subclass does the work of logging in, restoring a
/// session and logging out, and reports the end of it from any thread. Listeners and notifications run on the main thread.
/// </summary>
public abstract class IdentityProvider
{
    /// <summary>Posted on every change of state.</summary>
    public const string AuthenticationStateChangedNotification = "IdentityProviderLoginStateChangedNotification";

    /// <summary>Posted when the provider enters or leaves <see cref="State.Authenticated"/>.</summary>
    public const string AuthenticationChangedNotification = "IdentityProviderAuthenticationChangedNotification";

    private readonly Lock stateLock = new();
    private ResultListener? currentResultListener;
    private State authenticationState;

    protected IdentityProvider(string providerName, string humanReadableProviderName, string providerKey)
    {
        ProviderName = providerName;
        LocalizedProviderName = humanReadableProviderName;
        ProviderKey = providerKey;
        authenticationState =
            World.Current.Preferences.GetInt(WasAuthenticatedKey) == 0 ? State.NotAuthenticated : State.PreviouslyAuthenticated;
    }

    /// <param name="error">Null on success.</param>
    public delegate void ResultListener(IdentityProvider provider, IdentityProviderError? error);

    public enum State
    {
        NotAuthenticated = 0,

        /// <summary>Signed in on an earlier run, or linked in the save; the session may be restored.</summary>
        PreviouslyAuthenticated = 1,

        Authenticated = 2,
        RestoringSession = 3,
        SigningIn = 4,
        SigningOut = 5,
    }

    public string ProviderName { get; }

    /// <summary>The name that the player sees.</summary>
    public string LocalizedProviderName { get; }

    /// <summary>Names the provider to the authentication service and in the save's identity data.</summary>
    public string ProviderKey { get; }

    public virtual State AuthenticationState => IsAnonymous ? State.Authenticated : authenticationState;

    public bool Authenticated => IsAnonymous || authenticationState == State.Authenticated;

    public virtual bool IsAnonymous => false;

    /// <summary>The ID of the signed-in account; null or empty for none.</summary>
    public abstract string? Identity { get; }

    public abstract string? HumanReadableIdentity { get; }

    /// <summary>Suitable as a display name that other players see.</summary>
    public virtual string? ShortHumanReadableIdentity => HumanReadableIdentity;

    /// <summary>The secret from which the authentication service builds a credential.</summary>
    public abstract string? Token { get; }

    /// <summary>The current session continues one of an earlier launch. The player did not ask for it now.</summary>
    public bool IsSessionRestored { get; private set; }

    /// <summary>True from <see cref="PrepareToSwapAccount"/> until the next login ends or the swap is cancelled.</summary>
    public bool IsStagedForSameProviderAccountSwap { get; private set; }

    /// <summary>The player has agreed to leave the current game for that of this account.</summary>
    public bool MayReplaceGame { get; set; }

    private string WasAuthenticatedKey => $"IdentityProvider{ProviderName}WasAuthenticated";

    public static bool DefaultIdentitiesMatch(string? a, string? b) => a == b;

    public void RestorePreviousSession(ResultListener? listener)
    {
        if (TryBegin(State.RestoringSession, listener, State.PreviouslyAuthenticated))
            RestorePreviousSession();
    }

    public void Login(ResultListener? listener)
    {
        if (TryBegin(State.SigningIn, listener, State.NotAuthenticated, State.PreviouslyAuthenticated))
            Login();
    }

    public void Logout(ResultListener? listener)
    {
        if (TryBegin(State.SigningOut, listener, State.Authenticated))
            Logout();
    }

    public Task<IdentityProviderError?> RestorePreviousSessionAsync() => AwaitResult(RestorePreviousSession);

    public Task<IdentityProviderError?> LoginAsync() => AwaitResult(Login);

    public Task<IdentityProviderError?> LogoutAsync() => AwaitResult(Logout);

    public bool PromoteToPreviouslyAuthenticatedDueToLinkedSaveData() =>
        ChangeStateIfValid(State.PreviouslyAuthenticated, State.NotAuthenticated);

    /// <summary>Silently forgets the sign-in, so that a login to another account can follow.</summary>
    /// <returns>The snapshot for <see cref="CancelSwapAccount"/>.</returns>
    public virtual object PrepareToSwapAccount()
    {
        var snapshot = new FullIdentityProviderState(authenticationState, ProviderKey);
        authenticationState = State.NotAuthenticated;
        IsStagedForSameProviderAccountSwap = true;
        return snapshot;
    }

    public virtual void CancelSwapAccount(object? state)
    {
        if (state is not FullIdentityProviderState snapshot)
            throw new ArgumentException($"Invalid state data: {state}");
        if (snapshot.ProviderKey != ProviderKey)
            throw new ArgumentException($"State data is for wrong provider: {snapshot.ProviderKey} != {ProviderKey}");

        if (authenticationState != State.NotAuthenticated)
            QueueChangedState(authenticationState, snapshot.AuthenticatedState);
        authenticationState = snapshot.AuthenticatedState;
        ClearSameProviderAccountSwapStaging();
    }

    public void ClearSameProviderAccountSwapStaging() => IsStagedForSameProviderAccountSwap = false;

    /// <summary>Called after a failed synchronisation.</summary>
    public virtual void ValidateToken() { }

    /// <summary>The authentication service has revoked the sign-in. A provider that cannot repeat it without the player logs out.</summary>
    public virtual void HandleSignInRevoked() { }

    public virtual Task<string?> RefreshTokenAsync() => Task.FromResult(Token);

    /// <summary>Asks the player to prove the sign-in again.</summary>
    public virtual Task<IdentityProviderError?> TryReauthenticateAsync() =>
        Task.FromResult<IdentityProviderError?>(IdentityProviderError.UnsupportedError);

    public virtual bool IdentitiesMatch(string? a, string? b) => DefaultIdentitiesMatch(a, b);

    /// <summary>The authentication service has refused this provider's credential.</summary>
    /// <param name="code">That service's error code.</param>
    public virtual void ReportError(Exception exception, int code) { }

    public virtual void HandleSignInComplete() { }

    /// <summary>Whether the provider shows the last reported error itself.</summary>
    public virtual bool CanHandleSignInError() => false;

    public virtual void HandleSignInError() =>
        throw new NotSupportedException($"The provider '{ProviderName}' does not show sign-in errors.");

    public override string ToString() => ProviderName;

    protected abstract void Login();

    protected abstract void RestorePreviousSession();

    protected abstract void Logout();

    protected void LogOutDueToError() => ChangeStateIfValid(State.NotAuthenticated, State.Authenticated);

    protected void LoginFinished(IdentityProviderError? error = null)
    {
        ClearSameProviderAccountSwapStaging();
        IsSessionRestored = false;
        FinishedOperation(error, State.Authenticated, State.NotAuthenticated);
    }

    protected void RestorePreviousSessionFinished(IdentityProviderError? error = null)
    {
        IsSessionRestored = true;
        FinishedOperation(
            error,
            State.Authenticated,
            error == IdentityProviderError.NetworkError ? State.PreviouslyAuthenticated : State.NotAuthenticated
        );
    }

    protected void LogoutFinished(IdentityProviderError? error = null) =>
        FinishedOperation(error, State.NotAuthenticated, State.Authenticated);

    private static Task<IdentityProviderError?> AwaitResult(Action<ResultListener> request)
    {
        var result = new TaskCompletionSource<IdentityProviderError?>();
        request((_, error) => result.SetResult(error));
        return result.Task;
    }

    private bool TryBegin(State transientState, ResultListener? listener, params ReadOnlySpan<State> allowedFrom)
    {
        if (!ChangeStateIfValid(transientState, allowedFrom))
        {
            listener?.Invoke(this, IdentityProviderError.InvalidStateError);
            return false;
        }

        currentResultListener = listener;
        return true;
    }

    private bool ChangeStateIfValid(State next, params ReadOnlySpan<State> allowedFrom)
    {
        lock (stateLock)
        {
            if (!allowedFrom.Contains(AuthenticationState))
                return false;

            ChangeState(next);
            return true;
        }
    }

    private void FinishedOperation(IdentityProviderError? error, State successState, State failureState)
    {
        var listener = Interlocked.Exchange(ref currentResultListener, null);
        lock (stateLock)
            ChangeState(error is null ? successState : failureState);

        if (listener is not null)
            ThreadingUtil.Instance.RunOnEngineMainThread(() => listener(this, error), immediate: true);
    }

    private void ChangeState(State next)
    {
        QueueChangedState(AuthenticationState, next);
        authenticationState = next;
    }

    /// <summary>Observers hear of a change in a later frame, never inside the call that caused it.</summary>
    private void QueueChangedState(State previous, State next)
    {
        if (previous != next)
            ThreadingUtil.Instance.RunOnEngineMainThread(() => ChangedState(previous, next));
    }

    private void ChangedState(State previous, State next)
    {
        if (next <= State.Authenticated)
        {
            World.Current.Preferences.Set(WasAuthenticatedKey, next == State.NotAuthenticated ? 0 : 1);

            // It must hold after a crash, too.
            World.Current.Preferences.Save();
        }

        NotificationCenter.DefaultCenter.PostNotificationOnMainThread(AuthenticationStateChangedNotification, this);
        if (previous == State.Authenticated || next == State.Authenticated)
            NotificationCenter.DefaultCenter.PostNotificationOnMainThread(AuthenticationChangedNotification, this);
    }

    private sealed record FullIdentityProviderState(State AuthenticatedState, string ProviderKey);
}
