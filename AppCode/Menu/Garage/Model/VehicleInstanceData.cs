using PDLX.GameData;

namespace PDLX.Menu.Garage.Model;

/// <summary>A car that the player owns.</summary>
public sealed class VehicleInstanceData
{
    [Serialized] private VehicleBody? _vehicle;

    public VehicleInstanceData()
    {
    }

    public VehicleInstanceData(VehiclePartInstanceData bodyInstance)
    {
        _vehicle = bodyInstance.Part as VehicleBody ?? throw new ArgumentException("Attempted to create vehicle instance from non-vehicle part");
        PartInstance = bodyInstance;
    }

    public VehicleBody Vehicle => _vehicle ?? throw new NullReferenceException("Vehicle is null. This vehicle instance was not initialized.");

    [NotSerialized]
    public VehiclePartInstanceData PartInstance { get; set; } = null!;

    public string InstanceID => PartInstance.InstanceID;

    /// <summary>Without one the car is whole.</summary>
    public DateTime DurabilitySnapshotTime { get; set; }

    public float DurabilityAtSnapshot { get; set; }
}
