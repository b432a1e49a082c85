namespace Lattix.GameData;

/// <summary>A database into which items can be inserted at run time.</summary>
public interface IEngineItemDatabase
{
    /// <summary>What is no item of this database is ignored.</summary>
    /// <param name="after">The ID of the item to put it behind; the end when there is none.</param>
    void Insert(object? obj, string? after);

    bool Contains(string? id);

    Item? Get(string? id);

    /// <summary>Finds an ID by the form it has in remote configuration, whose keys hold neither blanks nor commas.</summary>
    string? GetIDFromSanitizedID(string sanitizedID);

    Type GenericItemType { get; }
}
