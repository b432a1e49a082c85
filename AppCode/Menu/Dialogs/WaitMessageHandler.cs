/*
 * Creates wait messages for the queue and removes them by force.
 */
using Lattix.MessageQueue;

namespace PDLX.Menu.Dialogs;

/// <summary>Asks the player to wait in a dialog of its own style.</summary>
public sealed class WaitMessageHandler : IWaitMessageHandler
{
    public const string Style = "Wait";

    public IQueueableMessage CreateWaitMessage(string message, string title, bool cancelable)
    {
        var wait = new DialogMessage(message, title, yes: null, no: null, cancelable ? "Cancel" : null, style: Style);
        // The dialog does not exist until the queue shows the message, so Back is allowed or
        // barred at its creation.
        wait.OnCreate += dialog => (dialog as PDLXDialog)?.CanCloseWithEscape = cancelable;
        return wait;
    }

    public void HideWaitMessageWithExtremePrejudice(IQueueableMessage message)
    {
        // Destroying the object directly skips the hiding animation; a message not yet shown has
        // no dialog to destroy.
        if (message is DialogMessage { Dialog: PDLXDialog dialog })
            dialog.SceneObject.Destroy();
        message.Queue?.MessageDismissed(message, DialogResult.Destroyed);
    }
}
