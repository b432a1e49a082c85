using PDLX.Menu;
using PDLX.Services;

namespace PDLX.StateMachine.Race;

/// <summary>A part of the race that the player can pause and quit.</summary>
public abstract class RunningRaceState(RaceControlService race) : BaseState
{
    public event Action? OnQuitRace;

    protected RaceControlService Race => race;

    /// <summary>Consumes the press even when the race cannot be paused now.</summary>
    public override IFocusable.BackPressedResult BackButtonPressed() =>
        race.RequestPause() ? IFocusable.BackPressedResult.Handled : IFocusable.BackPressedResult.Canceled;

    public void QuitRace()
    {
        race.QuitRace();
        OnQuitRace?.Invoke();
    }
}
