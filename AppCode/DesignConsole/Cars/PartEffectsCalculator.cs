using Lattix.Util.VKS;
using PDLX.GameData;
using PDLX.Menu.Garage.Model;

namespace PDLX.DesignConsole.Cars;

/// <param name="Ability">The part's ability text, or in red why it could not be worked out.</param>
/// <param name="Changes">By how much the part changes each formula variable of the car.</param>
public sealed record PartEffects(string Ability, IReadOnlyList<(string Variable, double Amount)> Changes);

/// <summary>Works out what a part would do to the selected car, in place of the one that is fitted.</summary>
public sealed class PartEffectsCalculator(EvaluatorVariablesFactory variables, GarageController garage, DurabilityController durability)
{
    private const double SmallestChange = 1e-8f;

    private static readonly string[] HiddenVariables = ["durability", "maxDurability", "level"];

    /// <param name="owned">Null for a part that the player lacks; it then counts at level 1.</param>
    public PartEffects Calculate(VehiclePart part, VehiclePartInstanceData? owned)
    {
        try
        {
            return Compare(owned ?? new VehiclePartInstanceData(part, level: 1, alreadySeen: false));
        }
        catch (Exception failure)
        {
            return new PartEffects($"\n<color=red>{failure.Message}</color>", []);
        }
    }

    private static EvaluatorVariables Evaluate(
        List<VehiclePartInstanceData> parts,
        VehicleInstanceSnapshot? car,
        EvaluatorVariables context
    )
    {
        var stats = new EvaluatorVariables(VehiclePartStatsCalculator.CalculateStats(parts, car, context));
        VehiclePartStatsCalculator.ApplyPartAbilities(parts, stats);
        return stats;
    }

    private PartEffects Compare(VehiclePartInstanceData instance)
    {
        var context = variables.Create();
        var others = garage.GetSelectedParts().FindAll(fitted => fitted.Part.PartType != instance.Part.PartType);
        var car = instance.Part is VehicleBody body
            ? durability.GetCurrentSnapshotForVehicle(garage.GetOwnedVehicleData(body) ?? new VehicleInstanceData(instance))
            : garage.GetSelectedVehicleSnapshot();

        var without = Evaluate(others, instance.Part is VehicleBody ? null : car, context);
        var with = Evaluate([.. others, instance], car, context);
        with["abilityAmount"] = VehiclePartStatsCalculator.GetAbilityAmount(instance);
        var ability = instance.Part.AbilityDescription is { IsEmpty: false } description ? description.GetValue<string>(with) : null;

        var changes = with.Select(static variable => variable.Key)
            .Except(HiddenVariables)
            .ToList()
            .Select(name => (Variable: name, Amount: with[name] - (without.HasVariable(name) ? without[name] : 0.0)))
            .Where(static change => Math.Abs(change.Amount) >= SmallestChange);
        return new PartEffects(ability ?? "", [.. changes]);
    }
}
