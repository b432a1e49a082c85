using Lattix.GameData;
using Lattix.Saving;

namespace Lattix.Kelvra.TimedUnlockables;

/// <summary>An item that waits in a slot before it can be opened.</summary>
public interface ITimedUnlockable : IItem
{
    string? Name { get; }

    /// <summary>At the usual speed. An item without one opens at once.</summary>
    TimeSpan UnlockDuration { get; }

    /// <summary>The cost of skipping the full duration; the remaining time costs its share of it.</summary>
    CurrencyAmount EarlyUnlockCost { get; }
}
