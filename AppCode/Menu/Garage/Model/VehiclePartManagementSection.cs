namespace PDLX.Menu.Garage.Model;

/// <summary>The two sections of the garage's part list.</summary>
public enum VehiclePartManagementSection
{
    Vehicles = 0,
    Parts = 1,
}
