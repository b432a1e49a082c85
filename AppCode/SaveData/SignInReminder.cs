/*
 * Holds at most one signed-out provider until the menu offers a panel, then asks the player about
 * it. Remind and the PanelOffered event both lead to AskIfPossible, which does nothing unless a
 * provider is waiting and a panel factory exists.
 */
using Lattix.MessageQueue;
using Lattix.Saving.Identities;
using Lattix.Saving.SignIn;
using PDLX.Menu.SignIn.Email;

namespace PDLX.SaveData;

/// <summary>Asks the player to sign back in: one question at a time, and only where the menu can show the form that follows it.</summary>
internal sealed class SignInReminder
{
    private readonly PDLXSaveManager saveManager;
    private readonly EmailSignInFlow emailFlow;
    private readonly MessageQueueManager messages;
    private IdentityProvider? signedOut;
    private Task question = Task.CompletedTask;

    public SignInReminder(PDLXSaveManager saveManager, EmailSignInFlow emailFlow, MessageQueueManager messages)
    {
        this.saveManager = saveManager;
        this.emailFlow = emailFlow;
        this.messages = messages;
        emailFlow.PanelOffered += AskIfPossible;
    }

    public void Remind(IdentityProvider provider)
    {
        // A reminder that arrives while a question is open is dropped, not queued.
        if (!question.IsCompleted)
            return;

        signedOut = provider;
        AskIfPossible();
    }

    private void AskIfPossible()
    {
        if (signedOut is not { } provider || emailFlow.PanelFactory is null)
            return;

        // Cleared before the check below, so a provider that has signed in meanwhile, or has no
        // current save, is forgotten instead of being asked about at a later offer.
        signedOut = null;
        if (!provider.Authenticated && saveManager.HasCurrentSaveGame)
            AsyncUtil.FireAndForget(question = AskAsync(provider));
    }

    private Task AskAsync(IdentityProvider provider) =>
        saveManager
            .CurrentSaveGame.Resolve<SignInErrorFlow.Factory>()
            .Create(SignInFlowType.Full, messages.SystemMessages, provider, null)
            .AskAsync(switchAccount: false);
}
