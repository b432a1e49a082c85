/*
 * Shows itself and takes the focus while the race is paused. Resuming only asks RaceControlService
 * to end the pause; its RacePauseChange event then drives both visibility and focus, so a pause
 * set elsewhere has the same effect.
 */
using Engine.Injection;
using Engine.UI;
using Engine.UI.Controls;
using Lattix.DependencyInjection;
using PDLX.Menu;
using PDLX.Services;
using PDLX.StateMachine.Race;

namespace PDLX.Gameplay.Hud;

/// <summary>The menu over a paused race, with which the player resumes or quits. The back key resumes.</summary>
public sealed class PauseMenu : UiComponent, IFocusable, IInjectOnLoad
{
    public required Toggle PauseToggle { get; set; }

    public int FocusPriority => FocusPriorities.Dialog;

    [InjectedProperty]
    private FocusManager FocusManager { get; set; } = null!;

    [InjectedProperty]
    private RaceControlService RaceControlService { get; set; } = null!;

    [InjectedProperty]
    private RacingRaceState RacingRaceState { get; set; } = null!;

    public IFocusable.BackPressedResult BackPressed()
    {
        RaceControlService.SetPaused(false);
        return IFocusable.BackPressedResult.Handled;
    }

    public void ResumeButtonClicked()
    {
        // Set silently because a press of the pause toggle asks for a pause, whatever value it
        // shows.
        PauseToggle.SetSilently(false);
        RaceControlService.SetPaused(false);
    }

    public void QuitButtonClicked() => RacingRaceState.QuitRace();

    protected override void Start()
    {
        // Subscribed before hiding, since this handler is what activates the object again.
        RaceControlService.RacePauseChange += OnRacePauseChange;
        SceneObject.IsActive = false;
    }

    protected override void OnDestroyed()
    {
        RaceControlService.RacePauseChange -= OnRacePauseChange;
        // The menu may be destroyed while the race is still paused and it holds the focus.
        FocusManager.PopFocus(this);
    }

    private void OnRacePauseChange(bool paused)
    {
        SceneObject.IsActive = paused;
        if (paused)
            FocusManager.PushFocus(this);
        else
            FocusManager.PopFocus(this);
    }
}
