using Engine.Injection;
using Lattix.DependencyInjection;
using Lattix.MessageQueue;
using Lattix.Support;

namespace PDLX.UserData.Support;

/// <summary>Shows the support form's status as an alert. A new status replaces the one on screen.</summary>
public sealed class DialogSupportStatusMessage : AbstractSupportStatusMessage, IInjectOnLoad
{
    private (string Title, string Body, string Button) contents = ("", "", "");
    private IQueueableMessage? displayedMessage;

    [InjectedProperty]
    private MessageQueueManager Messages { get; set; } = null!;

    public override void Show()
    {
        Hide();
        displayedMessage = new DialogMessage(contents.Body, contents.Title, contents.Button, no: null, cancel: null);
        Messages.GameMessages.QueueMessage(
            displayedMessage,
            end =>
            {
                // A message that was replaced must not run the callback of its successor.
                if (end.Message == displayedMessage)
                    Dismiss();
            }
        );
    }

    public override void Hide()
    {
        if (displayedMessage is not { } message)
            return;

        displayedMessage = null;
        Messages.GameMessages.Remove(message);
    }

    protected override void SetContentsInternal(string msgTitle, string msgBody, string confirmButtonText, bool useAffirmativeButton) =>
        contents = (msgTitle, msgBody, confirmButtonText);
}
