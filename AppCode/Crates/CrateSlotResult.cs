using Lattix.Saving;
using PDLX.GameData;

namespace PDLX.Crates;

/// <summary>The result of one slot of an opened crate.</summary>
public sealed class CrateSlotResult
{
    private readonly int index;
    private readonly CrateSelectionContext? selection;

    /// <summary>Upgrade material for a part.</summary>
    /// <param name="index">The slot's index in the selection.</param>
    /// <param name="selection">Null for a fixed reward, which cannot be zapped.</param>
    public CrateSlotResult(VehiclePart part, int amount, int index, CrateSelectionContext? selection)
        : this(new RewardEntryInventory(part.UpgradeMaterial!.ID, amount))
    {
        VehiclePart = part;
        this.index = index;
        this.selection = selection;
    }

    public CrateSlotResult(RewardEntry rewardEntry) => RewardEntry = rewardEntry;

    public RewardEntry RewardEntry { get; }

    /// <summary>The part that the material is for; null for any other reward.</summary>
    public VehiclePart? VehiclePart { get; }

    /// <summary>The material can be exchanged for that of another part.</summary>
    public bool CanZap => selection?.CanZap(index) == true;

    /// <summary>All alternates of the slot, including parts selected in other slots; null for a fixed reward.</summary>
    public List<string>? GetAlternatePartIDs() => selection?.GetAlternates(index)?.ConvertAll(static part => part.ID);

    /// <summary>The same amount for another part, which replaces this result; null when there is none.</summary>
    public CrateSlotResult? CreateAlternate() =>
        selection?.SelectAlternate(index) is { } part ? new CrateSlotResult(part, RewardEntry.Amount, index, selection) : null;

    /// <summary>For the crate history and analytics.</summary>
    public string GetDebugString() =>
        VehiclePart is { } part ? $"{part.ID}:{part.Name} x{RewardEntry.Amount}" : $"{RewardEntry.Key} x{RewardEntry.Amount}";
}
