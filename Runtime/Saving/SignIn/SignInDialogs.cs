/*
 * Turns the steps of a sign-in flow into messages on a queue, with texts looked up through
 * SignInText. The wait dialog is the one piece of state: ShowWait puts it up, further calls leave
 * it as it is, and HideWait takes it down, so a flow can call both without tracking what is
 * showing. Alerts and errors are queued independently of it. Only the question about leaving the
 * current game returns the player's answer.
 */
using Engine.Text;
using Lattix.MessageQueue;
using Lattix.Saving.Identities;
using static Lattix.Saving.AbstractSaveManager;
using static Lattix.Saving.SignIn.SignInText;

namespace Lattix.Saving.SignIn;

/// <summary>What one run of a <see cref="SignInFlow"/> tells and asks the player.</summary>
internal sealed class SignInDialogs(MessageQueue.MessageQueue queue, IWaitMessageHandler waitMessages, IStringFetcher strings)
{
    /// <summary>
    /// Set from ShowWait until HideWait; both rely on it to keep at most one wait dialog per
    /// instance.
    /// </summary>
    private IQueueableMessage? waitMessage;

    /// <summary>Does nothing while a wait dialog is showing.</summary>
    public void ShowWait(SignInText? message = null, string? title = null) =>
        waitMessage ??= queue.QueueMessage(
            waitMessages.CreateWaitMessage(strings.Get(message ?? WaitDefault), title ?? strings.Get(WaitTitle), cancelable: false)
        );

    public void HideWait(bool immediately = true)
    {
        if (waitMessage is not { } shown)
            return;

        // Cleared before the removal, so the next ShowWait queues a new dialog instead of taking
        // this one for still visible.
        waitMessage = null;
        if (immediately)
            waitMessages.HideWaitMessageWithExtremePrejudice(shown);
        else
            queue.Remove(shown);
    }

    public void Alert(SignInText text, params object?[] arguments) => queue.QueueAlert(strings.Get(text, arguments));

    public void ShowError(SignInText text, Action? onDismissed = null) => queue.QueueAlert(strings.Get(text), "Error", onDismissed);

    /// <summary>
    /// With no error value to take a message from, the text falls back to Unexpected.
    /// </summary>
    public Task ShowErrorAsync(IdentityProviderError? error) =>
        queue.QueueAlertAsync(error?.GetErrorMessage() ?? strings.Get(Unexpected), "Error");

    public void ShowSaveFailure(SaveResult result) =>
        Alert(
            result switch
            {
                SaveResult.PersistenceException => SaveErrorPersistence,
                SaveResult.ValidationError => SaveErrorValidation,
                _ => SaveErrorUnknown,
            },
            IdentityProviderErrorMethods.SupportEmailAddress
        );

    public void ShowSignOutFailure(Action quit) => queue.QueueAlert(strings.Get(SignOutError), callback: quit, ok: strings.Get(Quit));

    public void ShowSignInRequired(IdentityProvider wanted) =>
        queue.QueueAlert(strings.Get(SignInRequired, wanted.LocalizedProviderName), strings.Get(SignInRequiredTitle));

    /// <summary>
    /// The profile name is escaped so that markup characters in it show as plain text; a null name
    /// is replaced by UnknownProfile.
    /// </summary>
    public void ShowSignInRequired(IdentityProvider wanted, IdentityProvider linked, string? profileName) =>
        queue.QueueAlert(
            strings.Get(
                SignInRequiredExisting,
                linked.LocalizedProviderName,
                profileName is null ? strings.Get(UnknownProfile) : Markup.Escape(profileName),
                wanted.LocalizedProviderName
            ),
            strings.Get(SignInRequiredTitle)
        );

    /// <param name="current">The provider that would have to sign out; null for an anonymous player.</param>
    /// <returns>True when the player leaves the current game for the account's.</returns>
    public async Task<bool> AskToLeaveCurrentGameAsync(IdentityProvider wanted, IdentityProvider? current)
    {
        // A phrase that becomes {1} of InUseMessage; the button label below follows the same null
        // test.
        var action = current is null ? strings.Get(InUseActionDiscard) : strings.Get(InUseActionSignOut, current.LocalizedProviderName);
        var answer = await queue.QueueMessageAsync(
            strings.Get(InUseMessage, wanted.LocalizedProviderName, action),
            strings.Get(InUseTitle),
            strings.Get(current is null ? InUseSwitch : InUseSignOut),
            "Cancel"
        );
        // Cancel and a dialog destroyed with its scene both count as staying.
        return answer.Result == DialogResult.Yes;
    }
}
