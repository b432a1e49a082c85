using PDLX.Gameplay.Race;
using PDLX.RaceEvents;

namespace PDLX.StateMachine.Race;

/// <summary>Sets up the race. Leaving the state cancels an unfinished set-up.</summary>
public sealed class RaceSetupState(RaceSetupService setup, RaceResultsManager results) : BaseState
{
    private CancellationTokenSource? cancellation;

    /// <summary>The race could not be built: no opponent was found, or the player stopped waiting.</summary>
    public event Action? OnSetupFailed;

    public override void Enter()
    {
        base.Enter();
        cancellation = new CancellationTokenSource();
        AsyncUtil.FireAndForget(SetUpAsync(cancellation.Token));
    }

    public override void Exit()
    {
        base.Exit();
        cancellation?.Cancel();
        cancellation?.Dispose();
        cancellation = null;
    }

    private async Task SetUpAsync(CancellationToken left)
    {
        try
        {
            if (await BuildAsync(left) is { } result)
                MoveOn(result);
        }
        catch (Exception failure)
        {
            Log.E("exception while setting up race.");
            Log.Ex(failure);
            results.CancelRace();
            StateMachine.TransitionTo<ErrorSceneState>();
        }
    }

    /// <returns>Null if the state was left meanwhile, which makes any outcome irrelevant.</returns>
    private async Task<RaceSetupOpponentService.Result?> BuildAsync(CancellationToken left)
    {
        try
        {
            var result = await setup.SetupRaceAsync(left);
            return left.IsCancellationRequested ? null : result;
        }
        catch when (left.IsCancellationRequested)
        {
            return null;
        }
    }

    private void MoveOn(RaceSetupOpponentService.Result result)
    {
        if (result == RaceSetupOpponentService.Result.Success)
        {
            StateMachine.TransitionTo<RacingCountdownState>();
            return;
        }

        Log.W($"race setup failed with result: {result}");
        OnSetupFailed?.Invoke();
    }
}
