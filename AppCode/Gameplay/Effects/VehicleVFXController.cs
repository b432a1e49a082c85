using Engine.Rendering.Materials;
using PDLX.Gameplay.Tuning;
using PDLX.Shared;

namespace PDLX.Gameplay.Effects;

/// <summary>Flames, smoke and haze of one car. A car without effects has nothing to show.</summary>
public sealed class VehicleVFXController(VehicleVFXComponents? vfxComponents, GameplayConfigurationConstants constants)
{
    private static readonly PropertyId HeatDistortionSpeedProperty = "_Distortion_Speed";
    private static readonly PropertyId HeatDistortionScaleProperty = "_Distortion_Scale";

    private readonly ExhaustFlames? flames = vfxComponents is null ? null : new ExhaustFlames(vfxComponents);
    private bool raceEffectsActive;
    private float? trailRate;
    private float? idleRate;
    private Material? heat;

    /// <summary>Switching the effects on also plays the launch burst.</summary>
    public void SetRaceEffectsActive(bool active)
    {
        if (active == raceEffectsActive)
            return;

        raceEffectsActive = active;
        flames?.SetActive(active);
        UpdateEffects();
        if (active)
            LaunchSmokePuffs();
    }

    /// <param name="fromShift">False for the launch, whose boost has its own duration.</param>
    public void BoostFlames(bool fromShift) =>
        flames?.Boost(fromShift ? vfxComponents!.FlameBoostDurationShift : vfxComponents!.FlameBoostDurationLaunch);

    /// <summary>Shows the smoke of spinning tyres, and switches the race effects off.</summary>
    public void SetBurnoutSmokeActive(bool active)
    {
        foreach (var smoke in vfxComponents?.BurnoutSmokeEffects ?? [])
        {
            if (smoke is null)
                continue;

            if (!active)
                smoke.Stop(clears: true);
            smoke.SceneObject.IsActive = active;
            if (active)
                smoke.Play(withChildren: false);
        }

        if (active)
            SetRaceEffectsActive(false);
    }

    /// <summary>Called once a frame.</summary>
    public void Update() => flames?.Update();

    /// <param name="revAmount">0 to 1.</param>
    public void UpdateHeatEffect(float revAmount)
    {
        if (vfxComponents?.HeatEffects is not [{ } first, ..])
            return;

        heat ??= first.OwnMaterial();
        var revs = Math.Clamp(revAmount, 0f, 1f);
        heat.Set(HeatDistortionSpeedProperty, heat.GetVector(HeatDistortionSpeedProperty) with { X = 0.5f * revs });
        heat.Set(HeatDistortionScaleProperty, new Vector4(0.2f + (0.6f * revs), 0.2f + (0.6f * revs), 0f, 0f));
    }

    /// <summary>Applies the developers' switches for exhaust and heat haze.</summary>
    public void UpdateEffects()
    {
        if (vfxComponents is null)
            return;

        SetRaceExhaustTrailActive(raceEffectsActive && constants.EnableExhaust);
        VehicleVFXComponents.SetEffectsActive(vfxComponents.HeatEffects, raceEffectsActive && constants.EnableHeatwave);
        SetIdleExhaustActive(!raceEffectsActive && constants.EnableExhaust);
    }

    /// <summary>Particles that are in the air live on when the trail ends.</summary>
    private void SetRaceExhaustTrailActive(bool isShown)
    {
        if (vfxComponents!.RaceExhaustTrail is not { } trail)
            return;

        trailRate ??= trail.EmissionRate;
        trail.SceneObject.IsActive |= isShown;
        trail.EmissionRate = isShown ? trailRate.Value : 0f;
    }

    private void SetIdleExhaustActive(bool isIdling)
    {
        foreach (var exhaust in vfxComponents!.IdleExhaustEffects ?? [])
        {
            if (exhaust is null)
                continue;

            idleRate ??= exhaust.EmissionRate;
            exhaust.EmissionRate = isIdling ? idleRate.Value : 0f;
        }
    }

    private void LaunchSmokePuffs()
    {
        if (!constants.EnableExhaust)
            return;

        foreach (var puff in vfxComponents?.SmokePuffEffects ?? [])
        {
            puff?.SceneObject.IsActive = true;
            puff?.Play(withChildren: false);
        }
    }
}
