/*
 * Answers each analytics call with a debug line and sends nothing. It implements IAnalytics
 * directly instead of deriving from ReplaceableAnalytics, and that is what sets it apart as
 * permanent.
 */
using Engine.Json;
using Lattix.Purchases;
using Lattix.Util.Json;

namespace Lattix.Analytics;

/// <summary>Writes to the debug log only. Unlike <see cref="LogOnlyAnalytics"/>, it cannot be replaced once installed.</summary>
public sealed class NullAnalytics : IAnalytics
{
    public void SetCurrentScreen(string screenName) => Log.D($"Null Analytics Current Screen Set: {screenName}");

    /// <summary>
    /// Logs the parameters as they are, without formatting; null leaves the parentheses empty.
    /// </summary>
    public void LogEvent(EventParameters parameters) =>
        Log.D($"Null Analytics Event: {parameters.EventName} ({parameters.Parameters?.ToJson()})");

    public void SetVariable(string variable, string value) => Log.D($"Null Analytics Property Set: {variable} = {value}");

    public void LogTransaction(StoreProduct product, StorePurchase? receipt, JsonMap? extraParameters) =>
        Log.D($"Null Analytics IAP: {Describe(product)}");

    public void LogTransactionVerified(StoreProduct product, StorePurchase? receipt, JsonMap? extraParameters) =>
        Log.D($"Null Analytics Verified IAP: {Describe(product)}");

    public AnalyticsState GetState() => AnalyticsState.Running;

    /// <summary>
    /// Both transaction methods describe the product alone; the receipt and the extra parameters do
    /// not reach the log.
    /// </summary>
    private static string Describe(StoreProduct product) =>
        $"{{Product: {product.Definition.StoreSpecificId}; Purchase: {product.TransactionID})";
}
