/*
 * Runs a sign-in or account swap for one provider. StartFlow picks a route from the flow type,
 * StartByProviderStateAsync brings the provider to a state from which it can log in, and RunAsync
 * checks the preconditions. AttemptAsync then saves the game and either swaps the account or
 * creates a user, uploads, authenticates and links; HandleSyncResultAsync decides between another
 * attempt, a question and the end. hasWipedLogin carries the player's consent to leave the current
 * game into the next pass, so a restart after that consent must stay on the same instance.
 */
using Lattix.MessageQueue;
using Lattix.Saving.DataStorage;
using Lattix.Saving.Identities;
using Lattix.Util.Device;
using Lattix.Util.Time;
using static Lattix.Saving.AbstractSaveManager;
using State = Lattix.Saving.Identities.IdentityProvider.State;

namespace Lattix.Saving.SignIn;

/// <summary>One sign-in or account switch, from the player's click to the linked save. The game is saved before anything changes.</summary>
public sealed class SignInFlow
{
    private static readonly TimeSpan RestoreCheckInterval = TimeSpan.FromMilliseconds(50);

    private readonly Factory services;
    private readonly SignInFlowType flowType;
    private readonly MessageQueue.MessageQueue queue;
    private readonly IdentityProvider provider;
    private readonly Action? onCompleteFlow;
    private readonly SignInDialogs dialogs;
    /// <summary>
    /// Set once the player has agreed to leave the current game and the login data is wiped, and
    /// not cleared again on this instance. From then on EnsureUserAsync makes no user, a failed
    /// login calls RestoreUser, and linking may replace the game.
    /// </summary>
    private bool hasWipedLogin;

    private SignInFlow(
        Factory services,
        SignInFlowType flowType,
        MessageQueue.MessageQueue queue,
        IdentityProvider provider,
        Action? onCompleteFlow
    )
    {
        this.services = services;
        this.flowType = flowType;
        this.queue = queue;
        this.provider = provider;
        this.onCompleteFlow = onCompleteFlow;
        dialogs = new SignInDialogs(queue, services.WaitMessages, services.Strings);
    }

    private AbstractSaveManager Saves => services.SaveManager;

    /// <summary>A wait dialog would cover the form that the player has to fill in.</summary>
    private bool ProviderHasOwnScreen => provider is IdentityProviderEmailPassword;

    public void StartFlow()
    {
        Trace($"Starting flow of type {flowType}");
        switch (flowType)
        {
            // The when clause guards only this label; the two types below complete whatever the
            // provider's state. An OnStartSignIn flow completes at once if the provider is
            // authenticated and otherwise falls to the default.
            case SignInFlowType.OnStartSignIn or SignInFlowType.ReturningUserSignIn when provider.Authenticated:
            case SignInFlowType.OnStartNoSignIn or SignInFlowType.Full:
                CompleteFlow();
                break;
            // Skips StartByProviderStateAsync, which would log an authenticated provider out
            // before the swap.
            case SignInFlowType.SwapAccount:
                AsyncUtil.FireAndForget(RunAsync(forceLogin: false));
                break;
            default:
                StartFlowAfterUserChoosesToSignIn();
                break;
        }
    }

    public void StartFlowAfterUserChoosesToSignIn() => AsyncUtil.FireAndForget(StartByProviderStateAsync());

    /// <summary>
    /// A refusal completes the flow only for OnStartNoSignIn; for other types nothing happens and
    /// onCompleteFlow is not called.
    /// </summary>
    public void DoFlow(bool choseToSignIn)
    {
        if (choseToSignIn)
            StartFlowAfterUserChoosesToSignIn();
        else if (flowType == SignInFlowType.OnStartNoSignIn)
            CompleteFlow();
    }

    /// <summary>Whether a failed sign-in leads back to the question that started the flow.</summary>
    public bool ShouldRestartFlow() => flowType == SignInFlowType.Full;

    /// <summary>Whether the provider's own screen shows this failure and lets the player try again.</summary>
    public bool CanHandleEmailError(SyncResult result) =>
        result is SyncResult.Failed or SyncResult.Error && provider.CanHandleSignInError();

