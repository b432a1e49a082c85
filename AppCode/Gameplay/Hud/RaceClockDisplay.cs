using Engine.UI;
using Engine.UI.Graphics;
using PDLX.Gameplay.Race;
using PDLX.RaceEvents;
using RaceState = PDLX.Gameplay.Race.RacingGameManager.RaceState;

namespace PDLX.Gameplay.Hud;

/// <summary>Counts the seconds from green, and shows the time to beat in a run against the clock.</summary>
public sealed class RaceClockDisplay : UiComponent
{
    private RacingGameManager raceManager = null!;
    private bool isFinalTimeKnown;

    public required Label TimerText { get; set; }

    public required SceneObject TargetTime { get; set; }

    public required Label TargetTimeText { get; set; }

    public void Initialize(RacingGameManager gameManager)
    {
        raceManager = gameManager;
        raceManager.RaceOver += (_, localPlayerFinishedFirst, duration) =>
        {
            if (localPlayerFinishedFirst)
                ShowFinalTime(duration);
        };
        raceManager.SecondPlaceFinished += ShowFinalTime;
    }

    public void ShowTarget(RaceEventOpponentModifier? opponent)
    {
        TargetTime.IsActive = opponent is { Type: RaceEventOpponentModifier.OpponentType.NoOpponent } && float.IsFinite(opponent.OpponentTime);
        if (TargetTime.IsActive)
            TargetTimeText.Text = RacingGameUI.FormatRaceTime(opponent!.OpponentTime);
    }

    /// <summary>Once a frame while there is a race to time.</summary>
    public void Refresh()
    {
        if (isFinalTimeKnown || raceManager.CurrentRaceState < RaceState.Racing)
            return;

        // Whoever leaves before green is timed from green on, too.
        var seconds = raceManager.RaceStartTime > 0.0 ? Clock.Time - raceManager.RaceStartTime : 0.0;
        TimerText.Text = RacingGameUI.FormatRaceTime((float)seconds);
    }

    private void ShowFinalTime(float seconds)
    {
        if (isFinalTimeKnown)
            return;

        isFinalTimeKnown = true;
        TimerText.Text = RacingGameUI.FormatRaceTime(seconds);
    }
}
