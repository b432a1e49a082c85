using Lattix.GameData;

namespace Lattix.Kelvra.ConvertibleItemLoop;

/// <summary>The sequence of items that loop tokens turn into.</summary>
public interface IConvertibleItemLoopData<out T>
{
    InventoryItem? LoopToken { get; }

    /// <summary>The items given first, once each.</summary>
    T[] InitialItems { get; }

    /// <summary>The items that repeat after the initial ones.</summary>
    T[] LoopingItems { get; }
}