    public void CompleteFlow()
    {
        provider.HandleSignInComplete();
        onCompleteFlow?.Invoke();
    }

    private async Task StartByProviderStateAsync()
    {
        var state = provider.AuthenticationState;
        Trace($"User chose to sign in while the provider is {state}");
        switch (state)
        {
            // PreviouslyAuthenticated sets forceLogin, so AuthenticateAsync calls LoginAsync
            // instead of restoring the old session.
            case State.NotAuthenticated or State.PreviouslyAuthenticated:
                await RunAsync(forceLogin: state == State.PreviouslyAuthenticated);
                break;
            case State.Authenticated:
                await provider.LogoutAsync();
                // The state decides, not the value LogoutAsync returns: a provider that is still
                // authenticated must not go on to a new login.
                if (provider.Authenticated)
                    ReportUnexpectedState(SignInText.Unexpected);
                else
                    await RunAsync(forceLogin: false);
                break;
            case State.RestoringSession:
                dialogs.ShowWait();
                // Polls until the restore has ended either way, then starts over from the flow
                // type, because an OnStartSignIn flow is complete if the provider is now
                // authenticated.
                while (provider.AuthenticationState == State.RestoringSession)
                    await Task.Delay(RestoreCheckInterval, World.Time);
                dialogs.HideWait(immediately: false);
                StartFlow();
                break;
            default:
                ReportUnexpectedState(SignInText.UnexpectedSignIn);
                break;
        }
    }

    private async Task RunAsync(bool forceLogin)
    {
        // Checked before anything is saved or uploaded, since a swap works on the current single
        // provider.
        if (flowType == SignInFlowType.SwapAccount && provider != Saves.CurrentSingleIdentityProvider)
        {
            Trace("Cannot swap accounts using an identity provider other than the current single provider.", isError: true);
            dialogs.Alert(SignInText.CannotSwapProvider);
            CompleteFlow();
        }
        else if (TimeUtil.IsSystemClockDefinitelySetIncorrectly)
        {
            dialogs.Alert(SignInText.ClockIncorrect);
            AskAgainIfSessionIsLost();
        }
        else
        {
            await AttemptAsync(forceLogin);
        }
    }

    /// <summary>
    /// Each step of the chain below returns false only after dealing with the failure itself, so a
    /// false needs no handling here.
    /// </summary>
    private async Task AttemptAsync(bool forceLogin)
    {
        // Saving comes first because later steps can replace or switch the game. If it fails
        // nothing else is tried, and onCompleteFlow is not called.
        var saved = Saves.SaveData();
        if (!saved.IsSuccess())
        {
            Trace($"Cancelling sign in due to error during save: {saved}");
            provider.HandleSignInComplete();
            dialogs.ShowSaveFailure(saved);
        }
        else if (flowType == SignInFlowType.SwapAccount)
        {
            await HandleSyncResultAsync(await SwapAccountAsync());
        }
        else if (await EnsureUserAsync() && await UploadBeforeSignInAsync() && await AuthenticateAsync(forceLogin))
        {
            Trace("Account sign in successful. Starting Save Backing Sync");
            // Allowed only around the link call, and only after the player has agreed to leave the
            // current game.
            provider.MayReplaceGame = hasWipedLogin;
            var result = await Saves.LinkAccountAsync(provider);
            provider.MayReplaceGame = false;
            dialogs.HideWait();
            await HandleSyncResultAsync(result);
        }
    }

    /// <summary>
    /// A game with progress gets an anonymous user before another account can sign in. Otherwise that account's game would replace it
    /// without a question.
    /// </summary>
    /// <returns>False when the flow has ended.</returns>
    private async Task<bool> EnsureUserAsync()
    {
        // Only a backing that syncs and has no SavingId needs a user. After a wipe the player has
        // already agreed to leave the game, so none is made for it.
        if (hasWipedLogin || Saves.Backing is not { SupportsSyncing: true, SavingId: null } backing)
            return true;
        // With no delegate the comparison is null != false, which is true, so a user is created
        // only on an explicit false.
        if (backing.CanDiscardAnonymousUserData?.Invoke() != false)
            return true;

        Trace("Creating a user for the current game.");
        dialogs.ShowWait();
        // The link's result is not looked at; the SavingId checked below tells whether there is a
        // user, which also covers having no anonymous provider.
        if (services.Providers.FirstOrDefault(static provider => provider.IsAnonymous) is { } anonymous)
            await Saves.LinkAccountAsync(anonymous);
        dialogs.HideWait();
        if (backing.SavingId is not null)
            return true;

        dialogs.ShowError(SignInText.SyncError, CompleteFlow);
        return false;
    }

