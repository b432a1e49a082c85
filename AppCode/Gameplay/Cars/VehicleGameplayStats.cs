/*
 * Carries four stats as one immutable value, read from the selected car or, after abilities have
 * run, back from their variables.
 */
using Lattix.Util.VKS;

namespace PDLX.Gameplay.Cars;

/// <summary>The stats of a car that affect a race.</summary>
public readonly record struct VehicleGameplayStats(float Power, float Torque, float Handling, float Endurance)
{
    public static VehicleGameplayStats FromSelection(VehicleSelectionData selection) =>
        new(selection.GameplayPowerStat, selection.GameplayTorqueStat, selection.GameplayHandlingStat, selection.GameplayEnduranceStat);

    /// <summary>
    /// The keys must match those that VehicleRaceStatsContext.ExecutePostProcess writes before it
    /// runs abilities.
    /// </summary>
    public static VehicleGameplayStats FromContext(EvaluatorVariables context) =>
        new((float)context["power"], (float)context["torque"], (float)context["handling"], (float)context["endurance"]);
}
