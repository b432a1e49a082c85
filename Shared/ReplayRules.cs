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

    /// <summary>How far a car drives until it leaves the staging beam, where its reaction time is measured.</summary>
    public const float StagingBeamMeters = 0.2032f;

    /// <summary>A car that was launched at an angle touches the finish line a little sooner.</summary>
    public const float NearestFinishMeters = 303f;

    private const float LongestReactionSeconds = 5f;
    private const float LongestWheelieSeconds = 60f;
    private const float FastestMetersPerSecond = 200f;

    /// <summary>The last key lies a little before or behind the finish line at 304.8 m, and the car rolls on from there.</summary>
    private const float ShortestRunMeters = 295f;

    private const float SlowestFinishMetersPerSecond = 5f;

    /// <summary>How far from its place the first key may be. Some recordings begin a little after the launch.</summary>
    private const float FarthestStartMeters = 15f;

    /// <summary>What the slowest cars need from there to the line.</summary>
    private const float LastMetersSeconds = 0.5f;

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
            !keys.All(static key =>
                float.IsFinite(key.Time + key.Position + key.Rotation) && Math.Abs(key.Velocity) <= FastestMetersPerSecond
            ) || !keys.Zip(keys.Skip(1), IsPossibleStep).All(static possible => possible)
        )
            return "Its car jumps.";

        // In a race against it, the car waits where it was at its launch and drives the recorded way from there.
        var start = FindPositionAtLaunch(keys);
        return
            keys is [.., { Velocity: >= SlowestFinishMetersPerSecond } last]
            && Math.Abs(start) <= FarthestStartMeters
            && last.Position + start >= ShortestRunMeters
            && Math.Abs(last.Time - raceSeconds) <= ToleranceSeconds
            && FindTimeAt(keys, NearestFinishMeters - start) >= raceSeconds - LastMetersSeconds
            ? null
            : "Its car does not drive to the finish in the stated time.";
    }

    /// <summary>Seconds from the launch until the car has come so far; those of the last key when it never does.</summary>
    public static float FindTimeAt(IReadOnlyList<CarPositionKey> keys, float meters)
    {
        for (var i = 0; i < keys.Count; i++)
        {
            if (keys[i].Position < meters)
                continue;
            if (i == 0)
                return Math.Max(0f, keys[0].Time);

            var (from, to) = (keys[i - 1], keys[i]);
            return Math.Max(0f, float.Lerp(from.Time, to.Time, (meters - from.Position) / (to.Position - from.Position)));
        }

        return keys.Count == 0 ? 0f : Math.Max(0f, keys[^1].Time);
    }

    private static float FindPositionAtLaunch(IReadOnlyList<CarPositionKey> keys)
    {
        var after = keys.FirstOrDefault(static key => key.Time >= 0f);
        var before = keys.LastOrDefault(static key => key.Time < 0f, after);
        return before.Time < 0f ? float.Lerp(before.Position, after.Position, before.Time / (before.Time - after.Time)) : after.Position;
    }

    private static bool IsPossibleStep(CarPositionKey from, CarPositionKey to) =>
        to.Time >= from.Time && Math.Abs(to.Position - from.Position) <= FastestMetersPerSecond * (to.Time - from.Time);
}
