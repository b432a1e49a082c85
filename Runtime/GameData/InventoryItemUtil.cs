namespace Lattix.GameData;

/// <summary>Finds where an item can be bought.</summary>
public static class InventoryItemUtil
{
    /// <summary>The first store item with it that is for sale; null when there is none.</summary>
    public static IStoreItem? GetStoreItem(
        this IInventoryItem item,
        IAppConfiguration appConfiguration,
        StoreItemContext? storeItemContext
    ) => FindStoreItems(item, appConfiguration).FirstOrDefault(found => found.IsAvailable(storeItemContext, null));

    /// <summary>Takes one that is not for sale when there is no other.</summary>
    public static IStoreItem? GetStoreItemIncludingUnavailable(
        this IInventoryItem item,
        IAppConfiguration configuration,
        StoreItemContext? storeItemContext
    ) => item.GetStoreItem(configuration, storeItemContext) ?? FindStoreItems(item, configuration).FirstOrDefault();

    private static IEnumerable<IStoreItem> FindStoreItems(IInventoryItem item, IAppConfiguration configuration) =>
        item.GetPreferredStoreItems(configuration.Store).Select(configuration.Store.Get).OfType<IStoreItem>();
}
