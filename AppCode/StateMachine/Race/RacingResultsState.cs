using PDLX.Services;

namespace PDLX.StateMachine.Race;

/// <summary>Shows the results until the player continues.</summary>
public sealed class RacingResultsState(RaceUIService ui) : BaseState
{
    public event Action? OnEndRace;

    public override void Enter()
    {
        base.Enter();
        AsyncUtil.FireAndForget(ShowAsync());
    }

    private async Task ShowAsync()
    {
        try
        {
            await ui.ShowResultsAsync();
        }
        catch (Exception failure)
        {
            // Without a results screen the player has no button to continue with, so the race ends by itself.
            Log.Ex(failure);
        }

        if (StateMachine.CurrentState == this)
            OnEndRace?.Invoke();
    }
}
