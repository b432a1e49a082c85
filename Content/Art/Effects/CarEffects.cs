using Engine.Rendering.Materials;
using Engine.Rendering.Particles;
using PDLX.Content.Art.Shaders;

namespace PDLX.Content.Art.Effects;

/// <summary>
/// Smoke, fire and dust around a car. Each of them is a child of its own that can be switched, and blows along its object's
/// forward direction.
/// </summary>
public static class CarEffects
{
    private static readonly Material Smoke = new(ShaderFiles.Surface("Smoke"), "tyre smoke");
    private static readonly Material Exhaust = new Material(ShaderFiles.Surface("Smoke"), "exhaust").Set(
        "_BaseColor",
        new Color(0.55f, 0.56f, 0.6f)
    );
    private static readonly Material Water = new Material(ShaderFiles.Surface("Smoke"), "spray").Set(
        "_BaseColor",
        new Color(0.72f, 0.78f, 0.86f)
    );
    private static readonly Material Flame = new(ShaderFiles.Surface("Flame"), "flame");
    private static readonly Material Spark = new Material(ShaderFiles.Surface("Spark"), "spark").Set("_Glow", 6f);
    private static readonly Material Rubber = new(ShaderFiles.Surface("Rubber"), "rubber");

    private static readonly AnimationCurve Billowing = AnimationCurve.Smooth((0f, 0.3f), (0.15f, 0.62f), (0.5f, 1.15f), (1f, 1.9f));
    private static readonly AnimationCurve Fading = AnimationCurve.Smooth((0f, 0f), (0.06f, 1f), (0.35f, 0.65f), (1f, 0f));

    /// <summary>Behind a spinning slick; put it where the tyre meets the ground.</summary>
    public static ParticleSystem AddTyreSmoke(SceneObject car, Vector3 place)
    {
        var smoke = Add(car, "tyre smoke", place, Smoke);
        (smoke.EmissionRate, smoke.MaxParticles) = (34f, 110);
        (smoke.StartSpeed, smoke.StartLifetime, smoke.StartSize) = (
            new FloatRange(2.8f, 4.6f),
            new FloatRange(2.4f, 3.2f),
            new FloatRange(0.95f, 1.3f)
        );
        (smoke.Shape, smoke.ShapeAngle, smoke.ShapeScale) = (EmitterShape.Cone, 17f, new Vector3(0.2f, 0.05f, 0f));
        (smoke.Drag, smoke.Force, smoke.Turbulence) = (1.1f, new Vector3(0f, 0.85f, 0f), 0.3f);
        smoke.StartColor = Color.White.WithAlpha(0.58f);
        smoke.GroundHeight = 0.12f;
        smoke.Transform.LocalEulerAngles = new Vector3(-8f, 180f, 0f);
        return Billow(smoke);
    }

    /// <summary>The water that a tyre throws up behind itself, more the faster it rolls.</summary>
    public static ParticleSystem AddSpray(SceneObject car, Vector3 place)
    {
        var spray = Add(car, "spray", place, Water);
        (spray.EmissionRate, spray.EmissionRateOverDistance, spray.MaxParticles) = (0f, 1.6f, 90);
        (spray.StartSpeed, spray.StartLifetime, spray.StartSize) = (
            new FloatRange(3f, 6f),
            new FloatRange(0.3f, 0.6f),
            new FloatRange(0.5f, 0.9f)
        );
        (spray.Shape, spray.ShapeAngle, spray.ShapeScale) = (EmitterShape.Cone, 16f, new Vector3(0.15f, 0.05f, 0f));
        (spray.InheritedVelocity, spray.Force, spray.Drag) = (0.7f, new Vector3(0f, -2f, 0f), 0.6f);
        (spray.Look, spray.StretchSeconds, spray.StretchesPastCamera) = (ParticleLook.Stretched, 0.12f, true);
        spray.StartColor = Color.White.WithAlpha(0.75f);
        spray.GroundHeight = 0.1f;
        spray.Transform.LocalEulerAngles = new Vector3(-24f, 180f, 0f);
        return Billow(spray);
    }

    /// <summary>A cloud at once, when the tyres bite.</summary>
    public static ParticleSystem AddSmokePuff(SceneObject car, Vector3 place)
    {
        var puff = AddTyreSmoke(car, place);
        puff.SceneObject.Name = "smoke puff";
        (puff.IsLooping, puff.Duration, puff.EmissionRate, puff.Burst) = (false, 0.4f, 30f, 10);
        return puff;
    }

    /// <summary>Fire out of one pipe; turn the object along the pipe.</summary>
    public static ParticleSystem AddFlame(SceneObject car, Vector3 place, Vector3 eulerAngles, float length = 0.8f)
    {
        var flame = Add(car, "flame", place, Flame);
        flame.Transform.LocalEulerAngles = eulerAngles;
        (flame.SimulatesInWorld, flame.EmissionRate, flame.Burst, flame.MaxParticles) = (false, 12f, 2, 6);
        (flame.StartSpeed, flame.StartLifetime, flame.StartSize) = (
            new FloatRange(length * 8f, length * 13f),
            new FloatRange(0.16f, 0.28f),
            new FloatRange(0.32f, 0.46f)
        );
        (flame.Look, flame.StretchSeconds, flame.Shape, flame.ShapeAngle) = (ParticleLook.Tongue, 0.1f, EmitterShape.Cone, 6f);
        flame.AlphaOverLifetime = AnimationCurve.Smooth((0f, 0f), (0.2f, 1f), (0.6f, 1f), (1f, 0f));
        return flame;
    }

