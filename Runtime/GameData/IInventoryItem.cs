using Lattix.Saving;

namespace Lattix.GameData;

/// <summary>An item that the player can own in some quantity.</summary>
public interface IInventoryItem : IItem
{
    bool UnlimitedUse { get; }

    string? CustomData { get; }

    string? Name { get; }

    /// <summary>The IDs of the store items that contain it, in the order of the store.</summary>
    string[] GetPreferredStoreItems(IStoreItemDatabase store);

    bool OwnAny(ISaveGameBase save);
}

public interface IInventoryItemDatabase : IItemDatabase<IInventoryItem>
{
    /// <summary>Includes the places of missing items, which enumerating skips.</summary>
    int Count { get; }

    /// <summary>All items of one kind.</summary>
    TItem[] GetItems<TItem>()
        where TItem : class;
}
