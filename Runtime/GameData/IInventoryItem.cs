namespace Lattix.GameData;

/// <summary>Something that a save game counts.</summary>
public interface IInventoryItem : IItem
{
    bool UnlimitedUse { get; }

    string? CustomData { get; }

    string? Name { get; }
}

public interface IInventoryItemDatabase : IItemDatabase<IInventoryItem>
{
    /// <summary>All items of one kind.</summary>
    TItem[] GetItems<TItem>() where TItem : class;
}
