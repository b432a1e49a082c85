using Lattix.Util.Collections;
using PDLX.GameData;

namespace PDLX.Crates;

/// <summary>How one part slot of a crate is drawn.</summary>
public sealed class CrateSlotConfiguration
{
    public List<CrateRarityOption> RarityOptions { get; set; } = [];

    /// <summary>When the player has no eligible part, the slot is drawn by the configuration before this one.</summary>
    public bool CascadeToNextSlot { get; set; } = true;

    /// <summary>Null when there is none.</summary>
    public CrateRarityOption? SelectRarityOption() => RarityOptions.RandomElementWeighted(static option => option.Weight);
}

/// <summary>The rarities that a slot's part may have, and the amount of material for it.</summary>
public sealed class CrateRarityOption
{
    public PartRarity[] Rarities { get; set; } = [];

    public float Weight { get; set; } = 1f;

    // The amount of material, both limits included

    public int MinParts { get; set; } = 1;

    public int MaxParts { get; set; } = 1;
}

/// <summary>Scales the chance and the amount of restoration parts in a crate.</summary>
public sealed class CrateProjectPartConfiguration
{
    public float AmountMultiplier { get; set; } = 1f;

    public float ChanceMultiplier { get; set; } = 1f;
}
