namespace Lattix.GameData;

/// <summary>The base of whatever can be bought.</summary>
public abstract class StoreItem : Item, IStoreItem
{
    [Serialized] private string? description;

    public string[]? Tags { get; set; }

    public SerializableExpression? Available { get; set; }

    public SerializableExpression? Hidden { get; set; }

    public string? Description
    {
        get => description;
        set => description = value;
    }
}
