namespace PDLX.Menu.Garage.Model;

/// <summary>A car with the durability it has at a moment, in whole points.</summary>
public sealed record VehicleInstanceSnapshot(VehicleInstanceData Instance, int Durability);
