using Lattix.Saving.Serialization;

namespace Lattix.Kelvra.TimedUnlockables.Saving;

/// <summary>The slots of a player. Only one of them counts down at a time.</summary>
public sealed class TimedUnlockSlotsCollection : ReflectionSerializable
{
    private const int None = -1;

    public List<TimedUnlockSlotData> Slots { get; private set; } = [];

    /// <summary>Filled slots stay, also those that are too many now.</summary>
    public void EnsureSlotCount(int maxSlots)
    {
        while (Slots.Count < maxSlots)
            Slots.Add(new TimedUnlockSlotData());
        while (Slots.Count > maxSlots && Slots.FindLastIndex(static slot => slot.IsEmpty) is var empty and > None)
            Slots.RemoveAt(empty);
    }

    // Each of these gives -1 when there is no such slot.

    public int GetFirstEmptySlotIndex() => Slots.FindIndex(static slot => slot.IsEmpty);

    public int GetUnlockingSlotIndex(DateTime now) => Slots.FindIndex(slot => slot.IsUnlocking && !slot.IsReadyToOpen(now));

    public bool HasUnlockingSlot(DateTime now) => GetUnlockingSlotIndex(now) > None;

    public bool HasUnseenFilledSlots() => Slots.Exists(static slot => slot is { IsEmpty: false, HasBeenSeen: false });

    public void MarkAllFilledSlotsAsSeen()
    {
        foreach (var slot in Slots.Where(static slot => !slot.IsEmpty))
            slot.HasBeenSeen = true;
    }
}
