namespace Lattix.GameData;

/// <summary>The base of whatever a save game counts: parts, crates, tokens, cosmetics.</summary>
public class InventoryItem : Item, IInventoryItem
{
    [Serialized] private string? displayName;

    public virtual string? Name
    {
        get => displayName;
        set => displayName = value;
    }

    public virtual bool UnlimitedUse => false;

    [Serialized]
    public string? CustomData { get; private set; }

    public virtual string? GetFormattedName() => displayName;
}

public sealed class InventoryItemDatabase : ItemDatabase<IInventoryItem, InventoryItem>, IInventoryItemDatabase;
