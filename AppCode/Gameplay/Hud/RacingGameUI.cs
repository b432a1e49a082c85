using Engine.UI.Controls;
using Engine.UI.Graphics;
using Lattix.DependencyInjection;
using PDLX.Gameplay.Cars;
using PDLX.Gameplay.Race;
using PDLX.RaceEvents;

namespace PDLX.Gameplay.Hud;

/// <summary>All that is shown over a race. It displays and forwards, and decides nothing.</summary>
public sealed class RacingGameUI : Component, IInjectOnLoad
{
    public event Action? NextCameraStyleButtonPressed;

    public SlingshotUIController SlingshotController { get; set; } = null!;

    /// <summary>Lies over the picture in slow motion.</summary>
    public Image BulletTimeGridImage { get; set; } = null!;

    /// <summary>Seconds with three decimals whose digits keep their places.</summary>
    public static string FormatRaceTime(float seconds) => throw new NotImplementedException();

    public void Initialize(RacingGameManager gameManager) => throw new NotImplementedException();

    public void ShowLoadingIndicator() => throw new NotImplementedException();

    public void SetDownloadingAssetsLoadingMessage() => throw new NotImplementedException();

    public void SetVehicle(
        PlayerCarController vehicle,
        HumanInputController? humanInputController,
        AbstractCarController? opponent,
        RaceEventOpponentModifier? opponentModifier) => throw new NotImplementedException();

    /// <param name="screenPosition">Pixels.</param>
    public bool IsScreenPositionInRacingInputDeadZone(Vector2 screenPosition) => throw new NotImplementedException();

    public void HideForPostGame() => throw new NotImplementedException();
}
