/*
 * Turns each analytics call into one line of the debug log and sends nothing. Deriving from
 * ReplaceableAnalytics marks it as an instance that can give way to another.
 */
using Engine.Json;
using Lattix.Purchases;
using Lattix.Util.Json;

namespace Lattix.Analytics;

/// <summary>Writes events to the debug log only.</summary>
public sealed class LogOnlyAnalytics : ReplaceableAnalytics
{
    public override void SetCurrentScreen(string screenName) => Log.D($"SetCurrentScreen {screenName}");

    /// <summary>
    /// Logs the parameters after formatting, with the items themselves left unchanged. If
    /// formatting yields null, the line ends after the target.
    /// </summary>
    public override void LogEvent(EventParameters parameters) =>
        Log.D(
            $"LogEvent; {parameters.EventName}; {parameters.Target}; {parameters.GetFormattedParameters(static item => item, nullAsString: false)?.ToJson()}"
        );

    public override void SetVariable(string variable, string value) => Log.D($"SetVariable {variable}={value}");

    public override void LogTransaction(StoreProduct product, StorePurchase? receipt, JsonMap? extraParameters) => Log.D("LogTransaction");

    public override void LogTransactionVerified(StoreProduct product, StorePurchase? receipt, JsonMap? extraParameters) =>
        Log.D("LogTransactionVerified");

    public override AnalyticsState GetState() => AnalyticsState.Running;
}
