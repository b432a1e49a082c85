namespace PDLX.GameData;

/// <summary>The names of the car classes. A car belongs to the last one among its tags.</summary>
public static class VehicleClass
{
    public const string FunnyCar = "Funny Car";
    public const string ProStock = "Pro Stock";
    public const string ProStreet = "Pro Street";
    public const string Gasser = "Gasser";
    public const string TopFuelDragster = "Top Fuel Dragster";
    public const string ProMod = "Pro Mod";
    public const string FuelAltered = "Fuel Altered";

    private const string Unknown = "Unknown";

    public static string[] All { get; } = [FunnyCar, ProStock, ProStreet, Gasser, TopFuelDragster, ProMod, FuelAltered];

    /// <summary>The class name without blanks; "Unknown" when no tag names a class.</summary>
    public static string GetClass(VehicleBody body) => Array.FindLast(body.Tags, All.Contains)?.Replace(" ", "") ?? Unknown;
}
