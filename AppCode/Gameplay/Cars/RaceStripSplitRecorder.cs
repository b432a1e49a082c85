/*
 * Turns position samples taken after physics steps into split times and a speed at the eighth
 * mile. NotifyElapsedClockStart must come first, since samples are ignored until the clock runs.
 * Every accepted sample is compared with the one before it, and a mark between the two is timed by
 * interpolation.
 */
namespace PDLX.Gameplay.Cars;

/// <summary>
/// Times a car at 60 feet, 330 feet and an eighth of a mile, exact within a step. It counts from where and when the car left
/// the staging beam. A result is 0 until there is one.
/// </summary>
public sealed class RaceStripSplitRecorder
{
    public const float SixtyFeetMeters = 18.29f;
    public const float ThreeThirtyFeetMeters = 100.58f;
    public const float EighthMileMeters = 201.17f;

    private double startTime;
    private float startZ;
    private Sample last;

    public bool IsElapsedClockActive { get; private set; }

    public float TimeTo60Feet { get; private set; }

    public float TimeTo330Feet { get; private set; }

    public float TimeToEighthMile { get; private set; }

    public float SpeedAtEighthMileMetersPerSecond { get; private set; }

    public void Reset()
    {
        // The start values and the last sample may stay, because they are read only while the
        // clock runs and starting it sets them anew.
        IsElapsedClockActive = false;
        TimeTo60Feet = TimeTo330Feet = TimeToEighthMile = SpeedAtEighthMileMetersPerSecond = 0f;
    }

    public void NotifyElapsedClockStart(double wallTime, float frontBumperWorldZ)
    {
        Reset();
        IsElapsedClockActive = true;
        startTime = wallTime;
        startZ = frontBumperWorldZ;
        last = new Sample(wallTime, frontBumperWorldZ, 0f);
    }

    public void RecordAfterPhysicsStep(double wallTime, float frontBumperWorldZ, float forwardSpeedAlongStripMps)
    {
        if (!IsElapsedClockActive)
            return;

        var now = new Sample(wallTime, frontBumperWorldZ, forwardSpeedAlongStripMps);
        // A speed at the last mark means that the splits are complete. The marks are tested
        // separately, so one long step can pass several.
        if (SpeedAtEighthMileMetersPerSecond == 0f)
        {
            if (TryCross(SixtyFeetMeters, now, out var sixtyFeet))
                TimeTo60Feet = TimeAt(now, sixtyFeet);
            if (TryCross(ThreeThirtyFeetMeters, now, out var threeThirtyFeet))
                TimeTo330Feet = TimeAt(now, threeThirtyFeet);
            if (TryCross(EighthMileMeters, now, out var eighthMile))
            {
                TimeToEighthMile = TimeAt(now, eighthMile);
                SpeedAtEighthMileMetersPerSecond = float.Lerp(last.Speed, now.Speed, eighthMile);
            }
        }

        last = now;
    }

    /// <param name="fraction">When in the step the car passed the distance, 0 to 1.</param>
    private bool TryCross(float distance, in Sample now, out float fraction)
    {
        var target = startZ + distance;
        // Without movement this divides by zero, which gives infinity or NaN for floats, not an
        // exception. The result is then false and the callers leave the fraction unused.
        fraction = Math.Clamp((target - last.Z) / (now.Z - last.Z), 0f, 1f);
        return now.Z > last.Z && last.Z < target && now.Z >= target;
    }

    /// <summary>
    /// Subtracts as double and only then narrows, which keeps precision when the clock is large.
    /// Steps at 100.00 and 100.02 with a fraction of 0.5 and a start at 92 give 8.01 s.
    /// </summary>
    private float TimeAt(in Sample now, float fraction) => (float)(last.Time + ((now.Time - last.Time) * fraction) - startTime);

    private readonly record struct Sample(double Time, float Z, float Speed);
}
