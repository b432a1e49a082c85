using Engine.Assets;
using PDLX.Gameplay.Cars;

namespace PDLX.GameData;

/// <summary>A car. It is the part for the body slot, so owning the body means owning the car.</summary>
public sealed class VehicleBody : VehiclePart
{
    public string Story { get; set; } = "";

    /// <summary>The 3D model for the garage and races.</summary>
    public AssetReference<SceneObject>? VehiclePrefab { get; set; }

    /// <summary>The car's part slots, the body's own included.</summary>
    public VehiclePartType[] PartTypes { get; set; } = [];

    public int BaseMaxDurability { get; set; }

    public float PerLevelMaxDurabilityEarly { get; set; }

    public float PerLevelMaxDurabilityLate { get; set; }

    /// <summary>How fast the car's angle fluctuates while the player prepares the launch.</summary>
    public float LaunchAngleVarianceFrequency { get; set; } = 0.2f;

    /// <summary>Scales the wheelie; 0 for a car that keeps its front wheels on the ground.</summary>
    public float WheelieMultiplier { get; set; }

    /// <summary>Free tags. <see cref="VehicleClass"/> reads the car's class from them.</summary>
    public string[] Tags { get; set; } = [];

    /// <summary>The part that the car is restored from; null for a car that is not restored.</summary>
    public ProjectPart? ProjectPart { get; set; }

    public VehicleConfigurationData? VehicleConfiguration { get; set; }

    /// <summary>The ID without its prefix, which replays and the multiplayer service use.</summary>
    [NotSerialized]
    public string ShortId => ID.Replace("Vehicle_", "", StringComparison.Ordinal);
}
