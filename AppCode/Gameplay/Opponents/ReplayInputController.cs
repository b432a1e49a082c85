using Lattix.DependencyInjection;
using PDLX.AsyncMultiplayer;
using PDLX.Gameplay.Race;

namespace PDLX.Gameplay.Opponents;

/// <summary>Plays a recorded race so that the car reacts to this race's green light as it did to its own.</summary>
public sealed class ReplayInputController : Component, IInjectOnLoad
{
    /// <summary>What the car's reaction time counts from; 0 before the countdown.</summary>
    public double PlaybackGreenAnchorWallTime => throw new NotImplementedException();

    public void Initialize(RacingGameManager racingGameManager, IAsyncReplay replay) => throw new NotImplementedException();
}
