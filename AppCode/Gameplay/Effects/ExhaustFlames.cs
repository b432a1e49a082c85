/*
 * Runs the flames and smoke of one exhaust through a cycle of boost, dying out and hidden burning.
 * Boost shows the particles and notes the clock time; Update then follows the strength curve until
 * the duration is over. EndBoost stops emission and waits for visible particles to die, after
 * which BurnUnseen restarts the flames without drawing them. Update has to be called regularly, as
 * both the end of a boost and the hiding happen there.
 */
using Engine.Rendering.Particles;
using PDLX.Shared;

namespace PDLX.Gameplay.Effects;

/// <summary>
/// The flames and smoke of a car's exhaust. They flare at the launch and at every shift. In between they are simulated but hidden, so that
/// the next flare appears at once.
/// </summary>
internal sealed class ExhaustFlames(VehicleVFXComponents effects)
{
    private readonly ParticleSystem[] flames = [.. (effects.FlameEffects ?? []).OfType<ParticleSystem>()];
    /// <summary>
    /// Smoke depends on the flames: with no flame list there is no smoke either, even if exhaust
    /// effects are set.
    /// </summary>
    private readonly ParticleSystem[] smoke = effects.FlameEffects is null
        ? []
        : [.. (effects.RaceExhaustEffects ?? []).OfType<ParticleSystem>()];
    /// <summary>
    /// Null while no boost is running.
    /// </summary>
    private double? boostStart;
    private float boostSeconds;
    private float lastStrength = 1f;

    /// <summary>How fast particles leave the pipes when nothing boosts them.</summary>
    private float? usualSpeed;

    /// <summary>The flames restart hidden once the visible particles have died.</summary>
    private bool waitsToHide;

    private bool IsAnythingInTheAir => Array.Exists(flames, IsInTheAir) || Array.Exists(smoke, IsInTheAir);

    /// <summary>Switching on also plays the launch flare.</summary>
    public void SetActive(bool active)
    {
        waitsToHide &= active;
        foreach (var system in flames)
            system.SimulationSpeed = active ? 1f : effects.FastFlameSimulationSpeed;
        Switch(flames);
        Switch(smoke);
        if (active)
            Boost(effects.FlameBoostDurationLaunch);

        void Switch(ParticleSystem[] systems)
        {
            foreach (var system in systems)
            {
                system.SceneObject.IsActive = true;
                // Rendering is only ever switched on here, so particles still in the air stay
                // visible when emission stops.
                system.IsRendered |= active;
                system.IsEmissionEnabled = active;
            }
        }
    }

    public void Boost(float seconds)
    {
        // Cancels a hide still pending from the last boost, which would otherwise make the new
        // flames vanish.
        waitsToHide = false;
        Show(flames);
        Show(smoke);
        boostStart = effects.Clock.Time;
        boostSeconds = seconds;

        static void Show(ParticleSystem[] systems)
        {
            foreach (var system in systems)
            {
                system.IsRendered = system.IsEmissionEnabled = true;
                system.Play(withChildren: false);
            }
        }
    }

    public void Update()
    {
        if (boostStart is { } start)
        {
            // 0.3 s into a boost of 0.6 s gives 0.5. A duration of zero gives NaN or infinity,
            // which both fail the test below and end the boost.
            var share = (float)(effects.Clock.Time - start) / boostSeconds;
            if (share < 1f)
                Burn(effects.FlameBoost.Evaluate(share));
            else
                EndBoost();
        }
        else if (waitsToHide && !IsAnythingInTheAir)
        {
            BurnUnseen();
        }
    }

    private static bool IsInTheAir(ParticleSystem system) => system.ParticleCount > 0;

    /// <summary>Flames that have left the pipes change their speed with the new ones.</summary>
    private void Burn(float strength)
    {
        // Live particles already carry the last strength, so they are scaled by the ratio: going
        // from 2 to 3 multiplies their velocity by 1.5. A last strength near zero counts as 1 to
        // avoid dividing by it.
        var change = strength / (lastStrength > 1e-4f ? lastStrength : 1f);
        lastStrength = strength;
        foreach (var system in flames)
        {
            // Read once, before the multiplier is first overwritten, and then used for all flames.
            // Reading it later would take a boosted speed for the usual one.
            usualSpeed ??= system.StartSpeedMultiplier;
            system.StartSpeedMultiplier = strength * usualSpeed.Value;
            if (change.IsCloseTo(1f))
                continue;

            foreach (ref var particle in system.Live)
                particle.Velocity *= change;
        }
    }

    private void EndBoost()
    {
        // Brings live particles to the curve's final strength even if the last frame fell short of
        // it. Only then may lastStrength return to 1 for the next boost.
        Burn(effects.FlameBoost.Evaluate(1f));
        boostStart = null;
        lastStrength = 1f;
        foreach (var system in flames)
            system.StartSpeedMultiplier = usualSpeed!.Value;
        if (effects.ShowFlamesWhenNotShifting)
            return;

        foreach (var system in flames)
            system.IsEmissionEnabled = false;
        foreach (var system in smoke)
            system.IsEmissionEnabled = false;
        // Hiding at once would cut off particles in mid-air, so Update does it when the last one
        // has died.
        waitsToHide = IsAnythingInTheAir;
        if (!waitsToHide)
            BurnUnseen();
    }

    private void BurnUnseen()
    {
        waitsToHide = false;
        foreach (var system in flames)
        {
            if (!system.IsActiveAndEnabled)
                continue;

            system.IsRendered = false;
            system.IsEmissionEnabled = true;
            // Advances the restarted system, so that it already has its particles when the next
            // boost shows it.
            if (effects.FlameBackgroundPrewarmSimulateSeconds > 0f)
                system.Simulate(effects.FlameBackgroundPrewarmSimulateSeconds, withChildren: false);
            system.Play(withChildren: false);
        }
    }
}
