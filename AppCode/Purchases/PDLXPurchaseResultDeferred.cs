using Lattix.GameData;
using Lattix.MessageQueue;

namespace PDLX.Purchases;

/// <summary>Blocks the screen while a purchase for money is under way, and explains a failure.</summary>
internal sealed class PDLXPurchaseResultDeferred(MessageQueueManager messages, IWaitMessageHandler waitMessages, PurchaseErrorTexts errors)
    : PurchaseResultDeferred
{
    private IQueueableMessage? waitMessage;

    public override void HandlePurchaseResult(Action? onSuccess, Action? onFailure, Action? onCancel)
    {
        waitMessage = waitMessages.CreateWaitMessage("Please Wait...", "Processing", cancelable: false);

        // A purchase that has already ended is handled inside this call, which drops the message.
        base.HandlePurchaseResult(onSuccess, onFailure, onCancel);
        if (waitMessage is not null)
            messages.SystemMessages.QueueMessage(waitMessage);
    }

    protected override void HandleResult(DeferredPurchaseResultState state)
    {
        if (waitMessage is { Queue: not null })
            waitMessages.HideWaitMessageWithExtremePrejudice(waitMessage);
        waitMessage = null;
        if (state == DeferredPurchaseResultState.Failure)
        {
            var message = errors.Describe(Completion);
            messages.SystemMessages.QueueAlert(message, "Error");
            Log.D(message);
        }

        base.HandleResult(state);
    }
}
