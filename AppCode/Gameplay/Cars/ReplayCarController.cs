using Engine.Rendering.Particles;
using PDLX.Gameplay.Opponents;
using PDLX.Gameplay.Race;
using PDLX.Gameplay.Tuning;
using PDLX.Shared;

namespace PDLX.Gameplay.Cars;

/// <summary>Another player's car, moved as it was recorded.</summary>
public sealed class ReplayCarController : AbstractCarController
{
    /// <summary>At each recorded shift.</summary>
    public event Action? ShiftFlameTriggered;

    public override float ReactionTime => throw new NotImplementedException();

    public override float TopSpeed => throw new NotImplementedException();

    public float RecordedReactionTimeFromReplay { get; private set; }

    public RacingGameManager GameManager { get; private set; } = null!;

    public ReplayInputController? InputController { get; private set; }

    public bool EnableBoostEffect { get; private set; } = true;

    public ParticleSystem? BoostEffect => AbstractVehicleComponents.BoostEffect;

    public void Initialize(
        AbstractVehicleComponents components,
        VehicleSelectionData vehicleSelection,
        RacingGameManager gameManager,
        GameplayConfigurationConstants constants) => throw new NotImplementedException();
}
