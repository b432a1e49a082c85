using PDLX.Services;

namespace PDLX.StateMachine.Race;

/// <summary>Shows how it went, until the player goes on.</summary>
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
            // Without results there is nothing to press: the race must end by itself.
            Log.Ex(failure);
        }

        if (StateMachine.CurrentState == this)
            OnEndRace?.Invoke();
    }
}
