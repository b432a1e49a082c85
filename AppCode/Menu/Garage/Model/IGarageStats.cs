using Lattix.Util.VKS;

namespace PDLX.Menu.Garage.Model;

/// <summary>What the selected car can do, for cars that race with it.</summary>
public interface IGarageStats
{
    /// <summary>They have been worked out anew.</summary>
    event Action? StatsUpdated;

    /// <summary>The stats and abilities; null before they have been worked out.</summary>
    EvaluatorVariables? StatsContext { get; }
}
