using Engine.Assets;
using Lattix.Util.VKS;

namespace PDLX.GameData;

/// <summary>What holds for the parts and cars of all players.</summary>
public sealed class VehiclePartsConfiguration : DataAsset
{
    /// <summary>What a new car is fitted with: the first part of each type. The first car is everybody's first.</summary>
    public List<VehiclePart> DefaultParts { get; set; } = [];

    public List<VehiclePartType> PartTypes { get; set; } = [];

    /// <summary>What durability a race leaves a car with.</summary>
    public SerializableExpression DegradeDurabilityFunction { get; set; } =
        "hasLicense ? @max(0, durability - 10 * (Basilisk ?? 1) * (SafetyTech ?? 1) * (RumblerRedline ?? 1) * (.8 + @rand() * .45)"
        + " * (@exp(@ln(1.8) * @tanh((power - endurance) / 500))) * (1 + (LateLaunch + LateShiftCount) * 0.5)"
        + " * (1 + CurrentHeat * .05)) : @max(maxDurability - 9, durability - 3)";

    public SerializableExpression QuickRepairDurationMinutes { get; set; } = "15 * (1 + WrenchRecoveryBonusMultiplier)";

    public SerializableExpression PassiveRepairRatePerMinute { get; set; } = "BaseRepairRate * (1 + RepairRateMultiplier)";

    /// <summary>Where the bar of a car's stat is full.</summary>
    public float DefaultVehicleDisplayStatMaximum { get; set; } = 2400f;
}
