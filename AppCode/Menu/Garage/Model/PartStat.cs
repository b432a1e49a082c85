namespace PDLX.Menu.Garage.Model;

/// <summary>One of the four stats that parts add to a car.</summary>
/// <param name="Variable">Its name in formulas.</param>
/// <param name="GetOwnValue">A part's value at its level, without abilities and effects.</param>
public sealed record PartStat(string Variable, Func<VehiclePartInstanceData, int> GetOwnValue)
{
    public static PartStat Power { get; } = new(VehiclePartStatsCalculator.Power, VehiclePartStatsCalculator.GetPower);

    public static PartStat Torque { get; } = new(VehiclePartStatsCalculator.Torque, VehiclePartStatsCalculator.GetTorque);

    public static PartStat Endurance { get; } = new(VehiclePartStatsCalculator.Endurance, VehiclePartStatsCalculator.GetEndurance);

    public static PartStat Handling { get; } = new(VehiclePartStatsCalculator.Handling, VehiclePartStatsCalculator.GetHandling);

    public static IReadOnlyList<PartStat> All { get; } = [Power, Torque, Endurance, Handling];
}
