using Engine.UI;

namespace PDLX.Shared;

/// <summary>What a car needs in a race only: effects, the aiming line and the points that cameras look for.</summary>
public sealed class CommonVehicleComponents : Component
{
    public ParticleSystem? BoostEffect { get; set; }

    public VehicleVFXComponents? VFXComponents { get; set; }

    public VehicleTireAnimator? VehicleTireAnimator { get; set; }

    /// <summary>Holds the line that shows where the launch is aimed.</summary>
    public RectTransform? AimingArrowContainer { get; set; }

    public ReplayCameraPoints ReplayPoints { get; set; } = new();

    public Transform? CameraTarget { get; set; }

    public Transform? FollowCameraTarget { get; set; }

    public Transform? LookBehindCameraTarget { get; set; }

    /// <summary>How far the following camera stays behind this car.</summary>
    public float FollowDistance { get; set; }

    /// <summary>How high the camera stands behind this car before the start.</summary>
    public float StartHeightOffset { get; set; }

    /// <summary>Places on the car that replay cameras ride on or look at.</summary>
    public sealed record ReplayCameraPoints
    {
        public Transform? FrontLeftWheel { get; init; }

        public Transform? FrontRightWheel { get; init; }

        public Transform? BackLeftWheel { get; init; }

        public Transform? BackRightWheel { get; init; }

        public Transform? FirstPerson { get; init; }

        public Transform? Hood { get; init; }

        public Transform? Roof { get; init; }

        public Transform? Trunk { get; init; }
    }
}
