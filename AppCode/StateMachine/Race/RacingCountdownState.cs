using Lattix.Util.Device;
using PDLX.Menu.Loading;
using PDLX.Services;
using static PDLX.RaceEvents.RaceEventPoolSaveData;

namespace PDLX.StateMachine.Race;

/// <summary>From the intro to the green light. A touch skips the intro.</summary>
public sealed class RacingCountdownState(InputService input, RaceControlService race, Skarnel skarnel, LoadingScreenLocator loadingScreens)
    : RunningRaceState(race, skarnel)
{
    public override void Enter()
    {
        base.Enter();
        input.Touch += SkipIntro;
        Race.CountdownComplete += BeginRace;
        Race.RaceOver += OnRaceOver;
        Race.StartCountdown();
    }

    public override void Exit()
    {
        base.Exit();
        input.Touch -= SkipIntro;
        Race.CountdownComplete -= BeginRace;
        Race.RaceOver -= OnRaceOver;
    }

    /// <summary>Ignored while the loading screen still hides the intro.</summary>
    private void SkipIntro()
    {
        if (loadingScreens.Current is not { IsWipeFullyCovering: true })
            Race.SkipIntro();
    }

    /// <summary>A solo race ends before green when the player is disqualified.</summary>
    private void OnRaceOver(RaceResult result, bool localPlayerFinishedFirst, float duration) => BeginRace();

    private void BeginRace() => StateMachine.TransitionTo<RacingRaceState>();
}
