namespace Lattix.Kelvra.TimedUnlockables;

/// <summary>Why a slot operation was refused.</summary>
public enum TimedUnlockSlotError
{
    None = 0,
    InvalidItem = 1,
    AllSlotsFull = 2,
    AnotherSlotUnlocking = 3,
    CannotUnlockEarly = 4,
    InsufficientFunds = 5,
    NoTimeLeftToSkip = 6,
}
