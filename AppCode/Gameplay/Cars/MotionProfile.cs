/*
 * Works out a driverless run as a chain of stretches with constant acceleration, then answers
 * questions about it. The constructor walks up the gears and extends the chain if it still falls
 * short of the distance. Each new stretch starts from the running totals, which read the last one
 * in the list. Lookups by time or by distance then find a stretch and solve within it, without
 * changing the list.
 */
namespace PDLX.Gameplay.Cars;

/// <summary>
/// How a car of some class and power would go down the strip without a driver: gear by gear, each with one acceleration.
/// </summary>
public sealed class MotionProfile
{
    private const float Tolerance = 0.0001f;

    private readonly List<MotionSegment> segments = [];

    /// <param name="distance">Metres to the end.</param>
    public MotionProfile(VehicleConfigurationData config, VehicleGameplayStats stats, float distance)
    {
        AddGears(config, stats, distance);
        // Gears can run out, or one can gain no engine speed, before the distance is covered. The
        // last gear's acceleration then carries on, so two stretches in a row can share a gear.
        if (segments.Count > 0 && TotalDistance < distance)
            AddLast(segments[^1].GearIndex, segments[^1].Acceleration, distance);
    }

    /// <summary>The stretches of the run in their order, one for each gear.</summary>
    public IReadOnlyList<MotionSegment> Segments => segments;

    public float TotalTime => segments.Count > 0 ? segments[^1].TimeEnd : 0f;

    public float TotalDistance => segments.Count > 0 ? segments[^1].DistanceEnd : 0f;

    public float EndSpeed => segments.Count > 0 ? segments[^1].VelocityEnd : 0f;

    /// <summary>The time after which a car has gone so far; 0 when it never does.</summary>
    public static float SolveTimeForDistance(float distance, float initialVelocity, float acceleration)
    {
        if (MathF.Abs(acceleration) < 0.000001f)
            return initialVelocity > 0.00001f ? distance / initialVelocity : 0f;

        // Solves distance = v * t + a * t² / 2 for t: 100 m from rest at 2 m/s² gives a root of
        // 20, so 10 s. The floor of 0 keeps the root real when a braking car would stop short.
        var discriminant = Math.Max(0f, (initialVelocity * initialVelocity) + (2f * acceleration * distance));
        return Math.Max(0f, (MathF.Sqrt(discriminant) - initialVelocity) / acceleration);
    }

    public (float Position, float Velocity) At(float time)
    {
        if (time <= 0f || segments.Count == 0)
            return default;
        if (time >= TotalTime)
            return (TotalDistance, EndSpeed);

        var segment = segments[FindSegment(time)];
        var elapsed = time - segment.TimeStart;
        var position = segment.DistanceStart + (segment.VelocityStart * elapsed) + (segment.Acceleration * elapsed * elapsed / 2f);
        return (Math.Min(position, TotalDistance), segment.VelocityStart + (segment.Acceleration * elapsed));
    }

    /// <summary>
    /// A time on a boundary belongs to the later stretch, and one past the end to the last. An
    /// empty list also gives 0, so At checks for that first.
    /// </summary>
    public int FindSegment(float time)
    {
        var index = 0;
        while (index < segments.Count - 1 && time >= segments[index + 1].TimeStart)
            index++;
        return index;
    }

    /// <summary>
    /// Beyond the end of the run this gives the total time.
    /// </summary>
    public float GetSecondsToReach(float distance)
    {
        if (distance <= 0f)
            return 0f;

        foreach (var segment in segments)
        {
            if (segment.DistanceEnd >= distance)
                return segment.TimeStart
                    + SolveTimeForDistance(distance - segment.DistanceStart, segment.VelocityStart, segment.Acceleration);
        }

        return TotalTime;
    }

    /// <summary>Each gear lasts until the engine asks for the next one, or until the car is as fast as the gear can be.</summary>
    private void AddGears(VehicleConfigurationData config, VehicleGameplayStats stats, float distance)
    {
        var rpm = config.MinIdleRPM;
        for (var gear = 1; gear <= config.MaxGears && TotalDistance < distance - Tolerance; gear++)
        {
            var behavior = config.GetGearBehavior(gear);
            if (behavior.RpmGainPerSecond <= 0f)
                return;

            // Idling at 1000 with a prompt at 7000 and a gain of 3000 per second, the gear lasts 2
            // s. A gear whose prompt is already passed is skipped and leaves the engine speed as
            // it was.
            var untilShift = (behavior.ShiftPromptRPM - rpm) / behavior.RpmGainPerSecond;
            if (untilShift <= 0f)
                continue;

            var acceleration = config.GetScaledAcceleration(behavior.Acceleration, stats);
            var untilTopSpeed = (config.GetScaledMaxSpeed(behavior.MaxSpeed, stats) - EndSpeed) / acceleration;
            var seconds = Math.Min(untilShift, Math.Max(0f, untilTopSpeed));
            // A gear that would pass the end is cut there, by solving for its time instead of
            // using the full duration.
            if (TotalDistance + (EndSpeed * seconds) + (acceleration * seconds * seconds / 2f) >= distance)
            {
                AddLast(gear, acceleration, distance);
                return;
            }

            Add(gear, acceleration, seconds);
            rpm = behavior.ShiftPromptRPM - behavior.RpmDropOnUpShift;
        }
    }

    private void AddLast(int gear, float acceleration, float distance) =>
        Add(gear, acceleration, SolveTimeForDistance(distance - TotalDistance, EndSpeed, acceleration));

    /// <summary>
    /// The arguments are evaluated before the list grows, so the totals still describe the previous
    /// stretch and the new one joins it without a gap.
    /// </summary>
    private void Add(int gear, float acceleration, float seconds) =>
        segments.Add(
            new MotionSegment(
                gear,
                TotalTime,
                TotalTime + seconds,
                TotalDistance,
                TotalDistance + (EndSpeed * seconds) + (acceleration * seconds * seconds / 2f),
                EndSpeed,
                EndSpeed + (acceleration * seconds),
                acceleration
            )
        );

    /// <summary>A stretch of constant acceleration.</summary>
    /// <param name="GearIndex">First gear is 1.</param>
    public readonly record struct MotionSegment(
        int GearIndex,
        float TimeStart,
        float TimeEnd,
        float DistanceStart,
        float DistanceEnd,
        float VelocityStart,
        float VelocityEnd,
        float Acceleration
    );
}
