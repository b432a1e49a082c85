namespace Lattix.Saving;

/// <summary>What players earn and spend. The numbers are stored.</summary>
public enum CurrencyType
{
    Cash = 0,
    Gold = 1,
    Wrenches = 2,
    Tickets = 3,
    Dice = 4,
    Zaps = 5,
    ConstructionMaterials = 6,
}
