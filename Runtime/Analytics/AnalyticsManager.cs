using Engine.Json;
using Lattix.Purchases;
using Lattix.Util.Notifications;

namespace Lattix.Analytics;

/// <summary>Static access to analytics for code without an injected <see cref="IAnalytics"/>. Thread-safe.</summary>
public static class AnalyticsManager
{
    /// <summary>Posted when an instance has taken over.</summary>
    public const string AnalyticsManagerInitializedNotification = "AnalyticsInitialized";

    /// <summary>Posted when the store has confirmed a purchase.</summary>
    public const string TransactionVerifiedNotification = "TransactionVerified";

    // The details of that notification.
    public const string ProductKey = "product";
    public const string ReceiptKey = "receipt";
    public const string TransactionIDKey = "id";
    public const string TransactionDateKey = "date";

    private static readonly Lock Gate = new();
    private static IAnalytics? instance;
    private static FastStartAnalytics? standBy;

    /// <summary>
    /// Until the real one is set, a stand-by keeps all events. Only a <see cref="ReplaceableAnalytics"/> gives way to another.
    /// </summary>
    [AllowNull]
    public static IAnalytics AnalyticsInstance
    {
        get
        {
            lock (Gate)
                return instance ??= standBy = new FastStartAnalytics();
        }
        set
        {
            lock (Gate)
            {
                if (instance is not (null or ReplaceableAnalytics))
                    return;

                instance = value;
                var earlier = standBy;
                standBy = null;
                earlier?.HandOver();
                NotificationCenter.DefaultCenter.PostNotification(AnalyticsManagerInitializedNotification, typeof(AnalyticsManager));
            }
        }
    }

    public static void SetCurrentScreen(string screenName) => AnalyticsInstance.SetCurrentScreen(screenName);

    public static void LogEvent(EventParameters parameters) => AnalyticsInstance.LogEvent(parameters);

    public static void SetVariable(string variable, string value) => AnalyticsInstance.SetVariable(variable, value);

    public static void LogTransaction(StoreProduct product, StorePurchase? receipt, JsonMap? extraParameters) =>
        AnalyticsInstance.LogTransaction(product, receipt, extraParameters);

    public static void LogTransactionVerified(StoreProduct product, StorePurchase? receipt, JsonMap? extraParameters)
    {
        AnalyticsInstance.LogTransactionVerified(product, receipt, extraParameters);
        var details = new JsonMap
        {
            [ProductKey] = product,
            [ReceiptKey] = receipt,
            [TransactionIDKey] = receipt?.TransactionID,
            [TransactionDateKey] = receipt?.Date,
        };
        NotificationCenter.DefaultCenter.PostNotificationOnMainThread(TransactionVerifiedNotification, typeof(AnalyticsManager), details);
    }

    public static AnalyticsState GetState() => instance?.GetState() ?? AnalyticsState.Uninitialized;

    internal static void Reset()
    {
        lock (Gate)
            (instance, standBy) = (null, null);
    }
}
