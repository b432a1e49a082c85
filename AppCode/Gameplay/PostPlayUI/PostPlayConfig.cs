using Engine.Assets;

namespace PDLX.Gameplay.PostPlayUI;

/// <summary>When the cameras change while a race is shown again.</summary>
public sealed class PostPlayConfig : DataAsset
{
    /// <summary>
    /// Seconds from the launch at which the first four shots begin, and how many seconds before the end of the race the last one does.
    /// </summary>
    public List<float> CameraScheduleTimes { get; set; } = [-4f, -2f, 0f, 2f, 2f];

    /// <summary>The lead from which the cameras that look ahead at the opponent may be chosen.</summary>
    public float RaceOpponentAheadOnlyMinLeadMeters { get; set; } = 15f;

    // The first time a race is shown, the leader's place decides: metres from the start, and before the finish.

    public float UniversalLaunchToRaceDistanceMeters { get; set; } = 30f;

    public float UniversalRaceToFinishDistanceMeters { get; set; } = 30f;

    /// <summary>How long the camera takes to turn to a new leader; 0 jumps.</summary>
    public float UniversalRaceLeadSwapSmoothTime { get; set; } = 0.8f;

    // A close finish is shown slowly: metres before and behind the line, and how fast time runs there.

    public float PhotoFinishMaxGapSeconds { get; set; } = 0.5f;

    public float PhotoFinishSlowMoStartDistanceMeters { get; set; } = 2f;

    public float PhotoFinishSlowMoEndDistanceMeters { get; set; } = 2f;

    public float PhotoFinishSlowMoSpeed { get; set; } = 0.1f;
}
