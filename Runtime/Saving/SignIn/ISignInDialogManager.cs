using Lattix.Saving.Identities;

namespace Lattix.Saving.SignIn;

public enum SignInFlowType
{
    OnStartSignIn = 0,

    /// <summary>The player was offered to sign in and declined.</summary>
    OnStartNoSignIn = 1,

    /// <summary>Signs in, or signs out a provider that is signed in.</summary>
    Abbreviated = 2,

    /// <summary>Signs back in after a lost session.</summary>
    Full = 3,

    /// <summary>Switches to another account of the current provider.</summary>
    SwapAccount = 4,

    /// <summary>Signs in to an existing account in place of creating one.</summary>
    ReturningUserSignIn = 5,
}

/// <summary>Starts the dialogs that sign the player in or out, whichever suits the provider's state.</summary>
public interface ISignInDialogManager
{
    /// <param name="onCompleteFlow">Not called when signing out, nor when the flow could not start.</param>
    void DisplaySignInDialog(
        SignInFlowType type,
        MessageQueue.MessageQueue queue,
        IdentityProvider identityProvider,
        Action? onCompleteFlow = null
    );
}
