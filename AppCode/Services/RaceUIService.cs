using PDLX.Gameplay.Hud;
using PDLX.Gameplay.PostPlayUI;

namespace PDLX.Services;

/// <summary>The way to the screens of the race: its heads-up display and its results.</summary>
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

    /// <summary>A press there works a control and does not shift.</summary>
    /// <param name="screenPosition">Pixels.</param>
    public bool IsScreenPositionInRacingInputDeadZone(Vector2 screenPosition) =>
        gameUI.OrNone()?.IsScreenPositionInRacingInputDeadZone(screenPosition) ?? false;

    /// <summary>Ends when the player goes on.</summary>
    public Task ShowResultsAsync()
    {
        gameUI.OrNone()?.HideForPostGame();
        return results.DisplayResults();
    }

    private void ForwardCameraStyle() => NextCameraStyleButtonPressed?.Invoke();
}
