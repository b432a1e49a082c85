/*
 * Routes static analytics calls to one current instance, kept in a State object that also serves
 * as the lock. The first use of AnalyticsInstance creates a FastStartAnalytics, which buffers
 * calls. Setting the real instance stores it, lets the stand-by replay its buffer through these
 * same static methods, and then posts the initialized notification, all while holding the lock.
 * Once an instance that is not replaceable is in place, later assignments are silently ignored.
 */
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

    /// <summary>
    /// Until the real one is set, a stand-by keeps all events. Only a <see cref="ReplaceableAnalytics"/> gives way to another.
    /// </summary>
    [AllowNull]
    public static IAnalytics AnalyticsInstance
    {
        get
        {
            // Read once, so that the lock and the fields belong to the same object.
            var current = Current;
            lock (current)
                return current.Instance ??= current.StandBy = new FastStartAnalytics();
        }
        set
        {
            var current = Current;
            lock (current)
            {
                if (current.Instance is not (null or ReplaceableAnalytics))
                    return;

                // Must come before HandOver: the replayed calls look up AnalyticsInstance again,
                // and would otherwise reach the old stand-by and recurse. The lock is re-entrant,
                // so that lookup does not block. After assigning null, the replay fills a new
                // stand-by.
                current.Instance = value;
                var earlier = current.StandBy;
                current.StandBy = null;
                earlier?.HandOver();
                NotificationCenter.DefaultCenter.PostNotification(AnalyticsManagerInitializedNotification, typeof(AnalyticsManager));
            }
        }
    }

    private static State Current => World.State<State>();

    public static void SetCurrentScreen(string screenName) => AnalyticsInstance.SetCurrentScreen(screenName);

    public static void LogEvent(EventParameters parameters) => AnalyticsInstance.LogEvent(parameters);

    public static void SetVariable(string variable, string value) => AnalyticsInstance.SetVariable(variable, value);

    public static void LogTransaction(StoreProduct product, StorePurchase? receipt, JsonMap? extraParameters) =>
        AnalyticsInstance.LogTransaction(product, receipt, extraParameters);

    public static void LogTransactionVerified(StoreProduct product, StorePurchase? receipt, JsonMap? extraParameters)
    {
        AnalyticsInstance.LogTransactionVerified(product, receipt, extraParameters);
        // Without a receipt, the id and date keys are still present, with null values.
        var details = new JsonMap
        {
            [ProductKey] = product,
            [ReceiptKey] = receipt,
            [TransactionIDKey] = receipt?.TransactionID,
            [TransactionDateKey] = receipt?.Date,
        };
        NotificationCenter.DefaultCenter.PostNotificationOnMainThread(TransactionVerifiedNotification, typeof(AnalyticsManager), details);
    }

    /// <summary>
    /// Reads the field directly, because AnalyticsInstance would create a stand-by and the answer
    /// could not be Uninitialized.
    /// </summary>
    public static AnalyticsState GetState() => Current.Instance?.GetState() ?? AnalyticsState.Uninitialized;

    private sealed class State
    {
        public IAnalytics? Instance { get; set; }

        public FastStartAnalytics? StandBy { get; set; }
    }
}
