/*
 * Places a car along its lane from recorded keys and plays the recorded shifts and wheelie when
 * their times come. Follow reads the state for a time, moves the body relative to its start, and
 * hands over to PlayUntil once the launch has passed. The counters for shifts and wheelie make
 * effects play once per run, and BackToStart rearms them. Keys and shift times must be in
 * ascending order of time.
 */
using Engine.Bodies;
using PDLX.AsyncMultiplayer;
using PDLX.Gameplay.Opponents;
using PDLX.RaceEvents;
using PDLX.Shared;

namespace PDLX.Gameplay.Cars;

/// <summary>Another player's car, moved as it was recorded.</summary>
public sealed class ReplayCarController : GuidedCarController
{
    private CarPositionKey[] keys = [];
    private float[] shiftTimes = [];
    private int shiftsDone;
    private WheelieInformation? wheelie;
    private bool isWheelieDue;
    private float startHeading;

    /// <summary>At each recorded shift.</summary>
    public event Action? ShiftFlameTriggered;

    public override float TopSpeed => keys.Length == 0 ? 0f : keys.Max(static key => key.Velocity);

    public float RecordedReactionTimeFromReplay { get; private set; }

    public ReplayInputController? InputController { get; private set; }

    /// <summary>
    /// A time later than the last key selects that key.
    /// </summary>
    protected override float EndSpeed => GetPathSpeedAtReplayTime(float.MaxValue);

    /// <param name="getTime">From a moment of game time to the seconds since the recorded launch.</param>
    public void SetKeys(IEnumerable<CarPositionKey> recording, Func<double, float> getTime)
    {
        keys = [.. recording];
        SetPath(getTime);
    }

    public void SetShiftTimesSinceLaunch(float[]? seconds)
    {
        shiftTimes = seconds ?? [];
        // The count of shifts done refers to the old list, so it has to start again with the new
        // one.
        BackToStart();
    }

    public void SetWheelieInformation(WheelieInformation? wheelieInformation)
    {
        // Null leaves an earlier wheelie in place.
        if (wheelieInformation is null)
            return;

        wheelie = wheelieInformation;
        isWheelieDue = true;
    }

    public void SetInputController(ReplayInputController input) => InputController = input;

    public void SetRecordedReactionTimeFromReplay(float seconds) => RecordedReactionTimeFromReplay = seconds;

    /// <summary>Metres per second; 0 without keys.</summary>
    public float GetPathSpeedAtReplayTime(float timeSeconds) => keys.Length == 0 ? 0f : GetState(timeSeconds).Velocity;

    /// <summary>Where the recorded car was, between two keys if need be.</summary>
    /// <exception cref="ArgumentException">There are no keys.</exception>
    public CarPositionKey GetState(float time)
    {
        if (keys.Length == 0)
            throw new ArgumentException("no keys to select a position from");
        if (time <= keys[0].Time)
            return keys[0];
        if (time >= keys[^1].Time)
            return keys[^1];

        var (from, to) = FindKeys(time);
        // Keys at nearly the same time would make the division below blow up.
        if (from.Time.IsCloseTo(to.Time))
            return from;

        var amount = (time - from.Time) / (to.Time - from.Time);
        // At 2.1 s between keys at 2.0 and 2.5 s the amount is 0.2, so positions 10 and 15 give
        // 11. Rotation goes by the angle difference, since a plain blend from 350 to 10 degrees
        // would pass through 180.
        return new CarPositionKey(
            time,
            float.Lerp(from.Position, to.Position, amount),
            from.Rotation + (Smoothing.DeltaAngle(from.Rotation, to.Rotation) * amount),
            float.Lerp(from.Velocity, to.Velocity, amount)
        );
    }

    public override void SyncPathStartFromRigidbody()
    {
        base.SyncPathStartFromRigidbody();
        // Recorded rotations count from the heading at the start, so Follow adds this to them.
        startHeading = VehicleRb?.Rotation.ToEulerDegrees().Y ?? 0f;
    }

    protected override float Follow(Body body, float time)
    {
        if (keys.Length == 0)
            return 0f;
        // Past the last key the body is no longer placed, only released.
        if (time >= keys[^1].Time)
        {
            ReleaseVehicle();
            return EndSpeed;
        }

        var state = GetState(time);
        body.MoveTo(StartPosition + (Forward * state.Position), Rotations.AboutAxis(Vector3.UnitY, state.Rotation + startHeading));
        if (time > 0f)
            PlayUntil(time);
        return state.Velocity;
    }

    protected override void BackToStart()
    {
        base.BackToStart();
        shiftsDone = 0;
        isWheelieDue = wheelie is not null;
    }

    private void PlayUntil(float time)
    {
        TrySwitchEffectsOn();
        if (CurrentGear == 0)
            SetCurrentGear(1);
        // A long step can cover several shifts; this catches up with them in order and stops at
        // the first that is still to come.
        for (; shiftsDone < shiftTimes.Length && shiftTimes[shiftsDone] <= time; shiftsDone++)
            Shift();
        EngineRpm.RampForGear(CurrentGear, Clock.DeltaTime, floorMultiplier: 1f);

        // The wheelie cannot be null here, because the flag is set only when there is one.
        if (!isWheelieDue || time < wheelie!.Time)
            return;

        isWheelieDue = false;

        // What was recorded may be too steep for this car, whose tail would go into the road.
        var steepest = VehicleConfig.GetWheelieParameters(VehicleSelection, RaceTrackCondition.Clear).MaxAngle;
        TriggerWheelie(Math.Min(wheelie.MaxAngle, steepest), wheelie.RiseDuration, wheelie.SettleDuration);
        TriggerShake(ShakeType.Launch);
    }

    private void Shift()
    {
        // The drop belongs to the gear being left, so it must come before the gear changes.
        EngineRpm.ApplyShiftDrop(CurrentGear, floorMultiplier: 1f);
        SetCurrentGear(CurrentGear + 1);
        VFXController.BoostFlames(fromShift: true);
        TriggerShake(ShakeType.Shift);
        ShiftFlameTriggered?.Invoke();
    }

    /// <summary>
    /// Binary search for the first key at or after the time; it needs a time between the first and
    /// last key. With keys at 0, 1, 2 and 3 s, 1.5 s narrows to index 2 and returns the keys at 1
    /// and 2 s. Starting at 1 keeps the earlier index valid.
    /// </summary>
    private (CarPositionKey From, CarPositionKey To) FindKeys(float time)
    {
        var (low, high) = (1, keys.Length - 1);
        while (low < high)
        {
            var middle = (low + high) / 2;
            if (keys[middle].Time >= time)
                high = middle;
            else
                low = middle + 1;
        }

        return (keys[low - 1], keys[low]);
    }
}
