using System.Globalization;
using System.Net;
using Engine.Json;
using Lattix.Startup;
using Lattix.Util.Http;
using Lattix.Util.Json;
using Lattix.Util.Net.Services;
using Lattix.Util.UI;

namespace Lattix.Purchases;

/// <summary>When the <see cref="PlatformStore"/> reports a payment to the game.</summary>
public enum StoreDelivery
{
    Immediate = 0,

    /// <summary>After a delay, during which the game keeps waiting.</summary>
    Late = 1,

    /// <summary>The purchase ends as pending, as when somebody must approve it; the payment arrives unasked after a delay.</summary>
    Deferred = 2,
}

/// <summary>
/// The local stand-in for a platform store. It asks for confirmation, charges nothing, and records purchases with its service. In a test
/// environment it can be told to refuse one.
/// </summary>
public sealed class PlatformStore(IVornickWebServiceClientFactory clientFactory, StoreAccount account, IThreadingUtil threadingUtil)
    : IStoreModule,
        IStoreController
{
    public const string ServiceID = "store";
    public const string ProductsEndpoint = "products";
    public const string PurchasesEndpoint = "purchases";
    public const string ConfirmationsEndpoint = "confirmations";

    private const string BuyText = "Buy";
    private const string CancelText = "Cancel";
    private const string DeclineText = "Decline";

    private readonly IVornickWebServiceClient client = clientFactory.CreateClient(ServiceID);
    private readonly Backoff connectionBackoff = new(threadingUtil);
    private readonly Dictionary<string, StoreProduct> products = [];

    /// <summary>The delivered payments of which the service has not heard yet.</summary>
    private readonly List<string> unconfirmed = [];
    private IStoreListener listener = null!;
    private Task confirmation = Task.CompletedTask;
    private bool isAsking;

    public StoreDelivery Delivery { get; set; }

    /// <summary>How long a late or deferred purchase takes.</summary>
    public TimeSpan DeliveryDelay { get; set; } = TimeSpan.FromSeconds(20);

    public IReadOnlyCollection<StoreProduct> Products => products.Values;

    /// <summary>The game asks only once, so a store that cannot be reached yet is tried again.</summary>
    public void Initialize(IStoreListener listener, IReadOnlyCollection<ProductDefinition> products)
    {
        this.listener = listener;
        Connect();

        void Connect() =>
            FetchAdditionalProducts(
                products,
                () => listener.OnInitialized(this),
                (reason, message) =>
                {
                    listener.OnInitializeFailed(reason, message);
                    connectionBackoff.Schedule(Connect);
                }
            );
    }

    public void FetchAdditionalProducts(
        IReadOnlyCollection<ProductDefinition> products,
        Action onSuccess,
        Action<StoreInitializationFailure, string?> onFailure
    ) => AsyncUtil.FireAndForget(FetchAsync(products, onSuccess, onFailure));

    public void InitiatePurchase(string productId) =>
        AsyncUtil.FireAndForget(
            PurchaseAsync(
                products.GetValueOrDefault(productId) ?? throw new InvalidOperationException($"The store has no product '{productId}'.")
            )
        );

    public void ConfirmPendingPurchase(StoreProduct product)
    {
        if (product.TransactionID is not { } transactionID)
            return;

        product.Purchase = null;
        unconfirmed.Add(transactionID);
        AsyncUtil.FireAndForget(ConfirmAsync());
    }

    /// <summary>What does not reach the service is sent again before the next purchase, or reported to the game at the next launch.</summary>
    private Task ConfirmAsync()
    {
        return confirmation = SendAfterAsync(confirmation);

        async Task SendAfterAsync(Task predecessor)
        {
            await predecessor;
            foreach (var transactionID in unconfirmed.ToArray())
            {
                var body = new JsonMap { ["transactionID"] = transactionID };
                var response = await TryAsync(token =>
                    client.PostRaw<DefaultErrorResponse>(ConfirmationsEndpoint, token, request => request.Body = body.ToJson())
                );
                if (response is { RawResponse.HttpStatusCode: < HttpStatusCode.InternalServerError })
                    unconfirmed.Remove(transactionID);
            }
        }
    }

    /// <returns>Null when there was no proper answer.</returns>
    private async Task<IVornickWebServiceClient.WrappedResponse<T>?> TryAsync<T>(
        Func<string?, Task<IVornickWebServiceClient.WrappedResponse<T>>> exchange
    )
    {
        try
        {
            return await account.AuthorizeAsync(exchange);
        }
        catch (Exception failure) when (failure is VornickHttpClientException or FormatException or InvalidDataException)
        {
            Log.W($"The store does not answer: {failure.Message}");
            return null;
        }
    }

    /// <returns>The products whose payment the game has not heard of before.</returns>
    private async Task<List<StoreProduct>> FetchAsync(
        IReadOnlyCollection<ProductDefinition> definitions,
        Action onSuccess,
        Action<StoreInitializationFailure, string?> onFailure
    )
    {
        if (
            await TryAsync(token => client.GetRaw<ProductsAnswer>(ProductsEndpoint, token))
            is not { RawResponse.HttpStatusCode: HttpStatusCode.OK, ParsedResponse: var answer }
        )
        {
            onFailure(StoreInitializationFailure.PurchasingUnavailable, null);
            return [];
        }

        foreach (var definition in definitions)
        {
            if (answer.products.Find(offer => offer.productID == definition.StoreSpecificId) is { } offer)
                products.TryAdd(definition.Id, new StoreProduct(definition, offer.ToMetadata()));
        }

        var unheardOf = new List<StoreProduct>();
        foreach (var payment in answer.purchases)
        {
            if (products.Values.FirstOrDefault(product => product.Definition.StoreSpecificId == payment.productID) is not { } paid)
                continue;

            if (paid.TransactionID != payment.transactionID)
                unheardOf.Add(paid);
            paid.Purchase = payment.ToPurchase();
        }

        onSuccess();
        unheardOf.ForEach(Report);
        return unheardOf;
    }

    private void Report(StoreProduct product)
    {
        if (listener.ProcessPurchase(product) == PurchaseProcessingResult.Complete)
            ConfirmPendingPurchase(product);
    }

    private async Task PurchaseAsync(StoreProduct product)
    {
        if (await TryPayAsync(product) is not { } obstacle)
        {
            await DeliverAsync(product);
            return;
        }

        // The service may have taken the payment, now or in an earlier attempt, although its answer never came.
        var mayHavePaid =
            !isAsking && obstacle is PurchaseFailureReason.PurchasingUnavailable or PurchaseFailureReason.ExistingPurchasePending;
        if (!mayHavePaid || !(await FetchAsync([], static () => { }, static (_, _) => { })).Contains(product))
            listener.OnPurchaseFailed(product, obstacle);
    }

    private async Task DeliverAsync(StoreProduct product)
    {
        var payment = product.Purchase;
        if (Delivery == StoreDelivery.Deferred)
            listener.OnPurchaseFailed(product, PurchaseFailureReason.ExistingPurchasePending);
        if (Delivery != StoreDelivery.Immediate)
            await Task.Delay(DeliveryDelay, World.Time);
        if (product.Purchase == payment)
            Report(product);
    }

    /// <returns>Null when the player has paid.</returns>
    private async Task<PurchaseFailureReason?> TryPayAsync(StoreProduct product)
    {
        if (isAsking || product.Purchase is not null)
            return PurchaseFailureReason.ExistingPurchasePending;

        isAsking = true;
        var answer = await AskAsync(product);
        isAsking = false;
        if (answer != BuyText)
            return answer == DeclineText ? PurchaseFailureReason.PaymentDeclined : PurchaseFailureReason.UserCancelled;

        // The service refuses to sell a product again until its last purchase has been confirmed.
        await ConfirmAsync();
        if (unconfirmed.Count > 0)
            return PurchaseFailureReason.PurchasingUnavailable;

        var body = new JsonMap { ["productID"] = product.Definition.StoreSpecificId };
        if (
            await TryAsync(token => client.PostRaw<PurchaseAnswer>(PurchasesEndpoint, token, request => request.Body = body.ToJson()))
            is not { } response
        )
            return PurchaseFailureReason.PurchasingUnavailable;
        if (response.RawResponse.HttpStatusCode != HttpStatusCode.OK)
            return (PurchaseFailureReason)response.ParsedResponse.errorCode;

        product.Purchase = response.ParsedResponse.ToPurchase();
        return null;
    }

    private static Task<string?> AskAsync(StoreProduct product) =>
        NativeDialog.AskAsync(
            product.Metadata.LocalizedTitle,
            $"{product.Metadata.LocalizedDescription} for {product.Metadata.LocalizedPriceString}\n\nThis store is a simulation: no real money is taken.",
            TestEnvironment.TestLevel == TestLevelType.None ? [BuyText, CancelText] : [BuyText, DeclineText, CancelText]
        );

    // The answers of the service, under its own names

    private sealed class ProductsAnswer : DefaultErrorResponse
    {
        public List<Offer> products { get; init; } = [];

        /// <summary>Those that were not confirmed yet.</summary>
        public List<PurchaseAnswer> purchases { get; init; } = [];
    }

    private sealed class Offer
    {
        public string productID { get; init; } = "";

        public string title { get; init; } = "";

        public string description { get; init; } = "";

        public double usdPrice { get; init; }

        public ProductMetadata ToMetadata() =>
            new(title, description, usdPrice.ToString("$0.00", CultureInfo.InvariantCulture), "USD", (decimal)usdPrice);
    }

    private sealed class PurchaseAnswer : DefaultErrorResponse
    {
        public string productID { get; init; } = "";

        public string transactionID { get; init; } = "";

        /// <summary>Milliseconds since 1970.</summary>
        public long date { get; init; }

        public bool isCanceled { get; init; }

        public StorePurchase ToPurchase() => new(transactionID, DateTimeOffset.FromUnixTimeMilliseconds(date).UtcDateTime, isCanceled);
    }
}
