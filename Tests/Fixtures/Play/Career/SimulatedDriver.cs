/*
 * Turns a skill's random mistakes into one timed run on the strip. Both public overloads add a
 * player car and pass it to the private one, which aims the launch, lets the race code run the car
 * to the finish and shifts from a callback. The reaction to green is added to the strip's time
 * afterwards, so it never affects the car itself.
 */
using PDLX.GameData;
using PDLX.Gameplay.Cars;
using PDLX.Gameplay.Timing;
using PDLX.Menu.Garage.Model;
using Tools.Trials;

namespace Tests.Play.Career;

/// <summary>Drives on a bare strip with the race code, and makes the mistakes of a skill.</summary>
public sealed class SimulatedDriver(TrialStrip strip, Skill skill)
{
    private static Random Random => SeededRandom.Shared;

    /// <summary>Drives the selected car with its wear and its abilities.</summary>
    public Run Drive(GarageController garage)
    {
        garage.UpdateStats();
        var selection = garage.VehicleSelection;
        var car = strip.AddCar<PlayerCarController>(
            selection.VehicleBody!.VehicleConfiguration!,
            VehicleGameplayStats.FromSelection(selection)
        );
        car.RaceStats.SetPostProcessContext(garage.StatsContext);
        return Drive(car);
    }

    public Run Drive(VehicleBody body, VehicleGameplayStats stats) =>
        Drive(strip.AddCar<PlayerCarController>(body.VehicleConfiguration!, stats));

    private Run Drive(PlayerCarController car)
    {
        var launch = AimLaunch(car);
        var shifts = new List<ShiftData>();
        // One draw holds until the shift is made; drawing anew at each call would make the
        // threshold jump about.
        var lateSeconds = skill.Shift.Draw(Random);
        car.Shifted += shifts.Add;
        car.PerformLaunch(launch);
        return new Run(Math.Max(0f, skill.Release.Draw(Random)) + (float)strip.RunToFinish(car, ShiftWhenDue), launch, shifts);

        void ShiftWhenDue()
        {
            var gear = car.VehicleConfig.GetGearBehavior(car.CurrentGear);
            // Being 0.1 s late in a gear that gains 2000 rpm per second adds 200 rpm to the
            // prompt. The cap keeps a very late shift within the engine's limit, and a negative
            // draw shifts early, though only once ShouldShift holds.
            var dueRpm = Math.Min(car.VehicleConfig.MaxEngineRPM, gear.ShiftPromptRPM + (lateSeconds * gear.RpmGainPerSecond));
            if (!car.ShouldShift || car.CurrentRPM < dueRpm)
                return;

            car.PerformShift();
            lateSeconds = skill.Shift.Draw(Random);
        }
    }

    private LaunchData AimLaunch(PlayerCarController car)
    {
        var config = car.VehicleConfig;
        var window = config.BuildLaunchRpmWindow(car.RaceStats.CurrentStats);
        // An error of 0.01 with a factor of 2 and a limit of 8000 rpm moves the aim by 160 rpm.
        var aimed = config.MedianPerfectStartRPM + (skill.Pull.Draw(Random) * config.RevScaleFactor * config.MaxEngineRPM);

        // A launch that misses altogether is a false start, and the player tries again.
        var rpm = Math.Clamp(aimed, config.MinimumStartRPM + 1f, config.MaximumStartRPM - 1f);
        return new LaunchData(window.GetResult(rpm).Result, window, rpm, QTEResult.Perfect, 1f, 0f, 0f);
    }
}

/// <param name="Seconds">From green to the finish.</param>
public sealed record Run(float Seconds, LaunchData Launch, IReadOnlyList<ShiftData> Shifts);
