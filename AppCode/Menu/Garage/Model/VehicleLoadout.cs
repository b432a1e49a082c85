using System.Collections;
using PDLX.GameData;

namespace PDLX.Menu.Garage.Model;

/// <summary>Which part is fitted to a car for each type of part. Enumerated, it gives the body first.</summary>
public sealed class VehicleLoadout : IEnumerable<VehiclePart>
{
    [Serialized] private VehicleBody? _vehicleBody;
    [Serialized] private Dictionary<VehiclePartType, VehiclePart> _selectedParts = [];

    public VehicleLoadout()
    {
    }

    public VehicleLoadout(VehicleBody body) => _vehicleBody = body;

    public VehicleBody VehicleBody =>
        _vehicleBody ?? throw new NullReferenceException("VehicleBody is null. This loadout should have been invalidated.");

    /// <summary>Null takes the part out. The body itself cannot be changed.</summary>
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

    public bool IsValidInCollection() => _vehicleBody.IsAlive();

    public IEnumerator<VehiclePart> GetEnumerator() => _selectedParts.Values.Prepend(VehicleBody).GetEnumerator();

    IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();
}
