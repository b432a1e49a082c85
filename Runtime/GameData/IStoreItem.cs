namespace Lattix.GameData;

/// <summary>Something that a player can buy.</summary>
public interface IStoreItem : IItem
{
    /// <summary>When it is offered; always without one.</summary>
    SerializableExpression? Available { get; }

    /// <summary>When it is not shown; never without one.</summary>
    SerializableExpression? Hidden { get; }

    string? Description { get; }

    string[]? Tags { get; set; }

    bool HasTag(string tag) => Tags?.Contains(tag) ?? false;
}

public interface IStoreItemDatabase : IItemDatabase<IStoreItem>
{
    IReadOnlyList<IStoreItem> GetItems(string tag);
}
