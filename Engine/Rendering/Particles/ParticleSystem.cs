using Engine.Rendering.Materials;

namespace Engine.Rendering.Particles;

public enum EmitterShape
{
    Point,

    /// <summary>Flat, <see cref="ParticleSystem.ShapeScale"/> x wide and y long; particles leave it at right angles, forwards.</summary>
    Rectangle,

    /// <summary>Forwards, spreading by <see cref="ParticleSystem.ShapeAngle"/>.</summary>
    Cone,
    Sphere,
}

public enum ParticleLook
{
    /// <summary>Faces the camera.</summary>
    Billboard,

    /// <summary>Faces the camera and is stretched along its velocity.</summary>
    Stretched,

    /// <summary>Stretched, but anchored at the emitter like a flame; its length depends on its speed only.</summary>
    Tongue,

    /// <summary>Lies flat on the ground.</summary>
    Ground,
}

/// <summary>
/// Emits, moves and ages particles. All settings are plain values, so a copied object has its own. A system that is driven from outside
/// has no emission and a speed of 0.
/// </summary>
public sealed partial class ParticleSystem : Component
{
    // Playback

    /// <summary>The seconds of one cycle; a system that does not loop stops emitting after it.</summary>
    public float Duration { get; set; } = 5f;

    public bool IsLooping { get; set; } = true;

    public bool PlaysOnEnable { get; set; } = true;

    /// <summary>When set, the system starts as if it had run for one cycle.</summary>
    public bool IsPrewarmed { get; set; }

    public float SimulationSpeed { get; set; } = 1f;

    public int MaxParticles { get; set; } = 1000;

    /// <summary>Particles stay behind when the object moves on.</summary>
    public bool SimulatesInWorld { get; set; } = true;

    // Emission

    public bool IsEmissionEnabled { get; set; } = true;

    /// <summary>Particles a second.</summary>
    public float EmissionRate { get; set; } = 10f;

    /// <summary>Particles for each metre that the object moves.</summary>
    public float EmissionRateOverDistance { get; set; }

    /// <summary>The number of particles emitted at the start of each cycle.</summary>
    public int Burst { get; set; }

    public FloatRange StartSpeed { get; set; } = 1f;

    public float StartSpeedMultiplier { get; set; } = 1f;

    public FloatRange StartLifetime { get; set; } = 1f;

    public FloatRange StartSize { get; set; } = 1f;

    public FloatRange StartRotation { get; set; }

    public Color StartColor { get; set; } = Color.White;

    public EmitterShape Shape { get; set; }

    public Vector3 ShapeScale { get; set; } = Vector3.One;

    public Vector3 ShapeOffset { get; set; }

    public float ShapeAngle { get; set; } = 15f;

    /// <summary>Share of the object's own speed that particles begin with.</summary>
    public float InheritedVelocity { get; set; }

    // Motion

    /// <summary>Metres per second squared, in the world.</summary>
    public Vector3 Force { get; set; }

    /// <summary>Share of the speed that is lost in a second.</summary>
    public float Drag { get; set; }

    /// <summary>Metres a second that the air swirls.</summary>
    public float Turbulence { get; set; }

    /// <summary>The spin in degrees per second.</summary>
    public FloatRange Spin { get; set; }

    /// <summary>The lowest height of a particle, within the quality level's collision budget.</summary>
    public float? GroundHeight { get; set; }

    // Appearance

    public Material? Material { get; set; }

    public ParticleLook Look { get; set; }

    /// <summary>The length of a stretched particle, in seconds of its travel.</summary>
    public float StretchSeconds { get; set; } = 0.05f;

    /// <summary>When set, particles are stretched by their velocity relative to the camera, so that a fast camera sees streaks.</summary>
    public bool StretchesPastCamera { get; set; }

    /// <summary>Factor for the size over a life from 0 to 1.</summary>
    public AnimationCurve? SizeOverLifetime { get; set; }

    public AnimationCurve? AlphaOverLifetime { get; set; }

    /// <summary>The colour turns into this one towards the end.</summary>
    public Color? EndColor { get; set; }

    /// <summary>When off, the system is simulated but not drawn.</summary>
    public bool IsRendered { get; set; } = true;
}
