namespace Lattix.GameData;

/// <summary>Something that a player has until a certain moment.</summary>
public interface IExpirableItem : IItem
{
    /// <summary>It counts only while the time is known from a server.</summary>
    bool AccurateTimeRequired { get; }

    string? Name { get; }

    void WillUpdateExpirationDate(DateTime newExpirationDate);

    void DidUpdateExpirationDate(DateTime newExpirationDate);

    /// <summary>When one purchase that begins at the given moment ends.</summary>
    DateTime CalculateExpirationDate(DateTime startDate);
}

public interface IExpirableItemDatabase : IItemDatabase<IExpirableItem>;
