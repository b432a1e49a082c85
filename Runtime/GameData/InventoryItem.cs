using Lattix.Saving;

namespace Lattix.GameData;

/// <summary>The base of whatever a save game counts: parts, crates, tokens, cosmetics.</summary>
public class InventoryItem : Item, IInventoryItem
{
    [Serialized]
    private string? _displayName;
    private string[]? preferredStoreItems;

    public virtual string? Name
    {
        get => _displayName;
        set => _displayName = value;
    }

    public virtual bool UnlimitedUse => false;

    [Serialized]
    public string? CustomData { get; private set; }

    public virtual string? GetFormattedName() => _displayName;

    /// <summary>The IDs of the store items that sell this one. The store is searched only once.</summary>
    public virtual string[] GetPreferredStoreItems(IStoreItemDatabase store) =>
        preferredStoreItems ??= [.. store.Where(item => item.IncludesItem(this)).Select(static item => item.ID)];

    public virtual bool OwnAny(ISaveGameBase save) => save.Inventory.OwnAny(ID);
}

public sealed class InventoryItemDatabase : ItemDatabase<IInventoryItem, InventoryItem>, IInventoryItemDatabase;
