/*
 * Picks the dialog flow that suits a request to sign in or out, judging by the flow type and the
 * provider's state. DisplaySignInDialog tests the cases in order and starts one flow from the
 * injected factories, or calls Refuse, which alerts the player and logs an issue.
 * IsSignedInToOwner decides whether a signed-in provider leads to signing out or to a switch of
 * account.
 */
using Lattix.MessageQueue;
using Lattix.Saving.DataStorage;
using Lattix.Saving.Identities;
using State = Lattix.Saving.Identities.IdentityProvider.State;

namespace Lattix.Saving.SignIn;

internal sealed class DefaultSignInDialogManager(
    AbstractSaveManager saveManager,
    IdentityData identityData,
    Lazy<SignInFlow.Factory> signInFlows,
    Lazy<SignInErrorFlow.Factory> errorFlows,
    Func<SignOutFlow> createSignOutFlow
) : ISignInDialogManager
{
    public void DisplaySignInDialog(
        SignInFlowType type,
        MessageQueue.MessageQueue queue,
        IdentityProvider identityProvider,
        Action? onCompleteFlow = null
    )
    {
        var state = identityProvider.AuthenticationState;
        SaveLog.Write($"Starting signin flow of type {type} for {identityProvider}, which is {state}");
        // Types other than Abbreviated and Full go to the sign-in flow whatever the state, so the
        // later branches deal with those two alone. The order matters: ownership is checked only
        // once the state is known to be Authenticated.
        if (type is not (SignInFlowType.Abbreviated or SignInFlowType.Full) || state == State.NotAuthenticated)
            signInFlows.Value.Create(type, queue, identityProvider, onCompleteFlow).StartFlow();
        else if (state == State.PreviouslyAuthenticated && type == SignInFlowType.Full)
            errorFlows.Value.Create(type, queue, identityProvider, onCompleteFlow).StartFlow(switchAccount: false);
        else if (state != State.Authenticated)
            Refuse(type, queue, state);
        else if (!IsSignedInToOwner(identityProvider))
            errorFlows.Value.Create(type, queue, identityProvider, onCompleteFlow).StartFlow(switchAccount: true);
        else
            createSignOutFlow().StartFlow(queue);
    }

    private bool IsSignedInToOwner(IdentityProvider provider) =>
        provider == saveManager.CurrentSingleIdentityProvider || SaveOwnership.For(provider, identityData) == SaveOwnership.Own;

    private static void Refuse(SignInFlowType type, MessageQueue.MessageQueue queue, State state)
    {
        // The last text also serves a PreviouslyAuthenticated provider asked for an Abbreviated
        // flow, since only Full restores a lost session.
        var (message, title) = state switch
        {
            State.RestoringSession => ("Still trying to restore your last session. Try again later.", "Restoring session"),
            State.SigningIn => ("Still signing in. Try again later", "Signing in"),
            State.SigningOut => ("Still signing out. Try again later", "Signing out"),
            _ => ("Unexpected error. Try again later.", "Error"),
        };
        queue.QueueAlert(message, title);
        IssueManager.LogIssue(IssueType.Saving, $"A flow of type {type} cannot start while the provider is {state}.", error: true);
    }
}
