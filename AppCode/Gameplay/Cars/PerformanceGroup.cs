namespace PDLX.Gameplay.Cars;

/// <summary>Cars that can race each other fairly.</summary>
public enum PerformanceGroup
{
    Nitro = 0,
    Street = 1,
    Pro = 2,
}
