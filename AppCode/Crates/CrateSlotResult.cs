using Lattix.Saving;
using PDLX.GameData;

namespace PDLX.Crates;

/// <summary>One of the things that were in a crate.</summary>
public sealed class CrateSlotResult
{
    private readonly int index;
    private readonly CrateSelectionContext? selection;

    /// <summary>Material for a part.</summary>
    /// <param name="index">The part's place in the selection.</param>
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

    /// <summary>All parts that it could still be for, also those that other material of the crate is for; null when it is fixed.</summary>
    public List<string>? GetAlternatePartIDs() => selection?.GetAlternates(index)?.ConvertAll(static part => part.ID);

    /// <summary>The same amount for another part, which replaces this result; null when there is none.</summary>
    public CrateSlotResult? CreateAlternate() =>
        selection?.SelectAlternate(index) is { } part ? new CrateSlotResult(part, RewardEntry.Amount, index, selection) : null;

    /// <summary>For records that developers read.</summary>
    public string GetDebugString() =>
        VehiclePart is { } part ? $"{part.ID}:{part.Name} x{RewardEntry.Amount}" : $"{RewardEntry.Key} x{RewardEntry.Amount}";
}
