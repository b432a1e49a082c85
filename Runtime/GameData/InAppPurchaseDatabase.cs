using Engine.Injection;
using Lattix.Purchases;

namespace Lattix.GameData;

public sealed class InAppPurchaseDatabase : ItemDatabase<IInAppPurchase, InAppPurchase>, IInAppPurchaseDatabase
{
    private IInAppPurchaseDatabaseHandler? handler;
    private object? scheduledRefresh;

    [InjectedProperty]
    private Lazy<IInAppPurchaseDatabaseHandler>? InAppPurchaseDatabaseHandler { get; set; }

    /// <summary>Begins to ask the platform's store for the products.</summary>
    public override void PostInject(Action<object> inject)
    {
        base.PostInject(inject);
        handler?.Unload();
        handler = InAppPurchaseDatabaseHandler?.Value;
        if (handler is not null)
            AsyncUtil.FireAndForget(handler.InitializeAsync(this));
    }

    /// <summary>Asks the store again in the next frame, however often it is called in this one.</summary>
    public void Refresh()
    {
        if (handler is not { Initialized: true } || scheduledRefresh is not null)
            return;

        scheduledRefresh = ThreadingUtil.Instance.RunLater(() =>
        {
            scheduledRefresh = null;
            handler.RefreshProducts();
        });
    }
}
