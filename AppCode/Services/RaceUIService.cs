using PDLX.Gameplay.Hud;

namespace PDLX.Services;

/// <summary>The way to the screens of the race: its heads-up display and its results.</summary>
public sealed class RaceUIService
{
    public event Action? NextCameraStyleButtonPressed;

    /// <summary>Null while no race is shown.</summary>
    public SlingshotUIController? SlingshotController => throw new NotImplementedException();

    public void SetGameUI(RacingGameUI gameUI) => throw new NotImplementedException();

    public void ClearGameUI() => throw new NotImplementedException();

    /// <summary>A press there works a control and does not shift.</summary>
    /// <param name="screenPosition">Pixels.</param>
    public bool IsScreenPositionInRacingInputDeadZone(Vector2 screenPosition) => throw new NotImplementedException();

    /// <summary>Ends when the player goes on.</summary>
    public Task ShowResultsAsync() => throw new NotImplementedException();
}
