using PDLX.Gameplay.Race;
using PDLX.Gameplay.Tuning;
using PDLX.Shared;

namespace PDLX.Gameplay.Cars;

/// <summary>A car that runs down the strip by a plan made beforehand, so that its time is known.</summary>
public sealed class TimedCarController : AbstractCarController
{
    public override float ReactionTime => throw new NotImplementedException();

    public override float TopSpeed => throw new NotImplementedException();

    public void Initialize(
        AbstractVehicleComponents components,
        VehicleSelectionData vehicleSelection,
        RacingGameManager gameManager,
        GameplayConfigurationConstants constants) => throw new NotImplementedException();

    /// <returns>0 when the plan does not say.</returns>
    public float GetProfileSecondsToReachDistance(float distanceMeters) => throw new NotImplementedException();
}
