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

    /// <summary>Searches the store once.</summary>
    public virtual string[] GetPreferredStoreItems(IStoreItemDatabase store) =>
        preferredStoreItems ??= [.. store.Where(item => item.IncludesItem(this)).Select(static item => item.ID)];

    public virtual bool OwnAny(ISaveGameBase save) => save.Inventory.OwnAny(ID);
}

public sealed class InventoryItemDatabase : ItemDatabase<IInventoryItem, InventoryItem>, IInventoryItemDatabase;
