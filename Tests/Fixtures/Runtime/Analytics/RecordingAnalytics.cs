/*
 * Turns screen, event, variable and purchase calls into short text lines in one list, in the order
 * of the calls, so that a test can compare them as plain strings.
 */
using Engine.Json;
using Lattix.Analytics;
using Lattix.Purchases;

namespace Tests.Runtime.Analytics;

/// <summary>Remembers what it was told, one line each.</summary>
public sealed class RecordingAnalytics : IAnalytics
{
    public List<string> Lines { get; } = [];

    public void SetCurrentScreen(string screenName) => Lines.Add($"screen {screenName}");

    /// <summary>
    /// The action wins over the value, and the space that a missing amount leaves is trimmed: an
    /// event "tap" with only the value 3 becomes "tap 3".
    /// </summary>
    public void LogEvent(EventParameters parameters) =>
        Lines.Add($"{parameters.EventName} {parameters["action"] ?? parameters["value"]} {parameters["amount"]}".TrimEnd());

    public void SetVariable(string variable, string value) => Lines.Add($"{variable}={value}");

    public void LogTransaction(StoreProduct product, StorePurchase? receipt, JsonMap? extraParameters) =>
        Lines.Add($"bought {product.Definition.Id}");

    public void LogTransactionVerified(StoreProduct product, StorePurchase? receipt, JsonMap? extraParameters) =>
        Lines.Add($"verified {product.Definition.Id}");

    public AnalyticsState GetState() => AnalyticsState.Stopped;
}
