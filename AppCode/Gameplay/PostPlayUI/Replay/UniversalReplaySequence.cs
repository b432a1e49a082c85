namespace PDLX.Gameplay.PostPlayUI.Replay;

/// <summary>The three shots of a race's first replay, chosen by where the leader is. A close finish is shown in slow motion.</summary>
public sealed class UniversalReplaySequence(UniversalReplaySequence.Inputs inputs)
{
    public const int LaunchShot = 0;
    public const int RaceShot = 1;
    public const int FinishShot = 2;

    public bool IncludesPhotoFinish { get; } =
        IsPhotoFinish(inputs.HasOpponent, inputs.PlayerFinishTime, inputs.OpponentFinishTime, inputs.PhotoFinishMaxGapSeconds);

    // A photo finish is seen from the loser's side.
    public bool UsePhotoFinishOpponentSide => IncludesPhotoFinish && inputs.LocalPlayerWon;

    public bool UsePhotoFinishPlayerSide => IncludesPhotoFinish && !inputs.LocalPlayerWon;

    public static bool IsPhotoFinish(bool hasOpponent, float playerFinishTime, float opponentFinishTime, float photoFinishMaxGapSeconds) =>
        hasOpponent && Math.Abs(playerFinishTime - opponentFinishTime) <= photoFinishMaxGapSeconds;

    public int PickShot(float leaderDistanceFromStart, float trackLengthMeters) =>
        leaderDistanceFromStart < inputs.LaunchToRaceDistanceMeters ? LaunchShot
        : trackLengthMeters - leaderDistanceFromStart > inputs.RaceToFinishDistanceMeters ? RaceShot
        : FinishShot;

    /// <param name="leaderDistanceFromFinish">Negative past the line.</param>
    public float GetPlaybackSpeedMultiplier(float leaderDistanceFromFinish) =>
        IncludesPhotoFinish
        && leaderDistanceFromFinish <= inputs.PhotoFinishSlowMoStartDistanceMeters
        && -leaderDistanceFromFinish <= inputs.PhotoFinishSlowMoEndDistanceMeters
            ? inputs.PhotoFinishSlowMoSpeed
            : 1f;

    /// <summary>Finish times are seconds after the launch; the other numbers come from <see cref="PostPlayConfig"/>.</summary>
    public readonly record struct Inputs(
        bool HasOpponent,
        float PlayerFinishTime,
        float OpponentFinishTime,
        bool LocalPlayerWon,
        float LaunchToRaceDistanceMeters,
        float RaceToFinishDistanceMeters,
        float PhotoFinishMaxGapSeconds,
        float PhotoFinishSlowMoStartDistanceMeters,
        float PhotoFinishSlowMoEndDistanceMeters,
        float PhotoFinishSlowMoSpeed
    );
}
