/*
 * Builds the particle systems and skid lines of a car in code. Each public method hangs a new
 * child object under the car, fills in its numbers and returns the component, which the caller
 * keeps, switches and adjusts, as nothing is remembered here. Particle effects start in Add, which
 * sets place and material, and the smoky ones end in Billow, which gives them a common growth,
 * fade and spin. The materials and curves are static, made once and handed to the effects of each
 * car.
 */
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
    /// <summary>
    /// Shared by the lasting tyre smoke and the puff, which is built from it.
    /// </summary>
    private static readonly Material Smoke = new(ShaderFiles.Surface("Smoke"), "tyre smoke");
    /// <summary>
    /// Same surface as the tyre smoke with a cooler tint. Three effects use it, and each sets its
    /// own opacity through the alpha of StartColor.
    /// </summary>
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

    /// <summary>
    /// Pairs of age and size, with age running from 0 at birth to 1 at death. A particle grows from
    /// 0.3 to 1.9, a good six times, and fastest at the start.
    /// </summary>
    private static readonly AnimationCurve Billowing = AnimationCurve.Smooth((0f, 0.3f), (0.15f, 0.62f), (0.5f, 1.15f), (1f, 1.9f));
    /// <summary>
    /// Begins and ends at 0, so that particles neither pop in nor vanish at a blow; the peak comes
    /// after 6% of the life.
    /// </summary>
    private static readonly AnimationCurve Fading = AnimationCurve.Smooth((0f, 0f), (0.06f, 1f), (0.35f, 0.65f), (1f, 0f));

    /// <summary>Behind a spinning slick; put it where the tyre meets the ground.</summary>
    public static ParticleSystem AddTyreSmoke(SceneObject car, Vector3 place)
    {
        var smoke = Add(car, "tyre smoke", place, Smoke);
        smoke.EmissionRate = 34f;
        // Enough for the rate: 34 a second that live 3.2 seconds at most make about 109 at once.
        // Raise both together, or the cap thins the smoke.
        smoke.MaxParticles = 110;
        smoke.StartSpeed = new FloatRange(2.8f, 4.6f);
        smoke.StartLifetime = new FloatRange(2.4f, 3.2f);
        smoke.StartSize = new FloatRange(0.95f, 1.3f);
        smoke.Shape = EmitterShape.Cone;
        smoke.ShapeAngle = 17f;
        smoke.ShapeScale = new Vector3(0.2f, 0.05f, 0f);
        smoke.Drag = 1.1f;
        smoke.Force = new Vector3(0f, 0.85f, 0f);
        smoke.Turbulence = 0.3f;
        smoke.StartColor = Color.White.WithAlpha(0.58f);
        smoke.GroundHeight = 0.12f;
        // The half turn about Y makes the forward direction, along which the smoke blows, point to
        // the rear of the car.
        smoke.Transform.LocalEulerAngles = new Vector3(-8f, 180f, 0f);
        return Billow(smoke);
    }

    /// <summary>The water that a tyre throws up behind itself, more the faster it rolls.</summary>
    public static ParticleSystem AddSpray(SceneObject car, Vector3 place)
    {
        var spray = Add(car, "spray", place, Water);
        // Only the distance covered counts, so a standing car throws up no water and twice the
        // speed gives twice as much.
        spray.EmissionRate = 0f;
        spray.EmissionRateOverDistance = 1.6f;
        // At 1.6 a metre and the longest life of 0.6 seconds this is reached at about 94 metres
        // per second; beyond that the spray gets no denser.
        spray.MaxParticles = 90;
        spray.StartSpeed = new FloatRange(3f, 6f);
        spray.StartLifetime = new FloatRange(0.3f, 0.6f);
        spray.StartSize = new FloatRange(0.5f, 0.9f);
        spray.Shape = EmitterShape.Cone;
        spray.ShapeAngle = 16f;
        spray.ShapeScale = new Vector3(0.15f, 0.05f, 0f);
        spray.InheritedVelocity = 0.7f;
        // Pulls down where the smoke is pushed up, so that the water falls back to the ground.
        spray.Force = new Vector3(0f, -2f, 0f);
        spray.Drag = 0.6f;
        spray.Look = ParticleLook.Stretched;
        spray.StretchSeconds = 0.12f;
        spray.StretchesPastCamera = true;
        spray.StartColor = Color.White.WithAlpha(0.75f);
        spray.GroundHeight = 0.1f;
        spray.Transform.LocalEulerAngles = new Vector3(-24f, 180f, 0f);
        return Billow(spray);
    }

    /// <summary>A cloud at once, when the tyres bite.</summary>
    public static ParticleSystem AddSmokePuff(SceneObject car, Vector3 place)
    {
        // Takes over the whole setup of the tyre smoke. The changes must follow this call, since
        // it sets a name and a rate of its own.
        var puff = AddTyreSmoke(car, place);
        puff.SceneObject.Name = "smoke puff";
        puff.IsLooping = false;
        puff.Duration = 0.4f;
        puff.EmissionRate = 30f;
        // With 30 a second over 0.4 seconds, a puff comes to about 22 particles: 10 at once and 12
        // after them.
        puff.Burst = 10;
        return puff;
    }

    /// <summary>Fire out of one pipe; turn the object along the pipe.</summary>
    public static ParticleSystem AddFlame(SceneObject car, Vector3 place, Vector3 eulerAngles, float length = 0.8f)
    {
        var flame = Add(car, "flame", place, Flame);
        flame.Transform.LocalEulerAngles = eulerAngles;
        // The fire moves with the car; in world space a fast car would leave it behind.
        flame.SimulatesInWorld = false;
        flame.EmissionRate = 12f;
        flame.Burst = 2;
        // Two from the burst and 12 a second that live up to 0.28 seconds make between five and
        // six.
        flame.MaxParticles = 6;
        // Length works through the speed: the default of 0.8 gives 6.4 to 10.4, and the lifetimes
        // stay the same.
        flame.StartSpeed = new FloatRange(length * 8f, length * 13f);
        flame.StartLifetime = new FloatRange(0.16f, 0.28f);
        flame.StartSize = new FloatRange(0.32f, 0.46f);
        flame.Look = ParticleLook.Tongue;
        flame.StretchSeconds = 0.1f;
        flame.Shape = EmitterShape.Cone;
        flame.ShapeAngle = 6f;
        // Holds full strength from 20% to 60% of the life. Fire skips Billow, which would replace
        // this curve and turn the tongues at random.
        flame.AlphaOverLifetime = AnimationCurve.Smooth((0f, 0f), (0.2f, 1f), (0.6f, 1f), (1f, 0f));
        return flame;
    }

    /// <summary>Thin smoke that goes with the flames.</summary>
    public static ParticleSystem AddRaceExhaust(SceneObject car, Vector3 place)
    {
        // No angles are set here, nor for the trail and the idle exhaust, so the caller has to
        // turn the object along the pipe.
        var smoke = Add(car, "race exhaust", place, Exhaust);
        smoke.EmissionRate = 16f;
        smoke.MaxParticles = 30;
        smoke.StartLifetime = new FloatRange(0.7f, 1.1f);
        smoke.StartSpeed = new FloatRange(1f, 2f);
        smoke.StartSize = new FloatRange(0.4f, 0.6f);
        smoke.StartColor = Color.White.WithAlpha(0.12f);
        smoke.Shape = EmitterShape.Cone;
        smoke.ShapeAngle = 20f;
        smoke.Drag = 1.5f;
        return Billow(smoke);
    }

    /// <summary>The streak that a racing car draws behind itself.</summary>
    public static ParticleSystem AddExhaustTrail(SceneObject car, Vector3 place)
    {
        var trail = Add(car, "exhaust trail", place, Exhaust);
        trail.EmissionRate = 40f;
        // Leaves some room: 40 a second with a life of up to 1.5 seconds make 60.
        trail.MaxParticles = 70;
        trail.StartLifetime = new FloatRange(0.9f, 1.5f);
        trail.StartSpeed = new FloatRange(0.3f, 1f);
        trail.StartSize = new FloatRange(0.5f, 0.9f);
        trail.StartColor = Color.White.WithAlpha(0.1f);
        trail.Shape = EmitterShape.Cone;
        trail.ShapeAngle = 25f;
        trail.Drag = 0.8f;
        trail.Force = new Vector3(0f, 0.4f, 0f);
        return Billow(trail);
    }

    /// <summary>Breathes out of a pipe while the engine idles.</summary>
    public static ParticleSystem AddIdleExhaust(SceneObject car, Vector3 place)
    {
        var breath = Add(car, "idle exhaust", place, Exhaust);
        breath.EmissionRate = 9f;
        breath.MaxParticles = 20;
        breath.StartLifetime = new FloatRange(1f, 1.6f);
        breath.StartSpeed = new FloatRange(0.5f, 0.9f);
        breath.StartSize = new FloatRange(0.2f, 0.32f);
        breath.StartColor = Color.White.WithAlpha(0.16f);
        breath.Shape = EmitterShape.Cone;
        breath.ShapeAngle = 14f;
        breath.Drag = 0.9f;
        breath.Force = new Vector3(0f, 0.35f, 0f);
        return Billow(breath);
    }

    /// <summary>A few sparks that fly from a boosted engine, short and quick however fast the car is.</summary>
    public static ParticleSystem AddBoost(SceneObject car, Vector3 place)
    {
        var sparks = Add(car, "boost", place, Spark);
        sparks.SimulatesInWorld = false;
        sparks.EmissionRate = 45f;
        sparks.MaxParticles = 12;
        sparks.StartLifetime = new FloatRange(0.08f, 0.2f);
        sparks.StartSpeed = new FloatRange(4f, 9f);
        sparks.StartSize = new FloatRange(0.008f, 0.015f);
        sparks.StartColor = new Color(1f, 0.62f, 0.2f);
        sparks.Shape = EmitterShape.Cone;
        sparks.ShapeAngle = 28f;
        sparks.ShapeScale = new Vector3(0.4f, 0.05f, 0f);
        // Gravity, though it hardly shows: in the longest life of 0.2 seconds a spark drops about
        // 0.2 metres.
        sparks.Force = new Vector3(0f, -9.8f, 0f);
        sparks.Look = ParticleLook.Stretched;
        sparks.StretchSeconds = 0.022f;
        sparks.AlphaOverLifetime = AnimationCurve.Linear((0f, 1f), (1f, 0f));
        sparks.Transform.LocalEulerAngles = new Vector3(-12f, 180f, 0f);
        return sparks;
    }

    /// <summary>The black line that a tyre leaves; put it on the ground under the tyre.</summary>
    public static TrailRenderer AddSkidmark(SceneObject car, Vector3 place, float width)
    {
        // A trail and not particles, which is why Add is not used.
        var mark = new SceneObject("skidmark", car).AddComponent<TrailRenderer>();
        // Lifted by 6 millimetres, as a line level with the ground would flicker against it.
        mark.Transform.LocalPosition = place with { Y = place.Y + 0.006f };
        mark.Material = Rubber;
        mark.Width = width;
        // Draws nothing until the caller switches it on for a slide.
        mark.IsEmitting = false;
        return mark;
    }

    /// <summary>
    /// The common start of the particle effects. The place is relative to the parent, and whatever
    /// the caller does not set afterwards keeps the defaults of ParticleSystem.
    /// </summary>
    private static ParticleSystem Add(SceneObject parent, string name, Vector3 place, Material material)
    {
        var system = new SceneObject(name, parent).AddComponent<ParticleSystem>();
        system.Transform.LocalPosition = place;
        system.Material = material;
        return system;
    }

    /// <summary>
    /// The common finish of smoke and spray. It overwrites both curves, rotation and spin, so set
    /// differing values after this call.
    /// </summary>
    private static ParticleSystem Billow(ParticleSystem smoke)
    {
        smoke.SizeOverLifetime = Billowing;
        smoke.AlphaOverLifetime = Fading;
        // Any angle at birth, so that particles with the same picture do not look alike.
        smoke.StartRotation = new FloatRange(0f, 360f);
        smoke.Spin = new FloatRange(-35f, 35f);
        return smoke;
    }
}
