using Lattix.DependencyInjection;
using PDLX.Gameplay.Race;

namespace PDLX.Gameplay.Opponents;

/// <summary>Drives a car like a player of some skill.</summary>
public sealed class AIInputController : Component, IInjectOnLoad
{
    public void Initialize(RacingGameManager racingGameManager) => throw new NotImplementedException();
}
