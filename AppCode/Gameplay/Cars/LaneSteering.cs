using Engine.Bodies;
using PDLX.Shared;

namespace PDLX.Gameplay.Cars;

/// <summary>Turns a car about its front axle: where it swings to before the launch, and towards the middle of its lane after it.</summary>
internal sealed class LaneSteering(VehicleConfigurationData config, Body body, AbstractVehicleComponents car)
{
    private const float AimDistanceMeters = 10f;

    /// <summary>The factor by which the tyres exaggerate the steering angle.</summary>
    private const float ShownSteering = 5f;

    private readonly Vector3 laneStart = body.Position;
    private readonly Quaternion laneRotation = body.Rotation;

    /// <summary>Degrees that the car still has to turn.</summary>
    private float angle;

    /// <summary>For the tyres, -1 to 1.</summary>
    public float TireSteering =>
        car.VehicleTireAnimator is { MaxTireSteeringAngle: > 0f and var full } ? Math.Clamp(angle / full * ShownSteering, -1f, 1f) : 0f;

    private Vector3 FrontAxle =>
        car is { FrontLeftTire: { } left, FrontRightTire: { } right } ? Vector3.Lerp(left.Position, right.Position, 0.5f) : body.Position;

    /// <summary>The farther the car is off its lane, the faster it turns.</summary>
    public void HoldLane(float deltaTime)
    {
        var axle = FrontAxle;
        var offLane = axle.X - laneStart.X;
        Turn(axle, new Vector3(-offLane, 0f, AimDistanceMeters), (1f + (offLane * offLane)) * config.MaxAngleDeltaDuringRace * deltaTime);
    }

    /// <param name="fishtailAngle">How far the car swings off its lane; 1 is the most.</param>
    public void Swing(float fishtailAngle, float deltaTime)
    {
        var heading = VehicleConfigurationCalculations.BendSwing(fishtailAngle, config.FishtailAnglePower) * config.FishtailAngleMultiplier;
        heading = Math.Clamp(heading, -config.MaxFishtailRange, config.MaxFishtailRange);
        var direction = Vector3.Transform(Vector3.UnitZ, laneRotation * Rotations.AboutAxis(Vector3.UnitY, heading));
        Turn(FrontAxle, direction, config.MaxAngleDeltaDuringLaunch * deltaTime);
    }

    /// <summary>Back to where the car stood on the line.</summary>
    public void Reset() => (body.Position, body.Rotation) = (laneStart, laneRotation);

    private void Turn(Vector3 axle, Vector3 direction, float maxDegrees)
    {
        angle = Smoothing.DeltaAngle(Heading(Vector3.Transform(Vector3.UnitZ, body.Rotation)), Heading(direction));
        var step = Math.Clamp(angle, -maxDegrees, maxDegrees);
        if (step == 0f)
            return;

        var turn = Rotations.AboutAxis(Vector3.UnitY, step);
        body.Position = axle + Vector3.Transform(body.Position - axle, turn);
        body.Rotation = turn * body.Rotation;
    }

    private static float Heading(Vector3 direction) => MathF.Atan2(direction.X, direction.Z) * (180f / MathF.PI);
}
