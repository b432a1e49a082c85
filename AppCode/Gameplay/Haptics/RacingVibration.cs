using Lattix.DependencyInjection;
using PDLX.Gameplay.Cars;

namespace PDLX.Gameplay.Haptics;

/// <summary>Lets the device shake with the player's engine.</summary>
public sealed class RacingVibration : Component, IInjectOnLoad
{
    public void Initialize(PlayerCarController playerCarController)
    {
    }
}
