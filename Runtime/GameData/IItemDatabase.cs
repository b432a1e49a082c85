namespace Lattix.GameData;

/// <summary>All items of one kind, in their order.</summary>
public interface IItemDatabase<TConfig> : IEnumerable<TConfig>
    where TConfig : class, IItem
{
    /// <summary>Null when there is no such item.</summary>
    TConfig? Get(string? id);

    /// <summary>Null when there is no such item or it is of another kind.</summary>
    TItem? Get<TItem>(string? id)
        where TItem : class, TConfig;

    /// <param name="itemsNotFound">The IDs that no item has, in their order.</param>
    bool ContainsAllItems(IEnumerable<string> itemIDs, out List<string> itemsNotFound);
}
