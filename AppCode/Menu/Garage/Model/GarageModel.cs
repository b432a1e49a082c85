using Lattix.Util.VKS;
using PDLX.GameData;
using PDLX.Gameplay.Cars;
using PDLX.SaveData;
using static PDLX.Menu.Garage.Model.VehiclePartStatsCalculator;

namespace PDLX.Menu.Garage.Model;

/// <summary>
/// The selected car and its stats, for the garage, the races and the rewards. Changes go through the <see cref="GarageController"/>, which
/// announces them.
/// </summary>
public sealed class GarageModel(GameDataManager gameData, EvaluatorVariablesFactory variables)
{
    public VehicleSelectionData VehicleSelection { get; } = new() { Loadout = gameData.GetCurrentLoadout() };

    /// <summary>The stats and ability variables of the selected car; null until first calculated.</summary>
    public EvaluatorVariables? StatsContext { get; private set; }

    /// <summary>The same as if <see cref="PreviewPart"/> were fitted.</summary>
    public EvaluatorVariables? PreviewStatsContext { get; private set; }

    /// <summary>The part that the player is dragging.</summary>
    public VehiclePartInstanceData? PreviewPart { get; set; }

    public IReadOnlyList<VehicleInstanceData> OwnedVehicles => gameData.GetAllOwnedVehicles();

    private VehicleBody Body => VehicleSelection.VehicleBody!;

    /// <summary>The parts of the selected car, its body first.</summary>
    public List<VehiclePartInstanceData> GetSelectedParts() => gameData.GetOwnedInstances(VehicleSelection.Loadout!);

    public List<VehiclePartInstanceData> GetSelectedPartsWithPreviewPart() =>
        PreviewPart is { } preview
            ? [.. GetSelectedParts().Where(fitted => fitted.Part.PartType != preview.Part.PartType), preview]
            : GetSelectedParts();

    /// <summary>The types of the selected car's empty slots.</summary>
    public List<VehiclePartType> CheckForMissingParts() =>
        [.. Body.PartTypes.Except(GetSelectedParts().Select(static fitted => fitted.Part.PartType!))];

    public VehicleInstanceData GetSelectedVehicle() =>
        GetOwnedVehicle(Body) ?? throw new InvalidOperationException($"The selected car '{Body.ID}' is not owned.");

    public VehicleInstanceData? GetOwnedVehicle(VehicleBody body) => gameData.GetOwnedVehicle(body);

    public List<VehiclePartInstanceData> GetOwnedVehicleBodyParts() => gameData.GetOwnedParts(Body.PartType!);

    public VehicleLoadout GetCurrentLoadout() => gameData.GetCurrentLoadout();

    public IReadOnlyList<VehicleLoadout> GetAllLoadouts() => gameData.GetAllLoadouts();

    public int CreateLoadoutForBody(VehicleBody body) => gameData.CreateLoadoutForBody(body);

    public void DeleteLoadout(int index) => gameData.DeleteLoadout(index);

    public void SwitchToLoadout(int index)
    {
        gameData.SwitchToLoadout(index);
        VehicleSelection.Loadout = gameData.GetCurrentLoadout();
    }

    public void UpdateStats(Func<VehicleInstanceData, VehicleInstanceSnapshot> getSnapshot)
    {
        var effects = variables.Create();
        var snapshot = getSnapshot(GetSelectedVehicle());
        PreviewStatsContext = Calculate(GetSelectedPartsWithPreviewPart());
        StatsContext = Calculate(GetSelectedParts());

        var stats = VehicleGameplayStats.FromContext(StatsContext);
        VehicleSelection.GameplayPowerStat = stats.Power;
        VehicleSelection.GameplayTorqueStat = stats.Torque;
        VehicleSelection.GameplayHandlingStat = stats.Handling;
        VehicleSelection.GameplayEnduranceStat = stats.Endurance;

        EvaluatorVariables Calculate(List<VehiclePartInstanceData> parts)
        {
            var context = CalculateStats(parts, snapshot, effects);
            ApplyPartAbilities(parts, context);
            return ApplyDurabilityScaling(context, snapshot);
        }
    }
}
