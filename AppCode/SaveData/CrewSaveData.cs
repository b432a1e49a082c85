using Lattix.Saving.Serialization;
using PDLX.GameData;

namespace PDLX.SaveData;

/// <summary>The active crew. Both lists have one entry per crew slot.</summary>
public sealed class CrewSaveData : ReflectionSerializable
{
    /// <summary>Null for an empty slot.</summary>
    public List<CrewMember?> ActiveCrew { get; private set; } = [];

    /// <summary>The earliest time at which each slot can be changed again.</summary>
    public List<DateTime> SlotCooldownTimes { get; private set; } = [];

    /// <summary>Appends empty slots until there are enough; never removes one.</summary>
    public void EnsureSlotCount(int slotCount)
    {
        while (ActiveCrew.Count < slotCount)
            ActiveCrew.Add(null);
        while (SlotCooldownTimes.Count < slotCount)
            SlotCooldownTimes.Add(default);
    }
}
