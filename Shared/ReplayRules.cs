namespace PDLX.Shared;

/// <summary>What a recorded race may be like. The server stores no other, and the game races against no other.</summary>
public static class ReplayRules
{
    /// <summary>For the whole race as JSON.</summary>
    public const int MostBytes = 1024 * 1024;

    /// <summary>The slowest run has 3,000 steps.</summary>
    public const int MostFrames = 4000;

    /// <summary>For each text about the driver. The longest is the avatar, which is JSON.</summary>
    public const int LongestText = 512;

    public const float FastestRunSeconds = 3f;
    public const float SlowestRunSeconds = 60f;

    /// <summary>By how much the stated times may differ from those of the frames.</summary>
    public const float ToleranceSeconds = 0.25f;

    private const float LongestReactionSeconds = 5f;
    private const float LongestWheelieSeconds = 60f;
    private const float FastestMetersPerSecond = 200f;

    /// <summary>The last key lies a little before or behind the finish line at 304.8 m, and the car rolls on from there.</summary>
    private const float ShortestRunMeters = 295f;

    private const float SlowestFinishMetersPerSecond = 5f;

    /// <summary>A car that stands on its rear bumper.</summary>
    private const float SteepestWheelieDegrees = 90f;

    /// <param name="raceSeconds">From the launch to the finish.</param>
    /// <param name="wheelieDegrees">0 for a race without a wheelie.</param>
    /// <param name="wheelieSeconds">How long the wheelie takes.</param>
    /// <returns>Why nobody could race against such a run; null when it is sound.</returns>
    public static string? FindFault(
        float raceSeconds,
        float reactionSeconds,
        float wheelieDegrees,
        float wheelieSeconds,
        IReadOnlyList<CarPositionKey> keys
    )
    {
        if (
            raceSeconds is not (>= FastestRunSeconds and <= SlowestRunSeconds)
            || !(Math.Abs(reactionSeconds) <= LongestReactionSeconds)
            || wheelieDegrees is not (>= 0f and <= SteepestWheelieDegrees)
            || wheelieSeconds is not (>= 0f and <= LongestWheelieSeconds)
        )
            return "Its times or its wheelie are out of range.";
        if (
            !keys.All(static key => float.IsFinite(key.Time + key.Position + key.Rotation + key.Velocity))
            || !keys.Zip(keys.Skip(1), IsPossibleStep).All(static possible => possible)
        )
            return "Its car jumps.";

        return
            keys is [.., { Position: >= ShortestRunMeters, Velocity: >= SlowestFinishMetersPerSecond } last]
            && Math.Abs(last.Time - raceSeconds) <= ToleranceSeconds
            ? null
            : "Its car does not drive to the finish in the stated time.";
    }

    private static bool IsPossibleStep(CarPositionKey from, CarPositionKey to) =>
        to.Time >= from.Time && Math.Abs(to.Position - from.Position) <= FastestMetersPerSecond * (to.Time - from.Time);
}
