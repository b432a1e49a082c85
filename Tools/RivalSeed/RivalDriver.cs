using Engine.Maths;
using PDLX.AsyncMultiplayer;
using PDLX.Gameplay.Cars;
using PDLX.Gameplay.Opponents;
using PDLX.Gameplay.Timing;
using PDLX.Gameplay.Tuning;
using PDLX.RaceEvents;
using PDLX.Shared;
using Tools.Trials;
using static PDLX.AsyncMultiplayer.AsyncReplayV3;

namespace Tools.RivalSeeding;

/// <summary>Drives one race as a person would, a little late and a little off, and records it.</summary>
/// <param name="skill">From 0 for a first race to 1.</param>
internal sealed class RivalDriver(TrialStrip strip, float skill, SeededRandom random)
{
    /// <summary>Every step is kept while the car leaves the beam, where the reaction time is measured.</summary>
    private const int DenseSteps = 25;

    /// <summary>Afterwards one in so many; interpolating between them is off by about a centimetre.</summary>
    private const int SparseStepInterval = 4;

    private readonly List<ReplayRaceKeyFrame> frames = [];
    private readonly ReplayRaceData race = new();
    private PlayerCarController car = null!;
    private double launchedAt;
    private int steps;
    private float? shiftRpm;
    private double? shiftAt;

    public ReplayGameData Drive(PlayerCarController drivenCar)
    {
        car = drivenCar;
        car.DidFixedUpdate += OnStep;
        car.Shifted += shift => Record(AsyncReplayFrameType.shift, shift.Quality);
        car.FinishedRace += (_, _) => Record(AsyncReplayFrameType.finish);
        car.TriggeredWheelie += (angle, rise, settle) =>
            race.WheelieInfo = new()
            {
                Time = SinceLaunch(),
                MaxAngle = Round(angle),
                RiseTime = Round(rise),
                SettleTime = Round(settle),
            };

        Launch();
        var raceTime = Round(strip.RunToFinish(car, ShiftWhenDue));
        var releaseDelay = Round(random.Between(0f, 0.1f) + (Math.Abs(Error()) * float.Lerp(0.6f, 0.1f, skill)));
        race.Frames = [.. frames];
        return new ReplayGameData
        {
            RaceTime = raceTime,
            TotalTime = Round(releaseDelay + raceTime),
            ReactionTime = Round(releaseDelay + SecondsToBeam()),
            LaunchTime = releaseDelay,
            HasLaunchTime = true,
            Race = race,
            Resolution = nameof(RaceEventPoolSaveData.RaceResult.PlayerWon),
        };
    }

    private static float Round(double value, int digits = 3) => (float)Math.Round(value, digits);

    /// <summary>From -1 to 1, and mostly small.</summary>
    private float Error() => random.NextSingle() - random.NextSingle();

    /// <summary>Seconds; now and then a beginner misses the moment altogether.</summary>
    private float Hesitation() => random.NextSingle() < 0.3f * (1f - skill) ? random.Between(0.2f, 1.4f) : 0f;

    private float SinceLaunch() => Round(car.Clock.Time - launchedAt);

    private float SecondsToBeam() =>
        ReplayInputController.ComputeLaunchToBeamTime(
            [.. frames.Select(frame => new CarPositionKey(frame.Time, frame.CarPosition - frames[0].CarPosition, 0f, 0f))],
            new GameplayConfigurationConstants().StagingBeamCrossDistance
        );

    private void Launch()
    {
        var window = car.VehicleConfig.BuildLaunchRpmWindow(car.RaceStats.CurrentStats);
        var (middle, width) = (
            (window.PerfectWindowStart + window.PerfectWindowEnd) / 2f,
            window.PerfectWindowEnd - window.PerfectWindowStart
        );
        var rpm = middle + (Error() * width * float.Lerp(2.5f, 0.6f, skill));

        // A launch that misses altogether is a false start, and the driver tries again.
        if (window.GetResult(rpm).Result is QTEResult.None or QTEResult.Missed)
            rpm = middle;

        var launch = new LaunchData(window.GetResult(rpm).Result, window, rpm, QTEResult.Perfect, 1f, 0f, 0f);
        launchedAt = car.Clock.Time;
        car.PerformLaunch(launch);
        Record(AsyncReplayFrameType.launchRpm, launch.RPMResult);
    }

    private void ShiftWhenDue()
    {
        if (!car.ShouldShift)
            return;

        var window = car.VehicleConfig.GetQTEDifficulty(car.RaceStats).Window;
        var wanted = car.VehicleConfig.GetGearBehavior(car.CurrentGear).ShiftPromptRPM + (Error() * window * float.Lerp(0.9f, 0.1f, skill));
        shiftRpm ??= Math.Min(wanted, car.VehicleConfig.MaxEngineRPM);
        if (car.CurrentRPM >= shiftRpm)
            shiftAt ??= car.Clock.Time + Hesitation();
        if (!(car.Clock.Time >= shiftAt))
            return;

        shiftRpm = null;
        shiftAt = null;
        car.PerformShift();
    }

    private void OnStep()
    {
        // The steps near the line are all kept too, so that the track reaches it.
        var isNearFinish = car.GetFrontBumperWorldZ() > TrialStrip.LengthMeters - 8f;
        if (steps++ < DenseSteps || steps % SparseStepInterval == 0 || isNearFinish)
            Record(AsyncReplayFrameType.step);
    }

    private void Record(AsyncReplayFrameType type, QTEResult? rating = null) =>
        frames.Add(
            new ReplayRaceKeyFrame
            {
                Type = type.ToString(),
                Time = SinceLaunch(),
                Rating = rating?.ToString(),
                CarPosition = Round(car.VehicleRb!.Position.Z),
                CarRotation = Round(car.VehicleRb.Rotation.ToEulerDegrees().Y, digits: 1),
                CarVelocity = Round(car.VehicleRb.LinearVelocity.Z, digits: 1),
            }
        );
}
