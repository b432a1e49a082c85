using Lattix.Saving.Serialization;

namespace Lattix.Kelvra.TimedUnlockables.Saving;

/// <summary>One slot. Its item waits until the player starts it, then until its time has run out, and then to be opened.</summary>
public sealed class TimedUnlockSlotData : ReflectionSerializable
{
    /// <summary>Null or empty for an empty slot.</summary>
    public string? ItemID { get; set; }

    /// <summary>When the remaining duration was last recorded; the default date before the unlock starts.</summary>
    public DateTime UnlockStartTime { get; set; }

    public DateTime UnlockCompleteTime { get; set; }

    /// <summary>
    /// The remaining duration at <see cref="UnlockStartTime"/>, at normal speed; none once the item is ready. That is noted when the game is
    /// opened, too, and does not count as play.
    /// </summary>
    [IgnoreDifferences]
    public TimeSpan BaseUnlockDuration { get; set; }

    /// <summary>The total duration, at normal speed.</summary>
    public TimeSpan OriginalUnlockDuration { get; set; }

    /// <summary>The player has looked at the item.</summary>
    public bool HasBeenSeen { get; set; }

    public bool IsEmpty => string.IsNullOrEmpty(ItemID);

    /// <summary>Remains true until the item is opened.</summary>
    public bool IsUnlocking => !IsEmpty && UnlockStartTime != default;

    public bool IsReadyToOpen(DateTime now) => IsUnlocking && (now >= UnlockCompleteTime || BaseUnlockDuration <= TimeSpan.Zero);

    /// <param name="unlockDuration">At the speed of the moment.</param>
    /// <param name="baseUnlockDuration">At the usual speed.</param>
    public void StartUnlocking(DateTime startTime, TimeSpan unlockDuration, TimeSpan baseUnlockDuration)
    {
        (UnlockStartTime, UnlockCompleteTime) = (startTime, startTime + unlockDuration);
        BaseUnlockDuration = OriginalUnlockDuration = baseUnlockDuration;
    }

    /// <summary>Leaves no time to wait, even if the clock is set back later.</summary>
    public void FinishUnlocking(DateTime now)
    {
        if (!IsUnlocking)
            UnlockStartTime = now;
        (UnlockCompleteTime, BaseUnlockDuration) = (now, TimeSpan.Zero);
    }

    public void Clear()
    {
        (ItemID, HasBeenSeen) = (null, false);
        (UnlockStartTime, UnlockCompleteTime) = (default, default);
        (BaseUnlockDuration, OriginalUnlockDuration) = (default, default);
    }
}
