using PDLX.Gameplay.Hud;
using PDLX.Gameplay.PostPlayUI;

namespace PDLX.Services;

/// <summary>Gives access to the heads-up display and the results of the current race.</summary>
public sealed class RaceUIService(PostPlayUIModel results)
{
    private RacingGameUI? gameUI;

    public event Action? NextCameraStyleButtonPressed;

    /// <summary>Null while no race is shown.</summary>
    public SlingshotUIController? SlingshotController => gameUI.OrNone()?.SlingshotController;

    public void SetGameUI(RacingGameUI gameUI)
    {
        ClearGameUI();
        this.gameUI = gameUI;
        gameUI.NextCameraStyleButtonPressed += ForwardCameraStyle;
    }

    public void ClearGameUI()
    {
        if (gameUI is not null)
            gameUI.NextCameraStyleButtonPressed -= ForwardCameraStyle;
        gameUI = null;
    }

    /// <summary>Whether a press there is for a control of the display, so that it must not shift.</summary>
    /// <param name="screenPosition">Pixels.</param>
    public bool IsScreenPositionInRacingInputDeadZone(Vector2 screenPosition) =>
        gameUI.OrNone()?.IsScreenPositionInRacingInputDeadZone(screenPosition) ?? false;

    /// <summary>Completes when the player continues.</summary>
    public Task ShowResultsAsync()
    {
        gameUI.OrNone()?.HideForPostGame();
        return results.DisplayResults();
    }

    private void ForwardCameraStyle() => NextCameraStyleButtonPressed?.Invoke();
}
