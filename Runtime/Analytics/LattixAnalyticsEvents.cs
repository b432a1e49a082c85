using System.Globalization;
using Engine.Json;
using Lattix.GameData;
using Lattix.Purchases;
using Lattix.Saving;
using Lattix.Util.Device;
using Lattix.Util.Text;
using Lattix.Util.Time;

namespace Lattix.Analytics;

/// <summary>The framework's events and player properties with their names.</summary>
public static class LattixAnalyticsEvents
{
    private const string SessionCountProperty = "Session Count";
    private const string CurrencySuffix = "_currency";

    /// <summary>Longer property names are cut.</summary>
    private const int MaxUserPropertyNameLength = 24;

    private static string ProductionOrTest => TestDevice.IsTestDevice() ? "Test" : "Production";

    // Properties of the player

    public static void SetTestUser(bool isTestUser) => AnalyticsManager.SetVariable("Test User", isTestUser ? "true" : "");

    public static void SetAppVersion(string version) => AnalyticsManager.SetVariable("App Version", version);

    public static void SetCurrency(CurrencyType type, int amount)
    {
        var name = type.ToString().ToLowerInvariant().MaxSubstring(MaxUserPropertyNameLength - CurrencySuffix.Length);
        AnalyticsManager.SetVariable(name + CurrencySuffix, ToText(amount));
    }

    public static void SetVerifiedPurchaseCount(int count) => AnalyticsManager.SetVariable("Purchase Count", ToText(count));

    /// <summary>How often the game has been launched on this device.</summary>
    public static int GetSessionCount() => World.Current.Preferences.GetInt(SessionCountProperty);

    public static void IncrementSessionCount()
    {
        var count = GetSessionCount() + 1;
        World.Current.Preferences.Set(SessionCountProperty, count);
        AnalyticsManager.SetVariable(SessionCountProperty, ToText(count));
        CrashReporter.SetCustomKey(SessionCountProperty, ToText(count));
    }

    // Launch

    public static void AppLaunchStarted()
    {
        IncrementSessionCount();
        Send(AnalyticsTarget.Backend, "App Launch Started");
    }

    public static void AppSuccessfullyLaunched() => BackendEvents.Send("App Successfully Launched");

    /// <param name="formatted">Source and medium of the campaign that has led to the installation.</param>
    /// <param name="referrer">All that the store has told; may be empty.</param>
    public static void SetReferrer(string formatted, string referrer)
    {
        SendValue("Set Referrer", formatted);
        if (referrer.Length > 0)
            SendValue("Set Full Referrer", referrer);
    }

    // Currencies

    /// <param name="source">Where in the game it comes from.</param>
    public static void CurrencyGained(CurrencyType type, string? source, Currency.CurrencySourceType sourceType, long amount)
    {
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

    // Purchases

    public static void InAppPurchaseStarted(string productID) =>
        AnalyticsManager.LogEvent(new EventParameters(AnalyticsTarget.Backend, "In_App_Purchase_Started") { ["product_id"] = productID });

    public static void InAppPurchaseCompleted(StoreProduct product, JsonMap? extraParameters)
    {
        AnalyticsManager.LogTransaction(product, extraParameters);
        AnalyticsManager.SetVariable("Last Purchase Date", GameTime.Now.ToString("yyyy MMMM dd", CultureInfo.InvariantCulture));
    }

    /// <param name="price">What the player has paid in the game; nothing for a purchase with money.</param>
    public static void StoreItemPurchased(IStoreItem storeItem, IEnumerable<ISpendable> price)
    {
        var details = new JsonMap { ["storeItemID"] = storeItem };
        if (price.OfType<SpendableCurrencyAmount>().FirstOrDefault() is { } paid)
        {
            var currency = paid.Currency.CurrencyType.ToString();
            AnalyticsManager.LogEvent(
                EventParameters.ToAttribution(
                    "af_spent_credits",
                    new JsonMap
                    {
                        ["af_content_type"] = storeItem.Tags?.FirstOrDefault(),
                        ["af_content_id"] = storeItem.ID,
                        ["af_price"] = paid.Amount,
                        ["af_virtual_currency_name"] = currency,
                    }
                )
            );
            (details["currency"], details["price"]) = (currency, paid.Amount);
        }

        AnalyticsManager.LogEvent(new EventParameters(AnalyticsTarget.All, "Store Item Purchased", details));
    }

    // Support requests

    public static void SupportPrivacyPolicyClicked() => Send(AnalyticsTarget.Backend, "Privacy Policy Clicked");

    public static void SupportRequestCancelledInProgress() => Send(AnalyticsTarget.Backend, "Support Request Cancelled In Progress");

    public static void SupportRequestSent() => Send(AnalyticsTarget.Backend, "Support Request Sent");

    private static void Send(AnalyticsTarget target, string name) => AnalyticsManager.LogEvent(new EventParameters(target, name));

    private static void SendValue(string name, string value) =>
        AnalyticsManager.LogEvent(new EventParameters(AnalyticsTarget.Backend, name) { ["value"] = value });

    private static void SendCurrencyChange(string name, string? source, long amount)
    {
        var details = new JsonMap();
        if (!string.IsNullOrEmpty(source))
            details["action"] = source;
        details["label"] = ProductionOrTest;
        details["amount"] = amount;
        AnalyticsManager.LogEvent(new EventParameters(AnalyticsTarget.All, name, details));
    }

    private static string ToText(int number) => number.ToString(CultureInfo.InvariantCulture);
}
