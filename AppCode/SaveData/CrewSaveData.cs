using Lattix.Saving.Serialization;
using PDLX.GameData;

namespace PDLX.SaveData;

/// <summary>Who is on duty. Both lists go by the number of the slot.</summary>
public sealed class CrewSaveData : ReflectionSerializable
{
    /// <summary>Null for an empty slot.</summary>
    public List<CrewMember?> ActiveCrew { get; private set; } = [];

    /// <summary>From when a slot can be changed again.</summary>
    public List<DateTime> SlotCooldownTimes { get; private set; } = [];

    /// <summary>Nobody loses a place.</summary>
    public void EnsureSlotCount(int slotCount)
    {
        while (ActiveCrew.Count < slotCount)
            ActiveCrew.Add(null);
        while (SlotCooldownTimes.Count < slotCount)
            SlotCooldownTimes.Add(default);
    }
}
