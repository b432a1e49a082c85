using Lattix.DependencyInjection;
using PDLX.Gameplay.Cars;
using PDLX.Gameplay.Race;
using PDLX.Gameplay.Timing;
using PDLX.Shared;

namespace PDLX.Gameplay.Cameras;

/// <summary>Films the race: shots by phase and by the player's taste, with shakes, sway and blur.</summary>
public sealed class RacingGameCameraManager : Component, IInjectOnLoad
{
    public const string RacingGameCameraStyleKey = "RacingGameCameraStyle";

    /// <summary>What the player can choose from.</summary>
    private static readonly RacingGameCameraStyleType[] RacingGameCameraStyleOrder = [RacingGameCameraStyleType.Dynamic, RacingGameCameraStyleType.Follow];

    /// <summary>While the cars are on their way.</summary>
    public bool Loading { set => throw new NotImplementedException(); }

    /// <summary>The number that players see for a style.</summary>
    public static int GetCameraStyleOrder(RacingGameCameraStyleType style) => Math.Max(0, Array.IndexOf(RacingGameCameraStyleOrder, style)) + 1;

    public void Initialize(RacingGameManager gameManager, RacingGameComponents components) => throw new NotImplementedException();

    public void SetCars(PlayerCarController human, AbstractCarController? ai) => throw new NotImplementedException();

    public void UseStandardMotionBlur(bool useStandardMotionBlur) => throw new NotImplementedException();

    public void SetPreRaceBaseShake() => throw new NotImplementedException();

    public void SetRaceBaseShake() => throw new NotImplementedException();

    public void SetPostRaceBaseShake() => throw new NotImplementedException();

    public void TriggerStartRaceShake() => throw new NotImplementedException();

    public void TriggerShiftShake(ShiftData data) => throw new NotImplementedException();

    /// <param name="intensity">Negative for the usual one.</param>
    public void TriggerCameraShake(float intensity) => throw new NotImplementedException();

    public void ResetCameraShake() => throw new NotImplementedException();

    /// <summary>Takes over the style that the device remembers.</summary>
    public void UpdateCameraStyle() => throw new NotImplementedException();
}
