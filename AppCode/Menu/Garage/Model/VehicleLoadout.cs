using System.Collections;
using Lattix.Saving.Serialization;
using PDLX.GameData;

namespace PDLX.Menu.Garage.Model;

/// <summary>The parts fitted to one car, by part type. Enumeration starts with the body.</summary>
public sealed class VehicleLoadout : ReflectionSerializable, IEnumerable<VehiclePart>
{
    private VehicleBody? _vehicleBody;
    private Dictionary<VehiclePartType, VehiclePart?> _selectedParts = [];

    public VehicleLoadout() { }

    public VehicleLoadout(VehicleBody body) => _vehicleBody = body;

    public VehicleBody VehicleBody =>
        _vehicleBody ?? throw new NullReferenceException("VehicleBody is null. This loadout should have been invalidated.");

    /// <summary>Setting null removes the part. The body itself cannot be changed.</summary>
    public VehiclePart? this[VehiclePartType type]
    {
        get => type == VehicleBody.PartType ? VehicleBody : _selectedParts.GetValueOrDefault(type);
        set
        {
            if (type == VehicleBody.PartType)
                throw new ArgumentException("Cannot change the vehicle body of a loadout");

            if (value.IsAlive())
                _selectedParts[type] = value;
            else
                _selectedParts.Remove(type);
        }
    }

    /// <summary>Drops the parts that the catalogue no longer has.</summary>
    public override bool Validate()
    {
        base.Validate();
        foreach (var (type, part) in _selectedParts.ToArray())
        {
            if (part.IsAlive())
                continue;

            Log.W($"Removing missing part for {type.AssetName}");
            _selectedParts.Remove(type);
        }

        return true;
    }

    /// <summary>False when the catalogue no longer has the car.</summary>
    public override bool IsValidInCollection() => _vehicleBody.IsAlive();

    public IEnumerator<VehiclePart> GetEnumerator() => _selectedParts.Values.OfType<VehiclePart>().Prepend(VehicleBody).GetEnumerator();

    IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();
}
