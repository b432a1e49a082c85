/*
 * Stores each call as a closure that goes back through AnalyticsManager, so the receiver is looked
 * up at replay and not when the call is made. AnalyticsManager sets the successor first and then
 * calls HandOver. Calls from other threads wait at the gate during the replay, which keeps them
 * behind the buffered ones.
 */
using Engine.Json;
using Lattix.Purchases;

namespace Lattix.Analytics;

/// <summary>Buffers events until the analytics services have started, then replays them in order.</summary>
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

    /// <summary>
    /// Goes to the instance directly, because AnalyticsManager.LogTransactionVerified would post
    /// its notification a second time.
    /// </summary>
    public override void LogTransactionVerified(StoreProduct product, StorePurchase? receipt, JsonMap? extraParameters) =>
        Submit(() => AnalyticsManager.AnalyticsInstance.LogTransactionVerified(product, receipt, extraParameters));

    public override AnalyticsState GetState() => AnalyticsState.Running;

    /// <summary>Replays the buffer to the successor, and forwards all later calls to it.</summary>
    public void HandOver()
    {
        lock (gate)
        {
            // Set before the loop: a call that comes back here during the replay then runs at
            // once, and does not change the list being enumerated.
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
