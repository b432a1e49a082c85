using Lattix.Saving.Serialization;
using PDLX.GameData;

namespace PDLX.Menu.Garage.Model;

/// <summary>A car that the player owns.</summary>
public sealed class VehicleInstanceData : ReflectionSerializable
{
    private VehicleBody? _vehicle;

    [DoNotSerialize]
    private VehiclePartInstanceData _partInstance = null!;

    public VehicleInstanceData() { }

    /// <summary>A car around a body that the player owns, in perfect repair.</summary>
    public VehicleInstanceData(VehiclePartInstanceData bodyInstance)
    {
        _vehicle =
            bodyInstance.Part as VehicleBody ?? throw new ArgumentException("Attempted to create vehicle instance from non-vehicle part");
        _partInstance = bodyInstance;
        DurabilityAtSnapshot = MaxDurability;
    }

    public VehicleBody Vehicle =>
        _vehicle ?? throw new NullReferenceException("Vehicle is null. This vehicle instance was not initialized.");

    /// <summary>The body among the player's parts. It is not saved, and must be set again after loading.</summary>
    public VehiclePartInstanceData PartInstance
    {
        get => _partInstance;
        set =>
            _partInstance =
                value.Part == Vehicle
                    ? value
                    : throw new ArgumentException(
                        "Attempted to set part instance for vehicle instance to a part instance for a different vehicle"
                    );
    }

    public string InstanceID => PartInstance.InstanceID;

    public int MaxDurability => VehiclePartStatsCalculator.GetMaxDurability(PartInstance);

    /// <summary>When <see cref="DurabilityAtSnapshot"/> was taken. The zero date means full durability.</summary>
    public DateTime DurabilitySnapshotTime { get; set; }

    public float DurabilityAtSnapshot { get; set; }

    public VehicleHistoryData History { get; private set; } = new();

    /// <summary>False when the catalogue no longer has the car.</summary>
    public override bool IsValidInCollection() => _vehicle.IsAlive();

    public void ClearHistory() => History = new VehicleHistoryData();
}
