using Lattix.Util.Collections;
using PDLX.GameData;

namespace PDLX.Crates;

/// <summary>How one part is drawn whose material lies in a crate.</summary>
public sealed class CrateSlotConfiguration
{
    public List<CrateRarityOption> RarityOptions { get; set; } = [];

    /// <summary>When the player has no such part, the draw before this one is made once more.</summary>
    public bool CascadeToNextSlot { get; set; } = true;

    /// <summary>Null when there is none.</summary>
    public CrateRarityOption? SelectRarityOption() => RarityOptions.RandomElementWeighted(static option => option.Weight);
}

/// <summary>Rarities that a part may have, and how much material there is for it.</summary>
public sealed class CrateRarityOption
{
    public PartRarity[] Rarities { get; set; } = [];

    public float Weight { get; set; } = 1f;

    // Pieces of material; both limits count.

    public int MinParts { get; set; } = 1;

    public int MaxParts { get; set; } = 1;
}

/// <summary>What a crate makes of the chance and the number of parts for cars that are being restored.</summary>
public sealed class CrateProjectPartConfiguration
{
    public float AmountMultiplier { get; set; } = 1f;

    public float ChanceMultiplier { get; set; } = 1f;
}
