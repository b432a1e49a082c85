using PDLX.Gameplay.Tuning;
using PDLX.Shared;

namespace PDLX.Gameplay.Effects;

/// <summary>Flames, smoke and haze of one car. A car without effects has nothing to show.</summary>
public sealed class VehicleVFXController(VehicleVFXComponents? vfxComponents, GameplayConfigurationConstants constants)
{
    /// <summary>Switching them on is the launch.</summary>
    public void SetRaceEffectsActive(bool active)
    {
    }

    /// <param name="fromShift">Else from the launch, which burns for another time.</param>
    public void BoostFlames(bool fromShift)
    {
    }

    public void SetBurnoutSmokeActive(bool active)
    {
    }

    /// <summary>Once a frame.</summary>
    public void Update()
    {
    }

    /// <param name="revAmount">0 to 1.</param>
    public void UpdateHeatEffect(float revAmount)
    {
    }

    /// <summary>Follows the developers' switches for effects.</summary>
    public void UpdateEffects()
    {
    }
}
