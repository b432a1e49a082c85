using PDLX.Gameplay.Race;
using PDLX.Gameplay.Timing;
using PDLX.Gameplay.Tuning;
using PDLX.Shared;

namespace PDLX.Gameplay.Cars;

/// <summary>
/// A car that is driven: by the player, or by a computer driver in the same way. Whoever drives it calls
/// <see cref="InitializeLaunchFishtail"/> when the pull-back begins, keeps <see cref="RevAmount"/> and
/// <see cref="PlayerFishtailOffset"/> up to date, launches, and shifts while <see cref="ShouldShift"/>.
/// </summary>
public sealed class PlayerCarController : AbstractCarController
{
    public event Action<LaunchData>? Launched;

    /// <summary>The window for the shift into this gear has opened.</summary>
    public event Action<int>? ShiftQTEStarted;

    public event Action<ShiftData>? Shifted;

    /// <summary>After each physics step in which the car may move.</summary>
    public event Action? DidFixedUpdate;

    /// <summary>With the greatest angle and the seconds to rise and to settle.</summary>
    public event Action<float, float, float>? TriggeredWheelie;

    public event Action<float>? ReactionTimeRecorded;

    public RacingGameManager GameManager { get; private set; } = null!;

    public override float ReactionTime => throw new NotImplementedException();

    public override float TopSpeed => throw new NotImplementedException();

    public override float NormalizedRevInput => RevAmount;

    /// <summary>How far the driver revs up before the launch, 0 to 1.</summary>
    public float RevAmount { get; set; }

    /// <summary>How far the car swings off its lane before the launch.</summary>
    public float FishtailAngle { get; private set; }

    /// <summary>How far the driver steers against it.</summary>
    public float PlayerFishtailOffset { get; set; }

    /// <summary>The shift window is open. It stays so until the driver shifts.</summary>
    public bool ShouldShift { get; private set; }

    public float SpeedMetersPerSecond => throw new NotImplementedException();

    public float ForwardDistanceFromStart => throw new NotImplementedException();

    public Vector3 CenterFrontAxle => throw new NotImplementedException();

    public Transform? FollowCameraTarget => AbstractVehicleComponents.CommonVehicleComponents?.FollowCameraTarget;

    public Transform? LookBehindCameraTarget => AbstractVehicleComponents.CommonVehicleComponents?.LookBehindCameraTarget;

    public Engine.UI.RectTransform? AimingLineContainer => AbstractVehicleComponents.AimingLineContainer;

    public void Initialize(
        AbstractVehicleComponents components,
        VehicleSelectionData vehicleSelection,
        RacingGameManager gameManager,
        GameplayConfigurationConstants constants) => throw new NotImplementedException();

    public void InitializeLaunchFishtail() => throw new NotImplementedException();

    /// <summary>A launch that was not graded, or missed, leaves the car where it is.</summary>
    public void PerformLaunch(LaunchData launchData) => throw new NotImplementedException();

    /// <summary>Shifts up, graded by the car's own window. Does nothing while the window is closed.</summary>
    public void PerformShift() => throw new NotImplementedException();

    public void PerformShift(QTEWindowRange window, QTEResult? qualityOverride = null) => throw new NotImplementedException();

    public void SetReactionTime(float reactionTime) => throw new NotImplementedException();
}
