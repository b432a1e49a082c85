using Engine.Json;
using Lattix.Purchases;

namespace Lattix.Analytics;

/// <summary>Keeps what happens before the services stand, and hands it over in its order when they do.</summary>
internal sealed class FastStartAnalytics : ReplaceableAnalytics
{
    private readonly Lock gate = new();
    private readonly List<Action> waiting = [];
    private bool isReplaced;

    public override void SetCurrentScreen(string screenName) => Submit(() => AnalyticsManager.SetCurrentScreen(screenName));

    public override void LogEvent(EventParameters parameters) => Submit(() => AnalyticsManager.LogEvent(parameters));

    public override void SetVariable(string variable, string value) => Submit(() => AnalyticsManager.SetVariable(variable, value));

    public override void LogTransaction(StoreProduct product, StorePurchase? receipt, JsonMap? extraParameters) =>
        Submit(() => AnalyticsManager.LogTransaction(product, receipt, extraParameters));

    public override void LogTransactionVerified(StoreProduct product, StorePurchase? receipt, JsonMap? extraParameters) =>
        Submit(() => AnalyticsManager.AnalyticsInstance.LogTransactionVerified(product, receipt, extraParameters));

    public override AnalyticsState GetState() => AnalyticsState.Running;

    /// <summary>Somebody else is in charge now. Whoever still holds this instance reaches that one, too.</summary>
    public void HandOver()
    {
        lock (gate)
        {
            isReplaced = true;
            foreach (var call in waiting)
                call();
            waiting.Clear();
        }
    }

    private void Submit(Action call)
    {
        lock (gate)
        {
            if (isReplaced)
                call();
            else
                waiting.Add(call);
        }
    }
}
