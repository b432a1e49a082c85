using Lattix.Saving;
using Lattix.Saving.Serialization;
using PDLX.Crates;

namespace PDLX.SaveData;

/// <summary>One card of an opened crate: either upgrade material for a part, or another reward.</summary>
public sealed class CrateSlotSaveData : ReflectionSerializable
{
    /// <summary>Empty for a <see cref="GenericReward"/>.</summary>
    public string VehiclePartID { get; set; } = "";

    /// <summary>The amount of the part's upgrade material.</summary>
    public int Amount { get; set; }

    /// <summary>The parts that a zap can turn the card into.</summary>
    public List<string>? AlternatePartIDs { get; set; }

    public RewardData? GenericReward { get; set; }

    public static CrateSlotSaveData FromSlotResult(CrateSlotResult slotResult) =>
        slotResult.VehiclePart is { } part
            ? new()
            {
                VehiclePartID = part.ID,
                Amount = slotResult.RewardEntry.Amount,
                AlternatePartIDs = slotResult.GetAlternatePartIDs(),
            }
            : new() { GenericReward = [slotResult.RewardEntry] };
}
