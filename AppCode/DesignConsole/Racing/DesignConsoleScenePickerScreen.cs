using Engine.Injection;
using PDLX.Gameplay.Haptics;
using PDLX.Gameplay.Tuning;
using PDLX.RaceEvents;
using PDLX.Services;
using PDLX.StateMachine.Game;

namespace PDLX.DesignConsole.Racing;

/// <summary>Jumps to the main menu, or into a race on any track.</summary>
public sealed class DesignConsoleScenePickerScreen : SaveGameCheatScreen
{
    /// <summary>A scene that is being loaded must arrive before the next one is asked for.</summary>
    private bool CanLeaveScene => Game.CurrentState is not (null or LoadSceneState);

    [InjectedProperty]
    private GameStateMachine Game { get; set; } = null!;

    [InjectedProperty]
    private RaceResultsManager Results { get; set; } = null!;

    [InjectedProperty]
    private RaceControlService Race { get; set; } = null!;

    protected override void Build()
    {
        AddButton("Main Menu", GoToMainMenu);
        foreach (var track in Configuration.RaceTracks.GetItems<RaceTrack>())
        {
            var firstEvent = Configuration
                .RaceEvents.GetItems<RaceEvent>()
                .Where(raceEvent => raceEvent.RaceSetup is [var only] && only.Track == track)
                .MinBy(static raceEvent => raceEvent.UnlockLevel);
            if (firstEvent is not null)
                AddButton(track.DisplayName, () => StartRace(firstEvent));
        }
    }

    /// <summary>The menu sets itself up only when its scene loads, so it is not entered a second time.</summary>
    private void GoToMainMenu()
    {
        if (!CanLeaveScene || Game.CurrentState is MainMenuState)
            return;

        Race.SetPaused(false);
        Game.TransitionTo<LoadMainMenuState>();
    }

    private void StartRace(RaceEvent raceEvent)
    {
        if (!CanLeaveScene)
            return;

        // A race that is left while it is paused or slowed down must not pass that on.
        Race.SetPaused(false);
        RacingTimeScaleMultipliers.ClearAll();
        RacingVibrationMultipliers.ClearAll();
        Results.SetNextRaceEvent(raceEvent);
        Game.TransitionTo<LoadRaceState>();
    }
}
