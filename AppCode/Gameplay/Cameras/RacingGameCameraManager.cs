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
    public bool Loading { get; set; }

    /// <summary>The number that players see for a style.</summary>
    public static int GetCameraStyleOrder(RacingGameCameraStyleType style) => Math.Max(0, Array.IndexOf(RacingGameCameraStyleOrder, style)) + 1;

    public void Initialize(RacingGameManager gameManager, RacingGameComponents components)
    {
    }

    public void SetCars(PlayerCarController human, AbstractCarController? ai)
    {
    }

    public void UseStandardMotionBlur(bool useStandardMotionBlur)
    {
    }

    public void SetPreRaceBaseShake()
    {
    }

    public void SetRaceBaseShake()
    {
    }

    public void SetPostRaceBaseShake()
    {
    }

    public void TriggerStartRaceShake()
    {
    }

    public void TriggerShiftShake(ShiftData data)
    {
    }

    /// <param name="intensity">Negative for the usual one.</param>
    public void TriggerCameraShake(float intensity)
    {
    }

    public void ResetCameraShake()
    {
    }

    /// <summary>Takes over the style that the device remembers.</summary>
    public void UpdateCameraStyle()
    {
    }
}
