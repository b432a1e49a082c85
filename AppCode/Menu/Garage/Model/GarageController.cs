namespace PDLX.Menu.Garage.Model;

/// <summary>What can be done to the selected car, and what came of it.</summary>
public sealed class GarageController : IGarageStats
{
    public event Action? StatsUpdated;

    public EvaluatorVariables? StatsContext { get; private set; }
}
