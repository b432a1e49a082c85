namespace PDLX.Content.Templates.Crates;

/// <summary>What tells one kind of crate from another.</summary>
/// <param name="Planks">How many boards a wall has; 1 for a smooth one.</param>
/// <param name="Gem">Set into the lock and the straps; null for none.</param>
internal sealed record CrateLook(string Name, uint Wall, uint Strap, int Planks, uint? Gem = null)
{
    public static readonly CrateLook[] All =
    [
        new("Tin", 0x2F8F83, 0xE9D9A8, Planks: 1),
        new("Bronze", 0xB06A3C, 0x8A5230, Planks: 4),
        new("Silver", 0x626B7C, 0xB4C2D2, Planks: 3),
        new("Gold", 0xC9851F, 0xFFD873, Planks: 3),
        new("Ruby", 0x9E1834, 0xFFC94A, Planks: 2, Gem: 0xFF3B5C),
        new("Emerald", 0x128550, 0xDDF5E8, Planks: 2, Gem: 0x3BF296),
        new("Sapphire", 0x1E48A8, 0xDDEBFA, Planks: 2, Gem: 0x4FA8FF),
        new("Diamond", 0x7DB8CC, 0xF1FCFF, Planks: 1, Gem: 0xE6FBFF),
        new("BlackDiamond", 0x34303F, 0xF1FCFF, Planks: 1, Gem: 0xE6FBFF),
    ];
}
