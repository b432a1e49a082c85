using PDLX.GameData;
using PDLX.Gameplay.Cars;
using PDLX.Gameplay.Timing;
using PDLX.Menu.Garage.Model;

namespace Tools.Trials;

/// <summary>Finds out what good driving is worth: a car runs the strip driven perfectly, carelessly and in all ways between.</summary>
public static class BalanceTrial
{
    private const string Perfect = "perfect";
    private const string Good = "good";
    private const int ComputerRuns = 24;
    private const float MissedByRpm = 100f;

    /// <summary>A car as players begin with.</summary>
    public static VehicleGameplayStats Starter => VehicleGameplayStats.FromSelection(new VehicleSelectionData());

    /// <summary>The levels at which every car is tried.</summary>
    public static IReadOnlyList<int> Levels { get; } = [1, 5, 10];

    private static Play[] Plays { get; } =
    [
        new(Perfect, Perfect),
        new(Good, Perfect) { ShiftOff = static windows => (windows.PerfectWindow + windows.GoodWindow) / 4f },
        new("late", Good) { ShiftOff = static windows => (windows.GoodWindow + windows.Window) / 4f },
        new("early", Good) { ShiftOff = static windows => -windows.Window / 2f },
        new("missed", Good) { ShiftOff = static windows => (windows.Window / 2f) + MissedByRpm },
        new("lazy", Good) { WaitsForTopSpeed = true },
        new("low launch", Perfect) { LaunchOff = -0.5f },
        new("lower launch", "low launch") { LaunchOff = -1f },
        new("high launch", Perfect) { LaunchOff = 0.5f },
    ];

    /// <summary>A car with the default parts, and everything at one level.</summary>
    public static VehicleGameplayStats StatsOf(AppConfiguration catalogue, VehicleBody car, int level)
    {
        var parts = catalogue.VehiclePartsConfig.DefaultParts.Where(static part => part is not VehicleBody).Append(car);
        var tuned = parts.Select(part => new VehiclePartInstanceData(part, level, alreadySeen: true));
        return VehicleGameplayStats.FromContext(VehiclePartStatsCalculator.CalculateBaseStats(tuned, context: null));
    }

    /// <summary>The seconds that a perfect driver gains by raising the starter car and all its parts to a level.</summary>
    public static double GainOfUpgrades(TrialStrip strip, AppConfiguration catalogue, int level)
    {
        var car = catalogue.VehiclePartsConfig.DefaultParts.OfType<VehicleBody>().First();
        return SecondsAt(1) - SecondsAt(level);

        double SecondsAt(int tuning) =>
            Plays[0].Run(strip, strip.AddCar<PlayerCarController>(car.VehicleConfiguration!, StatsOf(catalogue, car, tuning)));
    }

    public static IReadOnlyList<TrialResult> Run(TrialStrip strip, VehicleConfigurationData carClass, VehicleGameplayStats stats)
    {
        var results = new Dictionary<string, TrialResult>();
        foreach (var play in Plays)
        {
            var seconds = play.Run(strip, strip.AddCar<PlayerCarController>(carClass, stats));
            results[play.Name] = new TrialResult(
                play.Name,
                seconds,
                play.Better,
                seconds - results.GetValueOrDefault(play.Better)?.Seconds ?? 0.0,
                IsAboutShifts: play.LaunchOff == 0f && play.Name != Perfect
            );
        }

        return [.. results.Values];
    }

    /// <summary>What computer drivers need on average, their reaction included.</summary>
    public static double RunComputers(TrialStrip strip, VehicleConfigurationData carClass, VehicleGameplayStats stats) =>
        Enumerable.Range(0, ComputerRuns).Average(_ => strip.RunToFinish(strip.AddComputer(carClass, stats)));

    /// <param name="Better">The play that must beat this one.</param>
    private sealed record Play(string Name, string Better)
    {
        /// <summary>Widths of the perfect window below or above it.</summary>
        public float LaunchOff { get; init; }

        /// <summary>How far from the ideal engine speed the driver shifts.</summary>
        public Func<QTEDifficulty, float> ShiftOff { get; init; } = static _ => 0f;

        /// <summary>The driver shifts only when the gear gives no more speed.</summary>
        public bool WaitsForTopSpeed { get; init; }

        public double Run(TrialStrip strip, PlayerCarController car)
        {
            var window = car.VehicleConfig.BuildLaunchRpmWindow(car.RaceStats.CurrentStats);
            var rpm = LaunchRpm(window);
            car.PerformLaunch(new LaunchData(window.GetResult(rpm).Result, window, rpm, QTEResult.Perfect, 1f, 0f, 0f));
            return strip.RunToFinish(car, () => Shift(car));
        }

        private float LaunchRpm(QTEWindowRange window) =>
            LaunchOff switch
            {
                0f => (window.PerfectWindowStart + window.PerfectWindowEnd) / 2f,
                < 0f => window.PerfectWindowStart + (LaunchOff * (window.PerfectWindowEnd - window.PerfectWindowStart)),
                _ => window.PerfectWindowEnd + (LaunchOff * (window.PerfectWindowEnd - window.PerfectWindowStart)),
            };

        private void Shift(PlayerCarController car)
        {
            if (!car.ShouldShift)
                return;

            var (config, gear) = (car.VehicleConfig, car.VehicleConfig.GetGearBehavior(car.CurrentGear));
            var isTime = WaitsForTopSpeed
                ? car.SpeedMetersPerSecond >= 0.99f * config.GetScaledMaxSpeed(gear.MaxSpeed, car.RaceStats.CurrentStats)
                : car.CurrentRPM >= gear.ShiftPromptRPM + ShiftOff(config.GetQTEDifficulty(car.RaceStats));
            if (isTime)
                car.PerformShift();
        }
    }
}

/// <param name="LostSeconds">How much slower it is than the next better play.</param>
/// <param name="IsAboutShifts">It differs from the better play in its shifts, not in its launch.</param>
public sealed record TrialResult(string Play, double Seconds, string Better, double LostSeconds, bool IsAboutShifts);
