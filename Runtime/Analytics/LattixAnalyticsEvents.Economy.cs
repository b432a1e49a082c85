/*
 * Reports currency gained and spent, purchases with money or currency, and claimed rewards. Gains
 * and spending share SendCurrencyChange, which gives them the form action, label, amount and sends
 * them to all targets. Rewarded ads take two calls: StartIncentivizedAd notes the source per
 * currency in the world's state, and CurrencyFromAds takes it out again when the reward is paid.
 * Real-money purchases go to AnalyticsManager's transaction methods instead of becoming events
 * here.
 */
using System.Globalization;
using Engine.Json;
using Lattix.GameData;
using Lattix.Purchases;
using Lattix.Saving;
using Lattix.Util.Device;
using Lattix.Util.Time;

namespace Lattix.Analytics;

// Currencies and purchases.
public static partial class LattixAnalyticsEvents
{
    /// <summary>
    /// Lives in the world's state rather than in a static field, and holds at most one pending
    /// source per currency, so a second start for the same currency overwrites the first.
    /// </summary>
    private static AdSources ActiveIncentivizedAdSources => World.State<AdSources>();

    /// <summary>
    /// Sent as the label of currency events, so that those from test devices can be told apart from
    /// those of players.
    /// </summary>
    private static string ProductionOrTest => TestDevice.IsTestDevice() ? "Test" : "Production";

    /// <param name="source">Where in the game it comes from.</param>
    public static void CurrencyGained(CurrencyType type, string? source, Currency.CurrencySourceType sourceType, long amount)
    {
        // The suffix completes the event name, so each kind of source has its own event:
        // EarnedInGame gives the currency type followed by "Currency Earned". A source type that
        // is not listed yields null and sends nothing, so a new one has to be added here to be
        // reported.
        var suffix = sourceType switch
        {
            Currency.CurrencySourceType.Purchased => "Purchased",
            Currency.CurrencySourceType.Withdrawn => "from Trust",
            Currency.CurrencySourceType.EarnedFromOfferwall => "from Offerwall",
            Currency.CurrencySourceType.EarnedFromOfferNetwork => "from OfferNetwork",
            Currency.CurrencySourceType.EarnedFromBrannoc => "from Brannoc",
            Currency.CurrencySourceType.EarnedFromPromoCode => "from Promo",
            Currency.CurrencySourceType.EarnedInGame => "Earned",
            _ => null,
        };
        if (suffix is not null)
            SendCurrencyChange($"{type} Currency {suffix}", source, amount);
    }

    public static void CurrencySpent(CurrencyType type, string? source, long amount) =>
        SendCurrencyChange($"{type} Currency Spent", source, amount);

    /// <summary>Sends nothing; the next <see cref="CurrencyFromAds"/> of this currency names the source.</summary>
    public static void StartIncentivizedAd(CurrencyType type, string source) => ActiveIncentivizedAdSources[type] = source;

    public static void CurrencyFromAds(CurrencyType type, int amount)
    {
        // Taking the source out makes it count for one payment. A second payment without another
        // StartIncentivizedAd finds nothing, source is null, and the event says "Unknown".
        ActiveIncentivizedAdSources.Remove(type, out var source);
        Send(
            AnalyticsTarget.All,
            $"{type} Currency from Ads",
            new()
            {
                ["label"] = ProductionOrTest,
                ["adTypeName"] = source ?? "Unknown",
                ["amount"] = amount,
            }
        );
    }

    public static void InAppPurchaseStarted(string productID) =>
        BackendEvents.Send("In_App_Purchase_Started", new() { ["product_id"] = productID });

    /// <summary>
    /// Reports the transaction first and then moves the last purchase date to the current game
    /// time. InAppPurchaseVerified leaves that date alone.
    /// </summary>
    public static void InAppPurchaseCompleted(StoreProduct product, StorePurchase? receipt, JsonMap? extraParameters)
    {
        AnalyticsManager.LogTransaction(product, receipt, extraParameters);
        // The invariant culture keeps the month name in English whatever language the device uses.
        SetLastPurchaseDate(GameTime.Now.ToString("yyyy MMMM dd", CultureInfo.InvariantCulture));
    }

    public static void InAppPurchaseVerified(StoreProduct product, StorePurchase? receipt, JsonMap? extraParameters) =>
        AnalyticsManager.LogTransactionVerified(product, receipt, extraParameters);

    /// <param name="price">What the player has paid in the game; empty for a purchase with money.</param>
    public static void StoreItemPurchased(IStoreItem storeItem, IEnumerable<ISpendable> price)
    {
        var parameters = new JsonMap { ["storeItemID"] = storeItem };
        // The first currency amount in the price is the one reported; further amounts and other
        // kinds of spendable are passed over. An empty price skips the block, so the final event
        // carries the item without currency or price, and attribution gets no af_spent_credits.
        if (price.OfType<SpendableCurrencyAmount>().FirstOrDefault() is { } paid)
        {
            var currency = paid.Currency.CurrencyType.ToString();
            parameters["currency"] = currency;
            parameters["price"] = paid.Amount;
            // The item's first tag serves as content type; an item without tags sends null.
            Send(
                AnalyticsTarget.Attribution,
                "af_spent_credits",
                new()
                {
                    ["af_content_type"] = storeItem.Tags is [var tag, ..] ? tag : null,
                    ["af_content_id"] = storeItem.ID,
                    ["af_price"] = paid.Amount,
                    ["af_virtual_currency_name"] = currency,
                }
            );
        }

        Send(AnalyticsTarget.All, "Store Item Purchased", parameters);
    }

    public static void ExternalRewardClaimed(string rewardID) =>
        Send(AnalyticsTarget.All, "External Reward Claimed", new() { ["rewardID"] = rewardID });

    public static void OutsideAppPurchaseClaimed(
        string productID,
        string storeID,
        DateTime purchaseDate,
        double price,
        string currencyCode
    ) =>
        Send(
            AnalyticsTarget.All,
            "Outside App Purchase Claimed",
            new()
            {
                ["productID"] = productID,
                ["storeID"] = storeID,
                ["purchaseDate"] = AnalyticsFormat.Date(purchaseDate),
                ["price"] = price,
                ["currencyCode"] = currencyCode,
            }
        );

    /// <summary>An event of the form action, label, amount. Empty ones are left out.</summary>
    public static EventParameters CreateGoogleLikeEventParameters(
        AnalyticsTarget target,
        string name,
        string? action,
        string? label,
        long? amount = null
    )
    {
        var parameters = new EventParameters(target, name);
        if (!string.IsNullOrEmpty(action))
            parameters["action"] = action;
        if (!string.IsNullOrEmpty(label))
            parameters["label"] = label;
        // An amount of 0 is still sent; null alone leaves it out.
        if (amount is not null)
            parameters["amount"] = amount;
        return parameters;
    }

    /// <summary>
    /// The source becomes the action. Spending 50 with source "shop" on a player's device gives
    /// action "shop", label "Production" and amount 50.
    /// </summary>
    private static void SendCurrencyChange(string name, string? source, long amount) =>
        AnalyticsManager.LogEvent(CreateGoogleLikeEventParameters(AnalyticsTarget.All, name, source, ProductionOrTest, amount));

    /// <summary>The ad that is about to pay each currency.</summary>
    private sealed class AdSources : Dictionary<CurrencyType, string>;
}
