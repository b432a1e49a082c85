using Lattix.GameData;
using Lattix.MessageQueue;
using Lattix.Support;

namespace PDLX.Purchases;

/// <summary>Makes results that tell the player what is missing for a purchase, and how one for money is going.</summary>
public sealed class PDLXPurchaseResultFactory(
    ShortageNotice shortageNotice,
    MessageQueueManager messages,
    IWaitMessageHandler waitMessages,
    Lazy<SupportSettings> support
) : DefaultPurchaseResultFactory
{
    public override IPurchaseResult CreateFailurePurchaseResult(IEnumerable<ISpendable> amounts, string? source) =>
        new PurchaseResultInsufficientCurrency(shortageNotice, [.. amounts]);

    public override IDeferredPurchaseResult CreateDeferredPurchaseResult() =>
        new PDLXPurchaseResultDeferred(messages, waitMessages, new PurchaseErrorTexts(support.Value.SupportEmail));

    private sealed class PurchaseResultInsufficientCurrency(ShortageNotice notice, ISpendable[] amounts) : IPurchaseResult
    {
        public void HandlePurchaseResult(Action? onSuccess, Action? onFailure, Action? onCancel) => notice.Show(this, amounts, onFailure);
    }
}
