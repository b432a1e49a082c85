/*
 * Fans out each logging call to its services, in the order the constructor received them. TellAll
 * holds one lock during the whole round, so calls from several threads reach the services one
 * after another and in the same order.
 */
using Engine.Json;
using Lattix.Purchases;

namespace Lattix.Analytics;

/// <summary>Forwards every call to several analytics services.</summary>
public sealed class CompoundAnalytics : IAnalytics
{
    private readonly Lock gate = new();
    private readonly IAnalytics[] services;

    public CompoundAnalytics(IEnumerable<IAnalytics> analytices)
    {
        // Copied, so the sequence is enumerated once. At least one service is required because
        // GetState reads the first element.
        services = [.. analytices];
        if (services.Length == 0)
        {
            throw new ArgumentException(
                "When using CompoundAnalytics, at least one type of analytics MUST have information to initialize it (and you really should give two or consider using a different Analytics class)"
            );
        }
    }

    public void SetCurrentScreen(string screenName) => TellAll(service => service.SetCurrentScreen(screenName));

    public void LogEvent(EventParameters parameters) => TellAll(service => service.LogEvent(parameters));

    public void SetVariable(string variable, string value) => TellAll(service => service.SetVariable(variable, value));

    public void LogTransaction(StoreProduct product, StorePurchase? receipt, JsonMap? extraParameters) =>
        TellAll(service => service.LogTransaction(product, receipt, extraParameters));

    public void LogTransactionVerified(StoreProduct product, StorePurchase? receipt, JsonMap? extraParameters) =>
        TellAll(service => service.LogTransactionVerified(product, receipt, extraParameters));

    public AnalyticsState GetState()
    {
        lock (gate)
            return services[0].GetState();
    }

    /// <summary>
    /// An exception from one service ends the round, and the services after it do not get that
    /// call.
    /// </summary>
    private void TellAll(Action<IAnalytics> tell)
    {
        lock (gate)
            Array.ForEach(services, tell);
    }
}
