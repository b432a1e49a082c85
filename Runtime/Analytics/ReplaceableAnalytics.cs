/*
 * Adds no behaviour to IAnalytics: it redeclares the members as abstract, so the type itself is
 * the mark by which a replaceable instance can be told from a permanent one such as NullAnalytics.
 */
using Engine.Json;
using Lattix.Purchases;

namespace Lattix.Analytics;

/// <summary>An analytics instance that may be replaced while the game runs.</summary>
public abstract class ReplaceableAnalytics : IAnalytics
{
    public abstract void SetCurrentScreen(string screenName);

    public abstract void LogEvent(EventParameters parameters);

    public abstract void SetVariable(string variable, string value);

    public abstract void LogTransaction(StoreProduct product, StorePurchase? receipt, JsonMap? extraParameters);

    public abstract void LogTransactionVerified(StoreProduct product, StorePurchase? receipt, JsonMap? extraParameters);

    public abstract AnalyticsState GetState();
}
