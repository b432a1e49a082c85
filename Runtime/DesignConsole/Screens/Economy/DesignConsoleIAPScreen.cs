/*
 * Filters the store's items down to IAPStoreItem and opens a detail screen for each. That screen
 * buys through the item's own Purchase method and reports the outcome in a status line.
 */
using Engine.Injection;
using Lattix.GameData;

namespace Lattix.DesignConsole.Screens.Economy;

/// <summary>Lists what the store sells for real money, and buys or consumes it through the ordinary purchase path.</summary>
public sealed class DesignConsoleIAPScreen() : SaveGameScreen("In-App Purchases")
{
    private const string Location = "iap cheats";

    [InjectedProperty]
    private IAppConfiguration AppConfiguration { get; set; } = null!;

    [InjectedProperty]
    private StoreItemContext StoreItemContext { get; set; } = null!;

    public override void OnPush()
    {
        foreach (var item in AppConfiguration.Store.OfType<IAPStoreItem>())
            AddScreenButton(item.ID, () => new ItemScreen(item, StoreItemContext));
    }

    private sealed class ItemScreen : SaveGameScreen
    {
        /// <summary>
        /// Belongs to one ItemScreen, so opening an item again starts at "none".
        /// </summary>
        private string status = "none";

        public ItemScreen(IStoreItem item, StoreItemContext context)
        {
            AddText("ID: ", item.ID);
            AddText("Product ID: ", item.Product?.ProductID ?? "");
            AddText("Status: ", () => status);
            // Read once when the screen is built, unlike the status, which is passed as a
            // delegate.
            AddText("Transaction ID: ", item.Product?.UnconsumedTransactionID ?? "");
            AddButton("Consume", () => item.Product?.ConsumePurchase());
            AddButton("Purchase", () => Purchase(item, context));
        }

        private void Purchase(IStoreItem item, StoreItemContext context)
        {
            // Set before the purchase starts, because a result that arrives immediately would
            // otherwise be overwritten by this text.
            status = "purchasing...";
            item.Purchase(context, Location)
                .HandlePurchaseResult(() => status = "success", () => status = "failure", () => status = "cancelled");
        }
    }
}
