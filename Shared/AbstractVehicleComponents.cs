using Engine.Bodies;

namespace PDLX.Shared;

/// <summary>Gives access to the parts of a car. It is on the root of each.</summary>
public sealed class AbstractVehicleComponents : Component
{
    public Body? VehicleRb { get; set; }

    /// <summary>The visible body, which sways on the wheels.</summary>
    public Transform? VehicleBody { get; set; }

    /// <summary>
    /// The parent of all visible parts, pivoting about the rear axle. Wheelies are applied here, so that steering does not undo them.
    /// </summary>
    public Transform? PitchLayer { get; set; }

    public Transform? FrontLeftTire { get; set; }

    public Transform? FrontRightTire { get; set; }

    public Transform? BackLeftTire { get; set; }

    public Transform? BackRightTire { get; set; }

    public CommonVehicleComponents? CommonVehicleComponents { get; set; }

    public ParticleSystem? BoostEffect => CommonVehicleComponents?.BoostEffect;

    public VehicleTireAnimator? VehicleTireAnimator => CommonVehicleComponents?.VehicleTireAnimator;

    public Engine.UI.RectTransform? AimingLineContainer => CommonVehicleComponents?.AimingArrowContainer;
}
