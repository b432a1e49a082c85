using Engine.Assets;
using Lattix.Util.VKS;

namespace PDLX.GameData;

/// <summary>The part types, the default parts, and the formulas for wear and repair.</summary>
public sealed class VehiclePartsConfiguration : DataAsset
{
    /// <summary>Fitted to a new car: the first part of each type. The first car body is the starter car.</summary>
    public List<VehiclePart> DefaultParts { get; set; } = [];

    public List<VehiclePartType> PartTypes { get; set; } = [];

    /// <summary>The car's durability after a race.</summary>
    public SerializableExpression DegradeDurabilityFunction { get; set; } =
        "hasLicense ? @max(0, durability - 10 * (Basilisk ?? 1) * (SafetyTech ?? 1) * (RumblerRedline ?? 1) * (.8 + @rand() * .45)"
        + " * (@exp(@ln(1.8) * @tanh((power - endurance) / 500))) * (1 + (LateLaunch + LateShiftCount) * 0.5)"
        + " * (1 + CurrentHeat * .05)) : @max(maxDurability - 9, durability - 3)";

    public SerializableExpression QuickRepairDurationMinutes { get; set; } = "15 * (1 + WrenchRecoveryBonusMultiplier)";

    public SerializableExpression PassiveRepairRatePerMinute { get; set; } = "BaseRepairRate * (1 + RepairRateMultiplier)";

    /// <summary>The value at which a car's stat bar is full.</summary>
    public float DefaultVehicleDisplayStatMaximum { get; set; } = 2400f;
}
