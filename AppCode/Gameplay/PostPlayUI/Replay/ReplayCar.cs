using Engine.Bodies;
using PDLX.Gameplay.Cars;
using PDLX.Gameplay.Sounds;

namespace PDLX.Gameplay.PostPlayUI.Replay;

/// <summary>One car of the post-race replay: it takes recorded poses, and repeats the shakes, flames and engine sound of its run.</summary>
internal sealed class ReplayCar(AbstractCarController car, Body body)
{
    private const float RateTowardIdle = 10f;

    private readonly List<double> shiftTimes = [];
    private readonly EngineRpmHandler engine = new(car.VehicleConfig);
    private VehicleAudioPlayer? sound;
    private int nextShift;

    /// <summary>0 before the launch.</summary>
    private int gear;

    private bool hasLiftedOff;

    /// <summary>Game time; null until it is known.</summary>
    public double? FinishTime { get; set; }

    public CarPose Pose => new(body.Position, body.Rotation);

    /// <returns>Null for a race without this car.</returns>
    public static ReplayCar? Of(AbstractCarController? car) => car.OrNone() is { VehicleRb: { } body } ? new ReplayCar(car!, body) : null;

    public void RecordShift() => shiftTimes.Add(car.Clock.Time);

    public void ClearShifts() => shiftTimes.Clear();

    /// <summary>Lets the car idle at the line again.</summary>
    public void Rewind()
    {
        nextShift = 0;
        gear = 0;
        hasLiftedOff = false;
        engine.ResetToIdle();
        car.ClearSkidmarks();
        car.IdleShakeActive = true;

        sound ??= car.SceneObject.GetComponentInChildren<VehicleAudioPlayer>(includeInactive: true);
        sound?.ApplyReplaySpatialBlend();
        sound?.StopSustain();
        sound?.StartIdle();
        sound?.OverrideEngineRpm(engine.CurrentRpm);
    }

    public void Launch()
    {
        gear = 1;
        car.IdleShakeActive = false;
        car.TriggerShake(AbstractCarController.ShakeType.Launch);
        sound?.StopIdle();
        sound?.StartSustain();
    }

    /// <summary>Plays what happened between two game times, and ends in the given pose.</summary>
    public void Play(double from, double to, CarPose pose)
    {
        var hasFinished = to >= FinishTime;
        var isRacing = gear > 0 && !hasFinished;
        car.VFXController.SetRaceEffectsActive(isRacing);

        for (; nextShift < shiftTimes.Count && shiftTimes[nextShift] is var shift && shift <= to; nextShift++)
        {
            RunEngine(from, shift);
            Shift(isRacing);
            from = shift;
        }

        RunEngine(from, to);
        sound?.OverrideEngineRpm(engine.CurrentRpm);
        if (hasFinished && !hasLiftedOff)
        {
            hasLiftedOff = true;
            sound?.BeginPostRaceTransition();
        }

        body.IsKinematic = true;
        body.Position = pose.Position;
        body.Rotation = pose.Rotation;
    }

    /// <summary>Switches the effects and the engine off.</summary>
    public void Stop()
    {
        if (!car.IsAlive())
            return;

        car.VFXController.SetRaceEffectsActive(false);
        sound?.StopIdle();
        sound?.StopSustain();
        sound?.ClearEngineRpmOverride();
    }

    private void Shift(bool isRacing)
    {
        engine.ApplyShiftDrop(gear, floorMultiplier: 1f);
        gear++;
        if (isRacing)
            car.VFXController.BoostFlames(fromShift: true);
        car.TriggerShake(AbstractCarController.ShakeType.Shift);
    }

    private void RunEngine(double from, double to)
    {
        if (FinishTime <= to)
            engine.LerpTowardIdle((float)(to - from), RateTowardIdle);
        else
            engine.RampForGear(gear, (float)(to - from), floorMultiplier: 1f);
    }
}
