namespace PDLX.Menu.Garage.Model;

/// <summary>What can be done to the selected car, and what came of it.</summary>
public sealed class GarageController
{
    /// <summary>The stats of the selected car have been worked out anew.</summary>
    public event Action? StatsUpdated;

    /// <summary>The selected car's stats and abilities.</summary>
    public EvaluatorVariables? StatsContext { get; private set; }
}
