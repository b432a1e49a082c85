/*
 * Poses a car's body each frame from a short pitch curve plus smooth noise in sway and roll. A
 * trigger only stores the hit's settings, pivot and direction; the per-frame update advances the
 * hit, adds idle and hit noise, and writes the transform. Every pose is computed afresh from the
 * rest pose captured at construction, so offsets never pile up.
 */
using Lattix.Util.Maths;

namespace PDLX.Gameplay.Cars;

/// <summary>
/// Shakes the body of a car on its wheels: all the time with the idling engine, and once when a launch or a shift hits it.
/// </summary>
internal sealed class BodyShake
{
    /// <summary>Keeps roll and sway from moving together.</summary>
    private const float RollNoiseOffset = 500f;

    private readonly Transform body;
    private readonly Vector3 restPosition;
    private readonly Quaternion restRotation;
    private readonly Vector3 frontAxle;
    private readonly Vector3 rearAxle;
    private readonly Noise idle = new();
    private readonly Noise hit = new();
    private ShakeConfig? config;
    private Vector3 pivot;
    private float direction;
    private float elapsed;
    /// <summary>
    /// True once the rest pose has been written, so a still body's transform is left alone.
    /// </summary>
    private bool isAtRest = true;

    public BodyShake(Transform body, Vector3 frontAxle, Vector3 rearAxle)
    {
        // The axle points come in world space and are stored in the parent's space, the same as
        // the body's local position.
        this.body = body;
        (restPosition, restRotation) = (body.LocalPosition, body.LocalRotation);
        (this.frontAxle, this.rearAxle) = (ToParent(frontAxle), ToParent(rearAxle));
        idle.Seed();
    }

    /// <summary>The launch lifts the nose about the front tyres, a shift drops it about the rear ones.</summary>
    public void Trigger(ShakeConfig shake, bool isLaunch)
    {
        // A new hit replaces one still running and starts again from zero pitch.
        config = shake;
        elapsed = 0f;
        (pivot, direction) = isLaunch ? (frontAxle, -1f) : (rearAxle, 1f);
        hit.Seed();
    }

    /// <summary>
    /// Leaves the body as posed; the next update puts it back.
    /// </summary>
    public void Stop() => config = null;

    /// <param name="idleStrength">0 while the engine does not idle.</param>
    public void Update(ShakeConfig idleShake, float idleStrength, float deltaTime)
    {
        // Must come before the check of config, which it clears when the hit ends.
        var (pitch, strength) = AdvanceHit(deltaTime);
        var (sway, roll) = idleStrength > 0f ? idle.Advance(idleShake, idleStrength, deltaTime) : default;
        if (config is not null)
        {
            var (hitSway, hitRoll) = hit.Advance(config, strength, deltaTime);
            (sway, roll) = (sway + hitSway, roll + hitRoll);
        }

        // The first still frame after movement is posed too, which returns the body to rest.
        var isStill = pitch == 0f && sway == 0f && roll == 0f;
        if (isStill && isAtRest)
            return;

        isAtRest = isStill;
        Pose(pitch, sway, roll);
    }

    private (float Pitch, float Strength) AdvanceHit(float deltaTime)
    {
        if (config is null)
            return default;

        elapsed += deltaTime;
        if (elapsed >= config.TotalDuration)
        {
            config = null;
            return default;
        }

        // The pitch rises fast and eases into its peak, then falls back the same way. Halfway
        // through the rise, left is 0.5 and pitch 0.75; halfway through settling, pitch is 0.25. A
        // zero rise skips the first branch, so nothing divides by it.
        var left =
            elapsed < config.RiseDuration
                ? 1f - (elapsed / config.RiseDuration)
                : 1f - ((elapsed - config.RiseDuration) / config.SettleDuration);
        var pitch = elapsed < config.RiseDuration ? 1f - (left * left) : left * left;
        var strength = 1f - (elapsed / config.TotalDuration);
        return (config.MaxAngle * pitch * direction, strength * strength);
    }

    private void Pose(float pitch, float sway, float roll)
    {
        var tilt = Rotations.AboutAxis(Vector3.UnitX, pitch);
        // Turning the offset from the pivot keeps that axle in place while the body pitches.
        body.LocalPosition = pivot + Vector3.Transform(restPosition - pivot, tilt) + new Vector3(sway, 0f, 0f);
        body.LocalRotation = tilt * Rotations.AboutAxis(Vector3.UnitZ, roll) * restRotation;
    }

    private Vector3 ToParent(Vector3 point) => body.Parent?.InverseTransformPoint(point) ?? point;

    private sealed class Noise
    {
        private float time;

        public void Seed() => time = SeededRandom.Shared.Between(0f, 1000f);

        public (float Sway, float Roll) Advance(ShakeConfig shake, float strength, float deltaTime)
        {
            time += shake.NoiseFrequency * deltaTime;
            return (
                shake.LateralAmplitude * MathUtilities.SimplexNoise1D(time) * strength,
                shake.RollAmplitude * MathUtilities.SimplexNoise1D(time + RollNoiseOffset) * strength
            );
        }
    }
}
