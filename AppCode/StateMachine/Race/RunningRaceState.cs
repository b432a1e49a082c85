using Lattix.Util.Device;
using PDLX.Menu;
using PDLX.Services;

namespace PDLX.StateMachine.Race;

/// <summary>A part of the race that the player can pause and quit. Whoever leaves the game finds the race paused on his return.</summary>
public abstract class RunningRaceState(RaceControlService race, Skarnel skarnel) : BaseState
{
    public event Action? OnQuitRace;

    protected RaceControlService Race => race;

    public override void Enter()
    {
        base.Enter();
        skarnel.OnPause += PauseRace;
    }

    public override void Exit()
    {
        base.Exit();
        skarnel.OnPause -= PauseRace;
    }

    /// <summary>Consumes the press even when the race cannot be paused now.</summary>
    public override IFocusable.BackPressedResult BackButtonPressed() =>
        race.RequestPause() ? IFocusable.BackPressedResult.Handled : IFocusable.BackPressedResult.Canceled;

    public void QuitRace()
    {
        race.QuitRace();
        OnQuitRace?.Invoke();
    }

    private void PauseRace() => race.RequestPause();
}