    /// <returns>False when the flow has ended.</returns>
    private async Task<bool> UploadBeforeSignInAsync()
    {
        if (flowType != SignInFlowType.OnStartSignIn || !Saves.Backing.HasUnsynchronizedData || !Saves.Backing.CanSync(out _))
            return true;

        // A conflict completes the flow without a dialog here, a failure completes it through the
        // error's callback, and other results, LoginRequired among them, let the sign-in go on.
        var result = await UploadAsync();
        if (result == SyncResult.Conflict)
            CompleteFlow();
        else if (result is SyncResult.Failed or SyncResult.Error)
            dialogs.ShowError(SignInText.SyncError, CompleteFlow);
        else
            return true;

        Trace($"Cancelling sign in due to error during sync: {result}");
        return false;
    }

    /// <summary>After a success the wait dialog stays for the sign-in that follows.</summary>
    private async Task<SyncResult> UploadAsync()
    {
        Trace("Making sure latest data is synchronized with the server.");
        dialogs.ShowWait(SignInText.WaitSaving);
        var result = await Saves.WaitForSyncToComplete(synchronize: true);
        if (result != SyncResult.Success || ProviderHasOwnScreen)
            dialogs.HideWait();
        return result;
    }

    /// <returns>False when the flow has ended.</returns>
    private async Task<bool> AuthenticateAsync(bool forceLogin)
    {
        if (!ProviderHasOwnScreen)
            dialogs.ShowWait();

        var restores = provider.AuthenticationState == State.PreviouslyAuthenticated && !forceLogin;
        // What PrepareToSwapAccount returns is kept for CancelSwapAccount in case the login fails;
        // a restore asks for no other account and skips it.
        var beforeSwap = !restores && flowType == SignInFlowType.ReturningUserSignIn ? provider.PrepareToSwapAccount() : null;
        var error = await (restores ? provider.RestorePreviousSessionAsync() : provider.LoginAsync());
        // Success is read from the provider, not from the error: a null error without
        // authentication is still a failure, logged as an error and shown with the Unexpected
        // text.
        if (provider.Authenticated)
            return true;

        Trace($"Authentication did not complete successfully. {error}", isError: error is null);
        if (beforeSwap is not null)
            provider.CancelSwapAccount(beforeSwap);
        // The login data was wiped before this attempt, so a failed login has to bring the
        // previous user back.
        if (hasWipedLogin)
            Saves.RestoreUser();
        dialogs.HideWait(immediately: error == IdentityProviderError.UserCanceled);
        if (error != IdentityProviderError.UserCanceled)
            await dialogs.ShowErrorAsync(error);
        AskAgainIfSessionIsLost();
        return false;
    }

    private async Task<SyncResult> SwapAccountAsync()
    {
        // Waiting data is uploaded first; a result other than Success becomes the result of the
        // swap, and the switch is not started. The dialog of a successful upload stays up, so the
        // text below appears only when nothing was uploaded.
        if (Saves.Backing.HasUnsynchronizedData && await UploadAsync() is var uploaded and not SyncResult.Success)
            return uploaded;

        if (!ProviderHasOwnScreen)
            dialogs.ShowWait(SignInText.WaitPleaseSignIn, provider.ProviderName);
        var result = await Saves.SwitchCurrentIdentityProviderAccount();
        dialogs.HideWait();
        return result;
    }

