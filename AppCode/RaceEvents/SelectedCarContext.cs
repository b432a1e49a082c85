using Lattix.Util.VKS;
using PDLX.GameData;
using PDLX.Menu.Garage.Model;

namespace PDLX.RaceEvents;

internal static class SelectedCarContext
{
    /// <summary>A new formula context with the selected car's stats and the variables of its parts' abilities.</summary>
    public static EvaluatorVariables CreateForSelectedCar(this EvaluatorVariablesFactory factory, GarageController garage)
    {
        var parts = garage.GetSelectedParts().ToArray();
        var context = VehiclePartStatsCalculator.CalculateStats(parts, garage.GetSelectedVehicleSnapshot(), factory.Create());
        VehiclePartStatsCalculator.ApplyPartAbilities(parts, context);
        return context;
    }
}
