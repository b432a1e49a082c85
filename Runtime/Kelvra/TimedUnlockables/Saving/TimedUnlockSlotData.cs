using Lattix.Saving.Serialization;

namespace Lattix.Kelvra.TimedUnlockables.Saving;

/// <summary>One slot. Its item waits until the player starts it, then until its time has run out, and then to be opened.</summary>
public sealed class TimedUnlockSlotData : ReflectionSerializable
{
    /// <summary>Null or empty for an empty slot.</summary>
    public string? ItemID { get; set; }

    /// <summary>From when the work below counts; the zero date before the start.</summary>
    public DateTime UnlockStartTime { get; set; }

    public DateTime UnlockCompleteTime { get; set; }

    /// <summary>What was left to wait at <see cref="UnlockStartTime"/>, at the usual speed.</summary>
    public TimeSpan BaseUnlockDuration { get; set; }

    /// <summary>What there was to wait in all, at the usual speed.</summary>
    public TimeSpan OriginalUnlockDuration { get; set; }

    /// <summary>The player has looked at the item.</summary>
    public bool HasBeenSeen { get; set; }

    public bool IsEmpty => string.IsNullOrEmpty(ItemID);

    /// <summary>Remains true until the item is opened.</summary>
    public bool IsUnlocking => !IsEmpty && UnlockStartTime != default;

    public bool IsReadyToOpen(DateTime now) => IsUnlocking && now >= UnlockCompleteTime;

    /// <param name="unlockDuration">At the speed of the moment.</param>
    /// <param name="baseUnlockDuration">At the usual speed.</param>
    public void StartUnlocking(DateTime startTime, TimeSpan unlockDuration, TimeSpan baseUnlockDuration)
    {
        (UnlockStartTime, UnlockCompleteTime) = (startTime, startTime + unlockDuration);
        BaseUnlockDuration = OriginalUnlockDuration = baseUnlockDuration;
    }

    public void Clear()
    {
        (ItemID, HasBeenSeen) = (null, false);
        (UnlockStartTime, UnlockCompleteTime) = (default, default);
        (BaseUnlockDuration, OriginalUnlockDuration) = (default, default);
    }
}
