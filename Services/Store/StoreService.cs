using Engine.Json;
using Lattix.Purchases;

namespace PDLX.Server.Store;

/// <summary>The platform's store: tells what there is, takes payments, and keeps each until the game has delivered it.</summary>
public sealed class StoreService(PlayerGate gate, StoreLedger ledger) : ILocalService
{
    public string Host { get; } = gate.GetHost(PlatformStore.ServiceID);

    public void MapRoutes(IEndpointRouteBuilder routes)
    {
        routes.MapGet($"/{{app}}/{PlatformStore.ProductsEndpoint}", gate.Open(ListProducts));
        routes.MapPost($"/{{app}}/{PlatformStore.PurchasesEndpoint}", gate.Open(Purchase));
        routes.MapPost($"/{{app}}/{PlatformStore.ConfirmationsEndpoint}", gate.Open(Confirm));
    }

    private PlayerAnswer ListProducts(string account, JsonMap request) =>
        new(new JsonMap { ["products"] = StoreProducts.All, ["purchases"] = ledger.GetUnconfirmed(account) });

    private PlayerAnswer Purchase(string account, JsonMap request)
    {
        if (request.GetValueOrDefault("productID") is not string productID || StoreProducts.Find(productID) is not { } product)
            return Refuse(PurchaseFailureReason.ProductUnavailable, "There is no such product.");
        if (ledger.GetUnconfirmed(account).Any(payment => (string?)payment["productID"] == productID))
            return Refuse(PurchaseFailureReason.ExistingPurchasePending, "The last one was not delivered yet.");
        if (product["consumable"] is false && ledger.HasPaidFor(account, productID))
            return Refuse(PurchaseFailureReason.DuplicateTransaction, "It belongs to the player already.");

        return new PlayerAnswer(ledger.Pay(account, productID));
    }

    private PlayerAnswer Confirm(string account, JsonMap request) =>
        ledger.Confirm(account, request.GetValueOrDefault("transactionID") as string)
            ? new PlayerAnswer([])
            : Refuse(PurchaseFailureReason.Unknown, "There is no such payment.");

    private static PlayerAnswer Refuse(PurchaseFailureReason reason, string text) => PlayerAnswer.Refuse((int)reason, text);
}
