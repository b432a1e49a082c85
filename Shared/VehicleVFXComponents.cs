namespace PDLX.Shared;

/// <summary>A car's flames, smoke and haze.</summary>
public sealed class VehicleVFXComponents : Component
{
    public List<ParticleSystem?>? FlameEffects { get; set; }

    /// <summary>Flames stay visible between two boosts.</summary>
    public bool ShowFlamesWhenNotShifting { get; set; }

    /// <summary>How strong the flames are over a boost, from 0 to 1.</summary>
    public AnimationCurve FlameBoost { get; set; } = AnimationCurve.Constant(1f);

    /// <summary>Seconds of a boost after the launch.</summary>
    public float FlameBoostDurationLaunch { get; set; }

    /// <summary>Seconds of a boost after a shift.</summary>
    public float FlameBoostDurationShift { get; set; }

    /// <summary>Hidden flames are simulated this far ahead, in seconds, so that a boost shows them at full size.</summary>
    public float FlameBackgroundPrewarmSimulateSeconds { get; set; } = 1f;

    /// <summary>Flames that are switched off die out this much faster.</summary>
    public float FastFlameSimulationSpeed { get; set; } = 1.8f;

    /// <summary>Smoke that goes with the flames.</summary>
    public List<ParticleSystem?>? RaceExhaustEffects { get; set; }

    public ParticleSystem? RaceExhaustTrail { get; set; }

    public List<ParticleSystem?>? IdleExhaustEffects { get; set; }

    /// <summary>Puffs of smoke at the launch.</summary>
    public List<ParticleSystem?>? SmokePuffEffects { get; set; }

    /// <summary>Tyre smoke.</summary>
    public List<ParticleSystem?>? BurnoutSmokeEffects { get; set; }

    public List<MeshRenderer?>? HeatEffects { get; set; }

    public static void SetEffectsActive(IEnumerable<Component?>? effects, bool active)
    {
        foreach (var effect in effects ?? [])
        {
            if (effect is not null)
                effect.SceneObject.IsActive = active;
        }
    }

    /// <summary>Shows only the exhaust of an idling engine.</summary>
    public void SetInitialEffectsState()
    {
        SetEffectsActive(FlameEffects, active: false);
        SetEffectsActive(RaceExhaustEffects, active: false);
        SetEffectsActive([RaceExhaustTrail], active: false);
        SetEffectsActive(SmokePuffEffects, active: false);
        SetEffectsActive(BurnoutSmokeEffects, active: false);
        SetEffectsActive(HeatEffects, active: false);
        SetEffectsActive(IdleExhaustEffects, active: true);
    }

    protected override void OnCreated() => SetInitialEffectsState();
}
