/*
 * Takes payments through three endpoints whose state lives in the ledger of the requesting player.
 * Purchase records an unconfirmed payment, ListProducts returns the offers together with the
 * unconfirmed payments, and Confirm marks one as delivered, after which it is no longer listed. A
 * payment that the game does not confirm stays listed and blocks another purchase of the same
 * product.
 */
using Lattix.Purchases;

namespace PDLX.Server.Store;

/// <summary>The platform's store: lists its products, takes payments, and keeps each until the game has delivered it.</summary>
public sealed class StoreService : ILocalService
{
    public string ID => PlatformStore.ServiceID;

    public void Configure(ServiceBuilder service)
    {
        service.Migrate(StoreLedger.Schema);
        service.Get(PlatformStore.ProductsEndpoint).Handle(ListProducts);
        service.Post(PlatformStore.PurchasesEndpoint).Handle(Purchase);
        service.Post(PlatformStore.ConfirmationsEndpoint).Handle(Confirm);
    }

    private static object ListProducts(ServiceRequest request) =>
        new { Products = StoreProducts.All, Purchases = new StoreLedger(request, request.Player).GetUnconfirmed() };

    private static Payment Purchase(ServiceRequest request)
    {
        var productID = request.Body<Order>().ProductID;
        var ledger = new StoreLedger(request, request.Player);
        if (StoreProducts.All.FirstOrDefault(offer => offer.ProductID == productID) is not { } product)
            throw Refuse(PurchaseFailureReason.ProductUnavailable, "There is no such product.");
        // This holds for consumables too: one can be bought again only after its last payment was
        // confirmed.
        if (ledger.GetUnconfirmed().Any(payment => payment.ProductID == productID))
            throw Refuse(PurchaseFailureReason.ExistingPurchasePending, "The last purchase of this product was not delivered yet.");
        // Nothing is pending at this point, so a hit is a confirmed payment. A canceled one does
        // not count, which lets the player buy the product again.
        if (!product.Consumable && ledger.HasPaidFor(productID))
            throw Refuse(PurchaseFailureReason.DuplicateTransaction, "The player already owns this product.");

        return ledger.Pay(productID);
    }

    private static void Confirm(ServiceRequest request)
    {
        if (!new StoreLedger(request, request.Player).Confirm(request.Body<Confirmation>().TransactionID))
            throw Refuse(PurchaseFailureReason.Unknown, "There is no such payment.");
    }

    private static RefusalException Refuse(PurchaseFailureReason reason, string text) => new((int)reason, text);

    private sealed record Order(string ProductID);

    private sealed record Confirmation(string TransactionID);
}
