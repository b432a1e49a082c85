using PDLX.Gameplay.Race;
using PDLX.RaceEvents;

namespace PDLX.StateMachine.Game;

/// <summary>Loads the scene of the next race, while the opponent is looked for.</summary>
public sealed class LoadRaceState(
    RaceSetupService raceSetup, RaceSetupOpponentService opponents, IRaceResults results, IRaceCalendar calendar) : BaseState
{
    public override void Enter()
    {
        base.Enter();
        if (raceSetup.IsRaceEventComplete)
            results.SetNextRaceEvent(calendar.ChooseNextEvent());
        opponents.StartReadyingOpponentForRace(raceSetup.RaceEvent!);
        AsyncUtil.FireAndForget(LoadAsync());
    }

    private async Task LoadAsync()
    {
        var scene = raceSetup.SceneToLoad!.Address;
        try
        {
            var handle = World.Current.Content.LoadSceneAsync(scene);
            await handle.Completion;
            var load = handle.Result ?? throw handle.Error!;
            load.MayActivate = true;
            await load.Task;
        }
        catch (Exception failure)
        {
            Log.E($"Failed to load {scene}");
            Log.Ex(failure);
            StateMachine.TransitionTo<ErrorSceneState>();
            return;
        }

        StateMachine.TransitionTo<RaceState>();
    }
}
