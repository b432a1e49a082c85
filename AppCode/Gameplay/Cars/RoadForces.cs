using Engine.Bodies;

namespace PDLX.Gameplay.Cars;

/// <summary>What air and road do to a driving car. All forces in newtons.</summary>
internal sealed class RoadForces(VehicleConfigurationData config, Body body)
{
    private const float Gravity = 9.81f;
    private const float LowestSpeed = 0.1f;

    private float secondsSinceChange;
    private float direction;

    /// <summary>Against the way that the car goes.</summary>
    public Vector3 GetResistance()
    {
        var speed = body.LinearVelocity.Length();
        if (speed <= LowestSpeed)
            return default;

        var air = 0.5f * VehicleConfigurationData.AirDensity * speed * speed * config.DragCoefficient * config.FrontalArea;
        var rolling = body.Mass * Gravity * config.RollingResistanceCoefficient;
        return -(air + rolling) / speed * body.LinearVelocity;
    }

    /// <summary>Throws the car to one side for a while, then perhaps to the other.</summary>
    public void ApplyInstability(float deltaTime)
    {
        secondsSinceChange += deltaTime;
        if (secondsSinceChange >= config.InstabilityChangeInterval)
        {
            secondsSinceChange = 0f;
            direction = SeededRandom.Shared.Next(2) == 0 ? -1f : 1f;
        }

        if (direction == 0f)
            return;

        var side = Vector3.Transform(Vector3.UnitX, body.Rotation);
        var point = body.WorldCenterOfMass + Vector3.Transform(config.SteeringForceApplicationOffset, body.Rotation);
        body.AddForceAtPoint(side * direction * config.ContinuousInstabilityForce, point);
    }
}
