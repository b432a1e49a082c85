using Lattix.Util.Collections;
using Lattix.Util.Maths;
using PDLX.GameData;

namespace PDLX.Crates;

/// <summary>Keeps the selected part of each slot of a crate, and the alternates that a zap can choose.</summary>
public sealed class CrateSelectionContext(RandomNumberGenerator rng)
{
    private readonly List<Slot> slots = [];

    /// <summary>A new context that holds one slot of a crate that was opened before.</summary>
    public static CrateSelectionContext Restore(VehiclePart selectedPart, IEnumerable<VehiclePart> alternates, RandomNumberGenerator rng)
    {
        var context = new CrateSelectionContext(rng);
        context.RestoreSelection(selectedPart, alternates);
        return context;
    }

    /// <summary>The other options of the selected part's rarity; none without a selected part.</summary>
    public static List<VehiclePart> GetSameRarityAlternates(IEnumerable<VehiclePart> options, VehiclePart? selected) =>
        selected is null ? [] : [.. options.Where(part => part != selected && part.Rarity == selected.Rarity)];

    public bool Contains(VehiclePart part) => slots.Exists(slot => slot.Selected == part);

    /// <summary>Adds a slot and selects one of the options for it. The others of its rarity become the alternates.</summary>
    /// <returns>Null when there is nothing to choose from.</returns>
    public VehiclePart? SelectPart(IReadOnlyCollection<VehiclePart> options, bool avoidDuplicates)
    {
        var slot = new Slot(null, [.. options]);
        slots.Add(slot);
        slot.Alternates = GetSameRarityAlternates(options, SelectPartAtIndex(slots.Count - 1, avoidDuplicates));
        return slot.Selected;
    }

    /// <summary>Selects one of a slot's alternates, and removes it from them; null when there is none.</summary>
    public VehiclePart? SelectPartAtIndex(int index, bool avoidDuplicates)
    {
        var pool = avoidDuplicates ? GetCurrentlyValidAlternates(index) : GetAlternates(index);
        if (pool?.RandomElement(rng.Random) is not { } part)
            return null;

        slots[index].Selected = part;
        slots[index].Alternates.Remove(part);
        return part;
    }

    /// <summary>Adds a slot of a crate that was opened before.</summary>
    /// <returns>The index of the slot.</returns>
    public int RestoreSelection(VehiclePart selectedPart, IEnumerable<VehiclePart> alternates)
    {
        slots.Add(new Slot(selectedPart, [.. alternates]));
        return slots.Count - 1;
    }

    public bool CanZap(int index) => GetCurrentlyValidAlternates(index).Count > 0;

    /// <summary>Selects an alternate that no slot has selected; null when there is none.</summary>
    public VehiclePart? SelectAlternate(int index) => SelectPartAtIndex(index, avoidDuplicates: true);

    /// <summary>The slot's alternates that no slot has selected.</summary>
    public List<VehiclePart> GetCurrentlyValidAlternates(int index) =>
        slots.ElementAtOrDefault(index) is { } slot ? [.. slot.Alternates.Where(part => !Contains(part)).Distinct()] : [];

    /// <summary>All alternates of the slot; null when there is no such slot.</summary>
    public List<VehiclePart>? GetAlternates(int index) => slots.ElementAtOrDefault(index) is { } slot ? [.. slot.Alternates] : null;

    private sealed class Slot(VehiclePart? selected, List<VehiclePart> alternates)
    {
        public VehiclePart? Selected { get; set; } = selected;

        public List<VehiclePart> Alternates { get; set; } = alternates;
    }
}
