/*
 * Registers the shop's shared services; ShopPageModel receives the stock, the checkout and the
 * crate watcher from among them through its constructor.
 */
using Engine.Injection;
using PDLX.Menu.Shop.Page;

namespace PDLX.Menu.Shop;

internal static class ShopServices
{
    public static void AddPerSave(Container container)
    {
        container.AddShared<ShopOfferContextFactory>();
        container.AddShared<ShopStock>();
        container.AddShared<ShopCheckout>();
        container.AddShared<FreeCrateWatcher>();
        container.AddShared<ShopPageModel>();
        container.AddShared<ShopPartLookup>();
        container.AddShared<ShopPurchasePrompt>();
    }
}
