/*
 * Runs a clock from the manager's start time until the player's own finishing time is known, then
 * freezes on that. Initialize must come before Refresh, because it stores the manager and
 * subscribes to the events that deliver the final time. Both paths write through Show.
 */
using System.Globalization;
using Engine.UI;
using Engine.UI.Graphics;
using PDLX.Gameplay.Race;
using PDLX.RaceEvents;
using RaceState = PDLX.Gameplay.Race.RacingGameManager.RaceState;

namespace PDLX.Gameplay.Hud;

/// <summary>Counts the seconds from green, and shows the time to beat in a run against the clock.</summary>
public sealed class RaceClockDisplay : UiComponent
{
    private const int LongestTime = 24;

    private RacingGameManager raceManager = null!;
    private bool isFinalTimeKnown;

    public required FigureText TimerText { get; set; }

    public required SceneObject TargetTime { get; set; }

    public required Label TargetTimeText { get; set; }

    public void Initialize(RacingGameManager gameManager)
    {
        raceManager = gameManager;
        // RaceOver counts only if the local player came first; otherwise the time comes from
        // SecondPlaceFinished.
        raceManager.RaceOver += (_, localPlayerFinishedFirst, duration) =>
        {
            if (localPlayerFinishedFirst)
                ShowFinalTime(duration);
        };
        raceManager.SecondPlaceFinished += ShowFinalTime;
    }

    public void ShowTarget(RaceEventOpponentModifier? opponent)
    {
        // The pattern also rules out null, so an active target implies that the opponent exists.
        TargetTime.IsActive =
            opponent is { Type: RaceEventOpponentModifier.OpponentType.NoOpponent } && float.IsFinite(opponent.OpponentTime);
        if (TargetTime.IsActive)
            TargetTimeText.Text = RacingGameUI.FormatRaceTime(opponent!.OpponentTime);
    }

    /// <summary>Called once a frame.</summary>
    public void Refresh()
    {
        if (isFinalTimeKnown || raceManager.CurrentRaceState < RaceState.Racing)
            return;

        // After a launch before green the clock stays at 0 until green.
        var seconds = raceManager.RaceStartTime > 0.0 ? Clock.Time - raceManager.RaceStartTime : 0.0;
        Show((float)seconds);
    }

    private void ShowFinalTime(float seconds)
    {
        if (isFinalTimeKnown)
            return;

        // From here on Refresh does nothing, and a second final time is ignored.
        isFinalTimeKnown = true;
        Show(seconds);
    }

    private void Show(float seconds)
    {
        // Formats on the stack, so no string is built each frame: 12.3456 becomes "12.346s" with a
        // decimal point. A text over 24 characters is not written.
        Span<char> text = stackalloc char[LongestTime];
        if (text.TryWrite(CultureInfo.CurrentCulture, $"{seconds:N3}s", out var length))
            TimerText.Show(text[..length]);
    }
}
