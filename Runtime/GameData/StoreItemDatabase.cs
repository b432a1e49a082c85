namespace Lattix.GameData;

public sealed class StoreItemDatabase : ItemDatabase<IStoreItem, StoreItem>, IStoreItemDatabase
{
    private readonly Dictionary<string, IStoreItem[]> itemsByTag = [];

    /// <summary>All items with a tag; the same array every time, also when tags change later.</summary>
    public IReadOnlyList<IStoreItem> GetItems(string tag)
    {
        if (!itemsByTag.TryGetValue(tag, out var found))
            itemsByTag[tag] = found = [.. this.Where(item => item.HasTag(tag))];
        return found;
    }
}
