using Lattix.DependencyInjection;
using PDLX.Gameplay.Race;
using PDLX.RaceEvents;

namespace PDLX.Gameplay.Sounds;

/// <summary>Makes the race heard: lights, grades, crowd and engines.</summary>
public sealed class RacingAudioManager : Component, IInjectOnLoad
{
    public void Initialize(RacingGameManager gameManager, AbstractRaceEvent raceEvent)
    {
    }

    /// <summary>Keeps a cut of the picture from bending the engines' pitch.</summary>
    public void SuspendDopplerForCut(bool scheduleRestore)
    {
    }
}