    private async Task HandleSyncResultAsync(SyncResult result)
    {
        Trace($"Link Account Result: {result}");
        if (CanHandleEmailError(result))
        {
            // The provider shows the error on its own screen while the whole attempt runs again,
            // save included.
            provider.HandleSignInError();
            await AttemptAsync(forceLogin: true);
            return;
        }

        // The provider's screen and its wait dialog close for every type of flow, or they would cover the game for good.
        provider.HandleSignInComplete();
        // A Full flow ends here without a result dialog and without onCompleteFlow.
        if (flowType == SignInFlowType.Full)
            return;

        if (result == SyncResult.IdentityInUse && await dialogs.AskToLeaveCurrentGameAsync(provider, Saves.CurrentSingleIdentityProvider))
        {
            await ResetIdentityAndTryAgainAsync();
            return;
        }

        // Also reached when the player declines to leave the game. An Abbreviated flow gets the
        // dialogs below but no callback.
        if (flowType != SignInFlowType.Abbreviated)
            onCompleteFlow?.Invoke();
        if (result is SyncResult.Failed or SyncResult.Error)
            dialogs.ShowError(flowType == SignInFlowType.SwapAccount ? SignInText.SwapAccountError : SignInText.SyncErrorAfterSignIn);
        else if (result == SyncResult.LoginRequired && flowType != SignInFlowType.SwapAccount)
            ShowSignInRequired();
    }

    /// <summary>
    /// Names the provider and profile of the first linked identity. With none linked only the
    /// wanted provider is named, and a key that matches no known provider shows no dialog.
    /// </summary>
    private void ShowSignInRequired()
    {
        if (services.IdentityData.Identities.Keys.FirstOrDefault() is not { } linkedKey)
            dialogs.ShowSignInRequired(provider);
        else if (services.Providers.FirstOrDefault(other => other.ProviderKey == linkedKey) is { } linked)
            dialogs.ShowSignInRequired(provider, linked, services.IdentityData.GetIdentityName(linkedKey));
    }

    private async Task ResetIdentityAndTryAgainAsync()
    {
        Trace("Identity in use. Leaving the current account and restarting the flow.");
        Saves.Backing.WipeLoginData();
        hasWipedLogin = true;
        if (Saves.CurrentSingleIdentityProvider is not { } current)
        {
            StartFlowAfterUserChoosesToSignIn();
        }
        else if (await current.LogoutAsync() is { } error)
        {
            Trace($"Error while trying to sign out of current identity provider for resetting identity. {error}");
            // The flow does not restart after a failed sign-out, as the login data is already
            // wiped; the alert's callback quits the application.
            dialogs.ShowSignOutFailure(static () => ApplicationUtils.Quit());
        }
        else
        {
            ThreadingUtil.Instance.RunLater(StartFlowAfterUserChoosesToSignIn);
        }
    }

    /// <summary>
    /// Only a Full flow shows the sign-in dialog again; for other types this does nothing.
    /// </summary>
    private void AskAgainIfSessionIsLost()
    {
        if (ShouldRestartFlow())
            services.DialogManager.DisplaySignInDialog(flowType, queue, provider, onCompleteFlow);
    }

    private void ReportUnexpectedState(SignInText text)
    {
        Trace($"Unexpected state {provider.AuthenticationState} in a flow of type {flowType}", isError: true);
        dialogs.ShowError(text);
    }

    private void Trace(string message, bool isError = false) =>
        IssueManager.LogIssue(IssueType.Saving, $"{provider.ProviderKey}: {message}", isError);

    /// <summary>
    /// Holds the services that flows share and is itself handed to each flow, so a new dependency
    /// is added here and not to the constructor.
    /// </summary>
    public sealed record Factory(
        IdentityData IdentityData,
        ISignInDialogManager DialogManager,
        AbstractSaveManager SaveManager,
        IEnumerable<IdentityProvider> Providers,
        IWaitMessageHandler WaitMessages,
        IStringFetcher Strings
    )
    {
        public SignInFlow Create(
            SignInFlowType type,
            MessageQueue.MessageQueue queue,
            IdentityProvider identityProvider,
            Action? onCompleteFlow
        ) => new(this, type, queue, identityProvider, onCompleteFlow);
    }
}
