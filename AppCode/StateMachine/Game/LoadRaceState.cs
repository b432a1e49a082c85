using PDLX.GameData;
using PDLX.Gameplay.Race;
using PDLX.RaceEvents;

namespace PDLX.StateMachine.Game;

/// <summary>Loads the scene of the next race, while the opponent is looked for.</summary>
public sealed class LoadRaceState(
    RaceSetupService raceSetup, RaceSetupOpponentService opponents, IRaceResults results, AppConfiguration configuration) : BaseState
{
    private CancellationTokenSource? cancellation;

    public override void Enter()
    {
        base.Enter();
        if (raceSetup.IsRaceEventComplete)
            results.SetNextRaceEvent(ChooseNextEvent());
        opponents.StartReadyingOpponentForRace(raceSetup.RaceEvent!);
        cancellation = new CancellationTokenSource();
        AsyncUtil.FireAndForget(LoadAsync(cancellation.Token));
    }

    public override void Exit()
    {
        base.Exit();
        cancellation?.Cancel();
    }

    /// <summary>The events follow each other as in the catalogue, again and again.</summary>
    private RaceEvent ChooseNextEvent()
    {
        var events = configuration.RaceEvents.GetItems<RaceEvent>();
        return events[(Array.IndexOf(events, results.LastRaceEvent) + 1) % events.Length];
    }

    private async Task LoadAsync(CancellationToken left)
    {
        try
        {
            var handle = World.Current.Content.LoadSceneAsync(raceSetup.SceneToLoad!.Address);
            await handle.Completion;
            if (left.IsCancellationRequested)
            {
                handle.Release();
                return;
            }

            var load = handle.Result ?? throw handle.Error!;
            load.MayActivate = true;
            await load.Task;
        }
        catch (Exception failure)
        {
            Log.E($"Failed to load {raceSetup.SceneToLoad}");
            Log.Ex(failure);
            StateMachine.TransitionTo<ErrorSceneState>();
            return;
        }

        if (!left.IsCancellationRequested)
            StateMachine.TransitionTo<RaceState>();
    }
}