    /// <summary>Thin smoke that goes with the flames.</summary>
    public static ParticleSystem AddRaceExhaust(SceneObject car, Vector3 place)
    {
        var smoke = Add(car, "race exhaust", place, Exhaust);
        (smoke.EmissionRate, smoke.MaxParticles, smoke.StartLifetime) = (16f, 30, new FloatRange(0.7f, 1.1f));
        (smoke.StartSpeed, smoke.StartSize, smoke.StartColor) = (
            new FloatRange(1f, 2f),
            new FloatRange(0.4f, 0.6f),
            Color.White.WithAlpha(0.12f)
        );
        (smoke.Shape, smoke.ShapeAngle, smoke.Drag) = (EmitterShape.Cone, 20f, 1.5f);
        return Billow(smoke);
    }

    /// <summary>The streak that a racing car draws behind itself.</summary>
    public static ParticleSystem AddExhaustTrail(SceneObject car, Vector3 place)
    {
        var trail = Add(car, "exhaust trail", place, Exhaust);
        (trail.EmissionRate, trail.MaxParticles, trail.StartLifetime) = (40f, 70, new FloatRange(0.9f, 1.5f));
        (trail.StartSpeed, trail.StartSize, trail.StartColor) = (
            new FloatRange(0.3f, 1f),
            new FloatRange(0.5f, 0.9f),
            Color.White.WithAlpha(0.1f)
        );
        (trail.Shape, trail.ShapeAngle, trail.Drag, trail.Force) = (EmitterShape.Cone, 25f, 0.8f, new Vector3(0f, 0.4f, 0f));
        return Billow(trail);
    }

    /// <summary>Breathes out of a pipe while the engine idles.</summary>
    public static ParticleSystem AddIdleExhaust(SceneObject car, Vector3 place)
    {
        var breath = Add(car, "idle exhaust", place, Exhaust);
        (breath.EmissionRate, breath.MaxParticles, breath.StartLifetime) = (9f, 20, new FloatRange(1f, 1.6f));
        (breath.StartSpeed, breath.StartSize, breath.StartColor) = (
            new FloatRange(0.5f, 0.9f),
            new FloatRange(0.2f, 0.32f),
            Color.White.WithAlpha(0.16f)
        );
        (breath.Shape, breath.ShapeAngle, breath.Drag, breath.Force) = (EmitterShape.Cone, 14f, 0.9f, new Vector3(0f, 0.35f, 0f));
        return Billow(breath);
    }

    /// <summary>A few sparks that fly from a boosted engine, short and quick however fast the car is.</summary>
    public static ParticleSystem AddBoost(SceneObject car, Vector3 place)
    {
        var sparks = Add(car, "boost", place, Spark);
        (sparks.SimulatesInWorld, sparks.EmissionRate, sparks.MaxParticles, sparks.StartLifetime) = (
            false,
            45f,
            12,
            new FloatRange(0.08f, 0.2f)
        );
        (sparks.StartSpeed, sparks.StartSize, sparks.StartColor) = (
            new FloatRange(4f, 9f),
            new FloatRange(0.008f, 0.015f),
            new Color(1f, 0.62f, 0.2f)
        );
        (sparks.Shape, sparks.ShapeAngle, sparks.ShapeScale, sparks.Force) = (
            EmitterShape.Cone,
            28f,
            new Vector3(0.4f, 0.05f, 0f),
            new Vector3(0f, -9.8f, 0f)
        );
        (sparks.Look, sparks.StretchSeconds, sparks.AlphaOverLifetime) = (
            ParticleLook.Stretched,
            0.022f,
            AnimationCurve.Linear((0f, 1f), (1f, 0f))
        );
        sparks.Transform.LocalEulerAngles = new Vector3(-12f, 180f, 0f);
        return sparks;
    }

    /// <summary>The black line that a tyre leaves; put it on the ground under the tyre.</summary>
    public static TrailRenderer AddSkidmark(SceneObject car, Vector3 place, float width)
    {
        var mark = new SceneObject("skidmark", car).AddComponent<TrailRenderer>();
        mark.Transform.LocalPosition = place with { Y = place.Y + 0.006f };
        (mark.Material, mark.Width, mark.IsEmitting) = (Rubber, width, false);
        return mark;
    }

    private static ParticleSystem Add(SceneObject parent, string name, Vector3 place, Material material)
    {
        var system = new SceneObject(name, parent).AddComponent<ParticleSystem>();
        system.Transform.LocalPosition = place;
        system.Material = material;
        return system;
    }

    private static ParticleSystem Billow(ParticleSystem smoke)
    {
        (smoke.SizeOverLifetime, smoke.AlphaOverLifetime) = (Billowing, Fading);
        (smoke.StartRotation, smoke.Spin) = (new FloatRange(0f, 360f), new FloatRange(-35f, 35f));
        return smoke;
    }
}
