using Lattix.GameData;

namespace Lattix.Kelvra.TimedUnlockables;

/// <summary>One slot at one moment.</summary>
/// <param name="IsUnlocking">Stays true when the timer has run out.</param>
/// <param name="EarlyUnlockCost">Null when the slot cannot be unlocked early.</param>
public sealed record TimedUnlockSlotViewModel<T>(
    T? Item,
    bool IsEmpty,
    bool IsUnlocking,
    bool IsReadyToOpen,
    TimeSpan TimeRemaining,
    ISpendable? EarlyUnlockCost,
    TimeSpan WatchVideoSkipTime
)
    where T : class, ITimedUnlockable;
