using PDLX.GameData;

namespace PDLX.Menu.Garage.Model;

/// <summary>A part that the player owns.</summary>
public sealed class VehiclePartInstanceData
{
    [Serialized] private VehiclePart? _part;
    [Serialized] private int _level;

    public VehiclePartInstanceData()
    {
    }

    public VehiclePartInstanceData(VehiclePart part, int level, bool alreadySeen)
    {
        (_part, _level, HasSeen) = (part, level, alreadySeen);
        InstanceID = Guid.NewGuid().ToString();
    }

    public VehiclePart Part => _part ?? throw new NullReferenceException("Part is null. This part instance should have been invalidated.");

    public int Level
    {
        get => _level;
        set => _level = value;
    }

    /// <summary>False while the part still counts as new.</summary>
    public bool HasSeen { get; set; }

    /// <summary>Tells two of the same part apart.</summary>
    public string InstanceID { get; set; } = "";
}
