using Lattix.Saving.Serialization;
using PDLX.Crates;

namespace PDLX.SaveData;

/// <summary>A crate that was opened but not shown to its end, kept so that it is shown again after a restart.</summary>
public sealed class PendingCrateData : ReflectionSerializable
{
    public Crate? Crate { get; private set; }

    public List<CrateSlotSaveData> SlotResults { get; private set; } = [];

    [MemberNotNullWhen(true, nameof(Crate))]
    public bool HasPendingDisplay => Crate is not null;

    public void Save(Crate crate, IEnumerable<CrateSlotResult> slotResults)
    {
        Crate = crate;
        SlotResults = [.. slotResults.Select(CrateSlotSaveData.FromSlotResult)];
    }

    public void Clear()
    {
        Crate = null;
        SlotResults = [];
    }

    public void UpdateSlotAfterZap(string originalPartID, string newPartID, int newAmount, List<string>? alternatePartIDs)
    {
        if (SlotResults.Find(slot => slot.VehiclePartID == originalPartID) is not { } zapped)
            return;

        zapped.VehiclePartID = newPartID;
        zapped.AlternatePartIDs = alternatePartIDs;
        zapped.Amount = newAmount;
    }
}
