using Engine.Json;
using Lattix.Purchases;

namespace Lattix.Analytics;

/// <summary>Receives analytics events and user properties.</summary>
public interface IAnalytics
{
    void SetCurrentScreen(string screenName);

    void LogEvent(EventParameters parameters);

    /// <summary>Sets a property of the player.</summary>
    void SetVariable(string variable, string value);

    /// <summary>Reports a real-money purchase.</summary>
    void LogTransaction(StoreProduct product, StorePurchase? receipt, JsonMap? extraParameters);

    /// <summary>Reports a real-money purchase that the store has verified.</summary>
    void LogTransactionVerified(StoreProduct product, StorePurchase? receipt, JsonMap? extraParameters);

    AnalyticsState GetState();
}
