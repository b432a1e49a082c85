using Lattix.Util.VKS;
using PDLX.GameData;
using PDLX.Menu.Garage.Model;

namespace PDLX.Menu.Garage;

/// <summary>The descriptions of crew members and sponsorships, which may quote values of the selected car.</summary>
internal static class AbilityDescription
{
    /// <param name="plain">Used when the expression is empty.</param>
    public static string ForSelectedCar(
        string plain,
        SerializableExpression expression,
        EvaluatorVariablesFactory variables,
        GarageController garage
    ) =>
        expression.IsEmpty
            ? plain
            : expression.GetValue<string>(
                VehiclePartStatsCalculator.ApplyPreprocessingPartAbilities(garage.GetSelectedParts(), variables.Create())
            ) ?? plain;
}
