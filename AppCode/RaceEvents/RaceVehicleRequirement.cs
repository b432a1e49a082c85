using Lattix.Util.VKS;
using PDLX.Menu.Garage.Model;

namespace PDLX.RaceEvents;

/// <summary>What a car must have to take part.</summary>
public sealed record RaceVehicleRequirement
{
    public RaceVehicleRequirementType Type { get; set; }

    /// <summary>A tag, a part of the car's ID or a formula.</summary>
    public string Value { get; set; } = "";

    /// <summary>A level.</summary>
    public int IntValue { get; set; }

    /// <param name="context">The car's stats.</param>
    public bool IsSatisfiedBy(VehicleInstanceSnapshot car, EvaluatorVariables context) =>
        Type switch
        {
            RaceVehicleRequirementType.Tag => car.Instance.Vehicle.Tags.Contains(Value),
            RaceVehicleRequirementType.VehicleId => car.Instance.Vehicle.ID.Contains(Value, StringComparison.OrdinalIgnoreCase),
            RaceVehicleRequirementType.MinVehicleLevel => car.Instance.PartInstance.Level >= IntValue,
            RaceVehicleRequirementType.Program => new SerializableExpression(Value).GetValue<bool>(context),
            _ => true,
        };
}

public enum RaceVehicleRequirementType
{
    Tag = 0,
    VehicleId = 1,
    MinVehicleLevel = 2,
    Program = 3,
}
