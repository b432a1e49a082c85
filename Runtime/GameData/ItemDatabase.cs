using System.Collections;
using Engine.Assets;
using Lattix.DependencyInjection;

namespace Lattix.GameData;

/// <summary>Finds the items of one kind by their IDs. It grows while the game runs, but never loses an item.</summary>
/// <typeparam name="TConfig">What others see of an item.</typeparam>
/// <typeparam name="T">What an item is.</typeparam>
public abstract class ItemDatabase<TConfig, T> : DataAsset, IItemDatabase<TConfig>, IEngineItemDatabase, IInjectOnLoad, IInjectionCallback
    where TConfig : class, IItem
    where T : Item, TConfig
{
    private readonly Dictionary<string, T> itemsById = [];
    private readonly Dictionary<string, string> idsBySanitizedId = [];
    private readonly Dictionary<Type, Array> itemsByType = [];
    private readonly List<T?> items = [];

    public Type GenericItemType => typeof(T);

    /// <summary>The number of slots, including the empty ones left by items with duplicate IDs.</summary>
    public int Count => items.Count;

    /// <summary>All places, empty ones included.</summary>
    protected IReadOnlyList<T?> Items => items;

    /// <summary>Takes the items that ship with the game, in their order. Of two with one ID the first counts.</summary>
    public void Load(IEnumerable<T?> authoredItems)
    {
        items.Clear();
        items.AddRange(authoredItems);
        Reload();
    }

    /// <summary>Null when there is no such item.</summary>
    public T? Get(string? id) => id is null ? null : itemsById.GetValueOrDefault(id);

    /// <summary>Null when there is no such item or it is of another kind.</summary>
    public TItem? Get<TItem>(string? id)
        where TItem : class, TConfig => Get(id) as TItem;

    TConfig? IItemDatabase<TConfig>.Get(string? id) => Get(id);

    Item? IEngineItemDatabase.Get(string? id) => Get(id);

    public bool Contains(string? id) => items.Exists(item => item.IsAlive() && item.ID == id);

    public void Insert(object? obj, string? after)
    {
        if (obj is not T item || !item.IsAlive())
            return;

        var anchor = after is null ? -1 : items.FindIndex(other => other?.ID == after);
        items.Insert(anchor < 0 ? items.Count : anchor + 1, item);
        Reload();
    }

    public string? GetIDFromSanitizedID(string sanitizedID) =>
        itemsById.ContainsKey(sanitizedID) ? sanitizedID : idsBySanitizedId.GetValueOrDefault(sanitizedID);

    /// <summary>All items of a kind; the same array until an item is inserted.</summary>
    public TItem[] GetItems<TItem>()
        where TItem : class
    {
        if (!itemsByType.TryGetValue(typeof(TItem), out var found))
            itemsByType[typeof(TItem)] = found = items.OfType<TItem>().ToArray();
        return (TItem[])found;
    }

    /// <summary>For a kind that is known only at run time.</summary>
    public Array GetItems(Type type)
    {
        var found = itemsByType.GetValueOrDefault(type) ?? items.Where(type.IsInstanceOfType).ToArray();
        var copy = Array.CreateInstance(type, found.Length);
        found.CopyTo(copy, 0);
        return copy;
    }

    public bool ContainsAllItems(IEnumerable<string> itemIDs, out List<string> itemsNotFound)
    {
        itemsNotFound = [.. itemIDs.Where(id => Get(id) is null)];
        return itemsNotFound.Count == 0;
    }

    public IEnumerator<TConfig> GetEnumerator() => items.OfType<TConfig>().GetEnumerator();

    IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();

    public virtual void PostInject(Action<object> inject)
    {
        foreach (var item in items.ToArray())
        {
            if (item.IsAlive())
                inject(item);
        }
    }

    private static string SanitizeID(string id)
    {
        if (!id.Contains(' ') && !id.Contains(','))
            return id;

        id = id.Replace(' ', '_').Replace(',', '_');
        while (id.Contains("__"))
            id = id.Replace("__", "_");
        return id;
    }

    private void Reload()
    {
        itemsById.Clear();
        idsBySanitizedId.Clear();
        itemsByType.Clear();
        for (var i = 0; i < items.Count; i++)
        {
            if (items[i] is not { IsDestroyed: false, ID: var id } item)
                continue;

            if (!itemsById.TryAdd(id, item))
                items[i] = null;
            if (SanitizeID(id) is var sanitized && sanitized != id)
                idsBySanitizedId[sanitized] = id;
        }
    }
}
