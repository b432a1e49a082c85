using Lattix.Util.VKS;
using PDLX.GameData;

namespace PDLX.Gameplay.Cars;

/// <summary>The stats of a car during a race. Abilities of parts and crew change them at the launch and at each shift.</summary>
public sealed class VehicleRaceStatsContext
{
    public VehicleRaceStatsContext(VehicleSelectionData selection) => ResetFromSelection(selection);

    /// <summary>As the car came to the line.</summary>
    public VehicleGameplayStats BaseStats { get; private set; }

    public VehicleGameplayStats CurrentStats { get; private set; }

    /// <summary>The car's own copy of what its abilities know and do; null when it has none.</summary>
    public EvaluatorVariables? AbilityContext { get; private set; }

    public void ResetFromSelection(VehicleSelectionData selection) =>
        BaseStats = CurrentStats = VehicleGameplayStats.FromSelection(selection);

    public void SetPostProcessContext(EvaluatorVariables? context) =>
        AbilityContext = context is null ? null : new EvaluatorVariables(context);

    public void ExecutePostProcess(string prefix, params object[] args) => ExecutePostProcess(prefix, () => args);

    /// <param name="createArgument">Called only when an ability will run.</param>
    public void ExecutePostProcess(string prefix, Func<object> createArgument) => ExecutePostProcess(prefix, () => [createArgument()]);

    /// <summary>Runs the programs whose names begin with the prefix, and takes over the stats that they leave.</summary>
    /// <param name="createArguments">Called only when an ability will run.</param>
    public void ExecutePostProcess(string prefix, Func<object[]> createArguments)
    {
        if (AbilityContext?.GetAllContextValues()?.Keys.Any(key => key.StartsWith(prefix, StringComparison.Ordinal)) != true)
            return;

        AbilityContext["power"] = CurrentStats.Power;
        AbilityContext["torque"] = CurrentStats.Torque;
        AbilityContext["handling"] = CurrentStats.Handling;
        AbilityContext["endurance"] = CurrentStats.Endurance;
        EvaluatorVariablesFactory.ExecutePostProcess(AbilityContext, prefix, createArguments());
        CurrentStats = VehicleGameplayStats.FromContext(AbilityContext);
    }
}
