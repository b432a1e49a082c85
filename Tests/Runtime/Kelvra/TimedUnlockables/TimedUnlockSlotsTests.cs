/*
 * Checks timed unlock slots with a fixed clock value passed in by the caller. One test shrinks the
 * collection around occupied slots, the other follows a slot from unlocking to ready.
 */
using Lattix.Kelvra.TimedUnlockables.Saving;

namespace Tests.Runtime.Kelvra.TimedUnlockables;

public class TimedUnlockSlotsTests
{
    private static readonly DateTime Now = new(2030, 1, 1, 12, 0, 0, DateTimeKind.Utc);

    [Fact]
    public void Nobody_loses_an_item_because_there_are_fewer_slots()
    {
        var slots = new TimedUnlockSlotsCollection();
        slots.EnsureSlotCount(6);
        foreach (var index in new[] { 1, 2, 4, 5 })
            slots.Slots[index].ItemID = $"crate {index}";

        // Four items do not fit into three slots, so just the empty slots 0 and 3 are removed and
        // the count stays at 4.
        slots.EnsureSlotCount(3);
        Assert.Equal(["crate 1", "crate 2", "crate 4", "crate 5"], slots.Slots.Select(static slot => slot.ItemID));

        slots.Slots[1].Clear();
        // With one item cleared, the same request can now reach 3, and the remaining items keep
        // their order.
        slots.EnsureSlotCount(3);
        Assert.Equal(["crate 1", "crate 4", "crate 5"], slots.Slots.Select(static slot => slot.ItemID));
    }

    [Fact]
    public void A_slot_that_is_ready_makes_way_for_the_next_one()
    {
        var slots = new TimedUnlockSlotsCollection();
        slots.EnsureSlotCount(2);
        (slots.Slots[0].ItemID, slots.Slots[1].ItemID) = ("a", "b");
        slots.Slots[0].StartUnlocking(Now, TimeSpan.FromMinutes(30), TimeSpan.FromHours(1));

        Assert.Equal((0, -1), (slots.GetUnlockingSlotIndex(Now), slots.GetFirstEmptySlotIndex()));
        // At exactly 30 minutes the slot stops counting as unlocking and is ready, so another may
        // start.
        Assert.False(slots.HasUnlockingSlot(Now.AddMinutes(30)));
        Assert.True(slots.Slots[0].IsReadyToOpen(Now.AddMinutes(30)));
        // Time alone opens nothing: slot 1 was never started.
        Assert.False(slots.Slots[1].IsReadyToOpen(Now.AddDays(1)));
    }
}
