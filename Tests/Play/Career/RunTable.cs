using PDLX.Content.Data;
using PDLX.Gameplay.Cars;
using PDLX.Gameplay.Timing;

namespace Tests.Play.Career;

/// <summary>
/// Runs that the race code has driven, by class, power and skill. A month of races is drawn from it far faster than it could be driven.
/// Abilities that act during a race are left out.
/// </summary>
public sealed class RunTable
{
    private const int RunsPerCell = 12;

    /// <summary>Cars whose power differs by less than this factor share their runs.</summary>
    private const double PowerStep = 1.04;

    private readonly Dictionary<(PerformanceGroup, int Power, Skill), Run?[]> cells = [];

    public Run Draw(TrialStrip strip, VehicleConfigurationData carClass, VehicleGameplayStats stats, Skill skill)
    {
        var key = (carClass.PerformanceGroup, (int)Math.Round(Math.Log(stats.Power, PowerStep)), skill);
        var runs = cells.GetValueOrDefault(key) ?? (cells[key] = new Run[RunsPerCell]);
        return runs[SeededRandom.Shared.Next(RunsPerCell)] ??= Drive(strip, strip.AddCar<PlayerCarController>(carClass, stats), skill);
    }

    private static Run Drive(TrialStrip strip, PlayerCarController car, Skill skill)
    {
        var (config, random) = (car.VehicleConfig, SeededRandom.Shared);
        var window = config.BuildLaunchRpmWindow(car.RaceStats.CurrentStats);
        var aimed = config.MedianPerfectStartRPM + (skill.Pull.Draw(random) * config.RevScaleFactor * config.MaxEngineRPM);

        // A launch that misses altogether is a false start, and the player tries again.
        var rpm = Math.Clamp(aimed, config.MinimumStartRPM + 1f, config.MaximumStartRPM - 1f);
        var launch = new LaunchData(window.GetResult(rpm).Result, window, rpm, QTEResult.Perfect, 1f, 0f, 0f);
        var shifts = new List<ShiftData>();
        var lateSeconds = skill.Shift.Draw(random);
        car.Shifted += shifts.Add;
        car.PerformLaunch(launch);
        return new Run(Math.Max(0f, skill.Release.Draw(random)) + (float)strip.RunToFinish(car, ShiftWhenDue), launch, shifts);

        void ShiftWhenDue()
        {
            var gear = config.GetGearBehavior(car.CurrentGear);
            if (
                !car.ShouldShift
                || car.CurrentRPM < Math.Min(config.MaxEngineRPM, gear.ShiftPromptRPM + (lateSeconds * gear.RpmGainPerSecond))
            )
                return;

            car.PerformShift();
            lateSeconds = skill.Shift.Draw(random);
        }
    }
}

/// <param name="Seconds">From green to the finish.</param>
public sealed record Run(float Seconds, LaunchData Launch, IReadOnlyList<ShiftData> Shifts);
