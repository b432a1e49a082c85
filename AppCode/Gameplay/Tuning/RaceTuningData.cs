using Engine.Assets;

namespace PDLX.Gameplay.Tuning;

/// <summary>Numbers that hold for every race.</summary>
public sealed class RaceTuningData : DataAsset
{
    /// <summary>Cars are thrown about only above this speed, in metres per second.</summary>
    public float MinSpeedForLateralInstability { get; set; } = 20f;

    /// <summary>Seconds of game time from the player's finish to the results, at least.</summary>
    public float MinDelayAfterLocalPlayerFinish { get; set; } = 2f;

    /// <summary>The same from the second car's finish.</summary>
    public float MinDelayAfterOpponentFinish { get; set; } = 0.5f;

    // Each curve leads from (0, 0) to (1, 1): how much of its way a car has behind it after a share of its time.

    /// <summary>Also paces recorded races, which it must not bend.</summary>
    public AnimationCurve TimedBotTimeWarpCurve_Normal { get; set; } = AnimationCurve.Linear((0f, 0f), (1f, 1f));

    public AnimationCurve TimedBotTimeWarpCurve_FastStartSlowEnd { get; set; } = AnimationCurve.Smooth((0f, 0f), (0.5f, 0.53f), (1f, 1f));

    public AnimationCurve TimedBotTimeWarpCurve_SlowStartFastEnd { get; set; } = AnimationCurve.Smooth((0f, 0f), (0.5f, 0.47f), (1f, 1f));

    public AnimationCurve TimedBotTimeWarpCurve_FastStartFastEnd { get; set; } =
        AnimationCurve.Smooth((0f, 0f), (0.25f, 0.27f), (0.75f, 0.73f), (1f, 1f));

    public AnimationCurve TimedBotTimeWarpCurve_SlowStartSlowEnd { get; set; } =
        AnimationCurve.Smooth((0f, 0f), (0.25f, 0.23f), (0.75f, 0.77f), (1f, 1f));

    public List<AnimationCurve> TimedBotTimeWarpCurve_RandomList { get; set; } = [AnimationCurve.Linear((0f, 0f), (1f, 1f))];
}
