using Lattix.GameData;
using Lattix.Saving;
using Lattix.Util.VKS;
using PDLX.Analytics;
using PDLX.GameData;

namespace PDLX.Menu.Garage.Model;

/// <summary>Spends a wrench for several minutes' worth of repair at once.</summary>
public sealed class QuickRepairController(
    CurrencyManager currencies,
    DurabilityController durability,
    AppConfiguration configuration,
    EvaluatorVariablesFactory variables,
    Lazy<GarageController> garage
)
{
    private const string PostProcessPrefix = "$postProcessQuickRepair";

    /// <summary>With the car and the points repaired.</summary>
    public event Action<VehicleInstanceData, int>? QuickRepairPerformed;

    public IReadOnlyList<ISpendable> QuickRepairCost => [GetWrench(source: null)];

    public bool CanAffordQuickRepair => GetWrench(source: null).CanAfford();

    public bool CanQuickRepair([NotNullWhen(true)] VehicleInstanceData? car) => car is not null && durability.IsWorn(car);

    /// <summary>What a wrench would repair, without the abilities of the car's parts.</summary>
    public int GetQuickRepairAmount(VehicleInstanceData car) => CalculateQuickRepairAmount(car, variables.Create());

    /// <param name="source">Where in the game the wrench is spent, for analytics.</param>
    public bool TryQuickRepair(VehicleInstanceData? car, string source)
    {
        if (!CanQuickRepair(car) || !GetWrench($"{source} Quick Repair").Spend())
            return false;

        var parts = garage.Value.GetSelectedParts();
        var context = VehiclePartStatsCalculator.CalculateStats(parts, garage.Value.GetSelectedVehicleSnapshot(), variables.Create());
        VehiclePartStatsCalculator.ApplyPartAbilities(parts, context);

        var amount = CalculateQuickRepairAmount(car, context);
        durability.ChangeDurability(car, amount);
        EvaluatorVariablesFactory.ExecutePostProcess(context, PostProcessPrefix, null);
        AnalyticsMainMenuEvents.WrenchSpent(car.Vehicle.ID);
        QuickRepairPerformed?.Invoke(car, amount);
        return true;
    }

    private ISpendable GetWrench(string? source) => currencies.GetSpendable(CurrencyType.Wrenches, 1, source);

    /// <summary>By the rarity's base rate: effects on the passive rate do not count.</summary>
    private int CalculateQuickRepairAmount(VehicleInstanceData car, EvaluatorVariables context)
    {
        var minutes = configuration.VehiclePartsConfig.QuickRepairDurationMinutes.GetValue<double>(context);
        var offered = MathF.Floor((float)(minutes * car.Vehicle.Rarity!.BaseRepairRate));
        var missing = MathF.Ceiling(car.MaxDurability - durability.GetCurrentPartialDurabilityForVehicle(car));
        return (int)Math.Min(offered, missing);
    }
}
