using Lattix.GameData;

namespace Lattix.Kelvra.ConvertibleItemLoop;

/// <summary>The items that a token turns into, one after the other.</summary>
public interface IConvertibleItemLoopData<out T>
{
    InventoryItem? LoopToken { get; }

    /// <summary>Given once, in their order.</summary>
    T[] InitialItems { get; }

    /// <summary>Given again and again after those.</summary>
    T[] LoopingItems { get; }
}
