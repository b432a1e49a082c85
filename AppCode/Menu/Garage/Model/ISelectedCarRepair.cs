namespace PDLX.Menu.Garage.Model;

/// <summary>How worn the selected car is, and the wrench that mends it.</summary>
public interface ISelectedCarRepair
{
    event Action? QuickRepairPerformed;

    /// <summary>In points, with whatever has mended by itself until now.</summary>
    float Durability { get; }

    int MaxDurability { get; }

    bool CanQuickRepair { get; }

    /// <summary>Spends a wrench on the car. Without one the player learns what is missing.</summary>
    /// <param name="source">Where the player was, for the books.</param>
    void QuickRepair(string source);
}
