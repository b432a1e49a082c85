using Engine.Assets;
using PDLX.Gameplay.Cars;

namespace PDLX.GameData;

/// <summary>A car is the part that fills the place of the body: who owns the body owns the car.</summary>
public sealed class VehicleBody : VehiclePart
{
    public string Story { get; set; } = "";

    /// <summary>How the car looks in the garage and in races.</summary>
    public AssetReference<SceneObject>? VehiclePrefab { get; set; }

    /// <summary>The places that this car has for parts.</summary>
    public VehiclePartType[] PartTypes { get; set; } = [];

    public int BaseMaxDurability { get; set; }

    public float PerLevelMaxDurabilityEarly { get; set; }

    public float PerLevelMaxDurabilityLate { get; set; }

    /// <summary>How restlessly the car points while the player pulls back.</summary>
    public float LaunchAngleVarianceFrequency { get; set; } = 0.2f;

    /// <summary>0 for a car that keeps its front wheels on the ground.</summary>
    public float WheelieMultiplier { get; set; }

    /// <summary>The names of car classes among them give the car's class.</summary>
    public string[] Tags { get; set; } = [];

    /// <summary>What the car is restored from; null for one that is found whole.</summary>
    public ProjectPart? ProjectPart { get; set; }

    public VehicleConfigurationData? VehicleConfiguration { get; set; }

    /// <summary>The ID without its prefix, as replays and the multiplayer service name a car.</summary>
    [NotSerialized]
    public string ShortId => ID.Replace("Vehicle_", "", StringComparison.Ordinal);
}
