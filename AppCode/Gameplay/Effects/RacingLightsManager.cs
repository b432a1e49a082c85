using Lattix.DependencyInjection;
using PDLX.Gameplay.Race;
using PDLX.Shared;

namespace PDLX.Gameplay.Effects;

/// <summary>The lights of the starting tree: their state, for all who show them, and the lamps in the scene.</summary>
public sealed class RacingLightsManager : Component, IInjectOnLoad
{
    public event Action<bool>? ToggleStaging;

    public event Action<int, bool>? ToggleLight;

    public event Action<bool>? ToggleFalseStart;

    public bool IsStagingOn { get; set; }

    public bool IsFalseStartOn { get; set; }

    public void Initialize(RacingGameManager gameManager, RacingGameComponents components) => throw new NotImplementedException();

    /// <param name="index">0 for green, 1 to 3 for the amber lights.</param>
    public bool IsLightOn(int index) => throw new NotImplementedException();

    public void SetLightOn(int index, bool on) => throw new NotImplementedException();

    public void ClearAllCountdownLights() => throw new NotImplementedException();
}
