/*
 * Translates the events of one car into calls on its VehicleAudioPlayer. The constructor
 * subscribes and then starts the sound that suits the phase already reached, so the wiring can
 * also be made in mid-race. Afterwards a burnout replaces the idle and gives way to it again,
 * permission to move replaces the idle with the sustain, and the finish begins the post-race
 * transition.
 */
using PDLX.Gameplay.Cars;
using PDLX.Gameplay.Race;
using RaceState = PDLX.Gameplay.Race.RacingGameManager.RaceState;

namespace PDLX.Gameplay.Sounds;

/// <summary>Connects a car's events to its engine sounds, from the burnout to the roll-out.</summary>
internal sealed class CarAudioWiring
{
    /// <param name="state">The phase that the race has already reached.</param>
    public CarAudioWiring(AbstractCarController car, VehicleAudioPlayer player, RaceState state)
    {
        Player = player;
        var burnout = car.GetComponent<BurnoutSequenceController>();
        car.CanMoveChanged += OnCanMoveChanged;
        car.FinishedRace += OnFinishedRace;
        burnout?.BurnoutStarted += OnBurnoutStarted;
        burnout?.BurnoutEnded += OnBurnoutEnded;

        if (burnout is { IsActive: true })
            player.StartBurnout();
        else if (state is RaceState.Racing or RaceState.RaceOver)
            OnCanMoveChanged(true);
        else
            player.StartIdle();
        // Without an active burnout, the branch above has already started the sustain that this
        // transition leads out of.
        if (state == RaceState.RaceOver)
            player.BeginPostRaceTransition();
    }

    public VehicleAudioPlayer Player { get; }

    private void OnCanMoveChanged(bool canMove)
    {
        if (!canMove)
            return;

        Player.ApplyLiveRaceSpatialBlend();
        Player.StopIdle();
        Player.StartSustain();
    }

    private void OnFinishedRace(AbstractCarController finished, double crossingTime) => Player.BeginPostRaceTransition();

    private void OnBurnoutStarted()
    {
        Player.StopIdle();
        Player.StartBurnout();
    }

    private void OnBurnoutEnded()
    {
        Player.StopBurnout();
        Player.StartIdle();
    }
}
