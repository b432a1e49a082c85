/*
 * Lists the conditions a race event sets, each marked in green or red as met or not. Car and
 * context are those handed to the constructor, while the player's level is read again at each
 * rebuild. Build judges the unlock level, the offer conditions and then each vehicle requirement,
 * and goes on after a failure so that every reason is seen.
 */
using Lattix.Util.VKS;
using PDLX.Menu.Garage.Model;
using PDLX.RaceEvents;

namespace PDLX.DesignConsole.Racing;

/// <summary>Explains, rule by rule, why a race event is not open to a car.</summary>
/// <param name="context">The car's stats.</param>
public sealed class DesignConsoleRaceEventInvalidDetailsScreen(RaceEvent raceEvent, VehicleInstanceSnapshot car, EvaluatorVariables context)
    : SaveGameCheatScreen($"Invalid: {raceEvent.Name}")
{
    private static readonly Color Green = new(0f, 1f, 0f);
    private static readonly Color Red = new(1f, 0f, 0f);

    public override void OnAppear() => Rebuild();

    protected override void Build()
    {
        var (body, level) = (car.Instance.Vehicle, Data.Player.Level);
        AddText($"Event: {raceEvent.Name}:{raceEvent.ID}");
        AddText($"Vehicle: {body.Name}:{body.ID} (Level {car.Instance.PartInstance.Level})");
        AddSpace();
        // Reaching the level is enough: an event that unlocks at 5 is valid for a player at level
        // 5.
        AddVerdict(level >= raceEvent.UnlockLevel, $"Unlock Level: {raceEvent.UnlockLevel} (Player Level: {level})");
        var (isOffered, conditions) = EvaluateOfferConditions();
        AddVerdict(isOffered, $"Offer Conditions: {conditions}");

        AddSection("Vehicle Requirements:");
        if (raceEvent.VehicleRequirements.Count == 0)
            AddText("\t(none)");
        // The verdict comes from the requirement itself; Describe only words it and has no part in
        // the decision.
        foreach (var requirement in raceEvent.VehicleRequirements)
            AddVerdict(requirement.IsSatisfiedBy(car, context), Describe(requirement), indent: "\t");
    }

    /// <summary>
    /// A type without wording of its own shows just its enum name, without its value.
    /// </summary>
    private static string Describe(RaceVehicleRequirement requirement) =>
        requirement.Type switch
        {
            RaceVehicleRequirementType.Tag => $"Tag contains \"{requirement.Value}\"",
            RaceVehicleRequirementType.VehicleId => $"Vehicle ID contains \"{requirement.Value}\"",
            RaceVehicleRequirementType.MinVehicleLevel => $"Min Vehicle Level: {requirement.IntValue}",
            RaceVehicleRequirementType.Program => $"Program: {requirement.Value}",
            var other => $"{other}",
        };

    private (bool IsValid, string Description) EvaluateOfferConditions()
    {
        // Missing or empty conditions count as met, so they never close an event.
        if (raceEvent.OfferConditions is not { IsEmpty: false } conditions)
            return (true, "(none)");

        try
        {
            var factor = conditions.GetValue<float>(context);
            // The expression yields a number rather than a yes or no, and anything above zero
            // passes: 0.5 is valid, 0 is not.
            return (factor > 0f, $"\"{conditions.Expr}\" = {factor}");
        }
        catch (Exception failure)
        {
            // A failing expression becomes an invalid line with its message, so the remaining
            // rules can still be listed.
            return (false, $"\"{conditions.Expr}\" (error: {failure.Message})");
        }
    }

    private void AddVerdict(bool isValid, string rule, string indent = "") =>
        AddText($"{indent}{(isValid ? "VALID" : "INVALID")}  -  {rule}").ContentColor = isValid ? Green : Red;
}
