namespace PDLX.Shared;

/// <summary>Rolls and steers the tyres, and holds the trails of rubber that they leave.</summary>
public sealed class VehicleTireAnimator : Component
{
    private float _accumulatedTireRotation;
    private float _accumulatedWheelspinRotation;

    public Transform? FrontLeftTire { get; set; }

    public Transform? FrontRightTire { get; set; }

    public Transform? BackLeftTire { get; set; }

    public Transform? BackRightTire { get; set; }

    public TrailRenderer[] FrontSkidmarks { get; set; } = [];

    public TrailRenderer[] BackSkidmarks { get; set; } = [];

    public float TireRotationDegreesPerMeter { get; set; } = 163f;

    /// <summary>How far the front tyres turn at full lock, in degrees.</summary>
    public float MaxTireSteeringAngle { get; set; } = 30f;

    /// <param name="distanceTraveled">Metres since the last call.</param>
    /// <param name="wheelspinAmount">Metres that only the back tyres turned.</param>
    /// <param name="steeringAmount">-1 to 1.</param>
    public void UpdateTireRotation(float distanceTraveled, float wheelspinAmount, float steeringAmount)
    {
        if (FrontLeftTire is null || FrontRightTire is null || BackLeftTire is null || BackRightTire is null)
            return;

        _accumulatedTireRotation += TireRotationDegreesPerMeter * distanceTraveled;
        _accumulatedWheelspinRotation += TireRotationDegreesPerMeter * wheelspinAmount;
        ApplyTireRotations(_accumulatedTireRotation, _accumulatedWheelspinRotation, MaxTireSteeringAngle * steeringAmount);
    }

    /// <summary>All angles in degrees.</summary>
    public void ApplyTireRotations(float drivingRotationDegrees, float wheelspinRotationDegrees, float steeringAngle)
    {
        if (
            FrontLeftTire is not { } frontLeft
            || FrontRightTire is not { } frontRight
            || BackLeftTire is not { } backLeft
            || BackRightTire is not { } backRight
        )
            return;

        backLeft.LocalRotation = backRight.LocalRotation = Pitch(drivingRotationDegrees + wheelspinRotationDegrees);

        // Tyres steer about the car's upright axis, however their parent is turned.
        var frame = Quaternion.Inverse(frontLeft.Parent?.Rotation ?? Quaternion.Identity) * Transform.Rotation;
        var steering = frame * Rotations.AboutAxis(Vector3.UnitY, steeringAngle) * Quaternion.Inverse(frame);
        frontLeft.LocalRotation = frontRight.LocalRotation = steering * Pitch(drivingRotationDegrees);

        static Quaternion Pitch(float degrees) => Rotations.AboutAxis(Vector3.UnitX, degrees);
    }

    /// <summary>Takes missing tyres from the car above. True when there were any to take.</summary>
    public bool ResolveTireReferences()
    {
        if (SceneObject.GetComponentInParent<AbstractVehicleComponents>() is not { } car)
            return false;

        var before = (FrontLeftTire, FrontRightTire, BackLeftTire, BackRightTire);
        FrontLeftTire ??= car.FrontLeftTire;
        FrontRightTire ??= car.FrontRightTire;
        BackLeftTire ??= car.BackLeftTire;
        BackRightTire ??= car.BackRightTire;
        return before != (FrontLeftTire, FrontRightTire, BackLeftTire, BackRightTire);
    }
}
