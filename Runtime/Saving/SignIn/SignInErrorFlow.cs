using Lattix.MessageQueue;
using Lattix.Saving.Identities;
using static Lattix.Saving.SignIn.SignInText;

namespace Lattix.Saving.SignIn;

/// <summary>
/// Asks a player whose session is lost, or who is signed in to the wrong account, whether to sign back in. Whoever declines keeps
/// the game as it is.
/// </summary>
public sealed class SignInErrorFlow(IStringFetcher strings, MessageQueue.MessageQueue queue, IdentityProvider provider, SignInFlow signIn)
{
    /// <param name="switchAccount">The provider is signed in to the wrong account. Declining signs it out.</param>
    public void StartFlow(bool switchAccount) => AsyncUtil.FireAndForget(AskAsync(switchAccount));

    /// <summary>The same; the task ends with the player's answer.</summary>
    public async Task AskAsync(bool switchAccount)
    {
        SaveLog.Write("Starting SigninErrorFlow");
        var answer = await queue.QueueMessageAsync(
            strings.Get(SignBackInMessage),
            strings.Get(SignBackInTitle),
            strings.Get(SignBackInButton),
            strings.Get(ContinueWithoutBackup)
        );
        SaveLog.Write($"SignInErrorFlow was answered with {answer.Result}");

        // A dialog that went away with its scene or its save game was not declined by the player.
        if (answer.Result == DialogResult.Destroyed)
            return;

        if (answer.Result == DialogResult.Yes)
        {
            signIn.StartFlowAfterUserChoosesToSignIn();
            return;
        }

        if (switchAccount)
            provider.Logout(null);
        queue.QueueAlert(strings.Get(CloudSavingReminder));
    }

    public sealed class Factory(SignInFlow.Factory signInFlows, IStringFetcher strings)
    {
        public SignInErrorFlow Create(
            SignInFlowType flowType,
            MessageQueue.MessageQueue queue,
            IdentityProvider identityProvider,
            Action? onCompleteFlow
        ) => new(strings, queue, identityProvider, signInFlows.Create(flowType, queue, identityProvider, onCompleteFlow));
    }
}
