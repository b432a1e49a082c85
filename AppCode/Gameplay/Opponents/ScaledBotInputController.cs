using Lattix.DependencyInjection;
using PDLX.Gameplay.Race;
using PDLX.Shared;

namespace PDLX.Gameplay.Opponents;

/// <summary>Gives a planned run its pace, so that the car finishes a set time after green.</summary>
public sealed class ScaledBotInputController : Component, IInjectOnLoad
{
    public void Initialize(RacingGameManager gameManager, RacingGameComponents gameComponents, float targetElapsedSeconds) =>
        throw new NotImplementedException();
}
