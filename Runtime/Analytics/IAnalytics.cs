using Engine.Json;
using Lattix.Purchases;

namespace Lattix.Analytics;

/// <summary>Learns what players do.</summary>
public interface IAnalytics
{
    void SetCurrentScreen(string screenName);

    void LogEvent(EventParameters parameters);

    /// <summary>Sets a property of the player.</summary>
    void SetVariable(string variable, string value);

    /// <summary>The player has bought something for money.</summary>
    void LogTransaction(StoreProduct product, StorePurchase? receipt, JsonMap? extraParameters);

    /// <summary>The store has confirmed such a purchase.</summary>
    void LogTransactionVerified(StoreProduct product, StorePurchase? receipt, JsonMap? extraParameters);

    AnalyticsState GetState();
}
