namespace PDLX.AsyncMultiplayer;

/// <summary>Keeps out the replays of other players that no car could have driven, or with which a race would never end.</summary>
internal static class ReplayPlausibility
{
    private const float FastestRunSeconds = 3f;
    private const float SlowestRunSeconds = 60f;
    private const float LongestReactionSeconds = 5f;

    /// <summary>The last key lies a little before or behind the finish line at 304.8 m, and the car rolls on from there.</summary>
    private const float ShortestRunMeters = 295f;

    private const float SlowestFinishMetersPerSecond = 5f;

    /// <summary>By how much the last key may miss the stated race time.</summary>
    private const float ToleranceSeconds = 0.25f;

    /// <summary>A car that stands on its rear bumper.</summary>
    private const float SteepestWheelieDegrees = 90f;

    /// <param name="keys">At least one.</param>
    public static bool IsPlausible(AsyncReplayV3.ReplayGameData game, CarPositionKey[] keys) =>
        game.RaceTime is >= FastestRunSeconds and <= SlowestRunSeconds
        && Math.Abs(game.ReactionTime) <= LongestReactionSeconds
        && float.IsFinite(game.TotalTime + game.LaunchTime)
        && game.Race.WheelieInfo is null or { MaxAngle: >= 0f and <= SteepestWheelieDegrees }
        && Array.TrueForAll(keys, static key => float.IsFinite(key.Time + key.Position + key.Rotation + key.Velocity))
        && keys.Zip(keys.Skip(1)).All(static pair => pair.First.Time <= pair.Second.Time)
        && keys[^1] is { Position: >= ShortestRunMeters, Velocity: >= SlowestFinishMetersPerSecond }
        && Math.Abs(keys[^1].Time - game.RaceTime) <= ToleranceSeconds;
}
