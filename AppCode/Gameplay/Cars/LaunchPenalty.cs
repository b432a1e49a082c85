using PDLX.Gameplay.Timing;

namespace PDLX.Gameplay.Cars;

/// <summary>
/// The penalty for launching outside the perfect engine speed. It grows with the distance, measured in widths of the perfect window.
/// </summary>
public static class LaunchPenalty
{
    /// <summary>The share of the torque that is left.</summary>
    public static float GetTorqueMultiplier(VehicleConfigurationData config, LaunchData launch) =>
        launch.RPMPerfect
            ? 1f
            : GetWindowsOff(launch) switch
            {
                0f => 1f,
                < 0f and var below => config.UnderRevInstantPenalty * MathF.Pow(config.UnderRevDecayPerWindow, -below),
                var above => config.OverRevInstantTorquePenalty * MathF.Pow(config.OverRevDecayPerWindow, above),
            };

    /// <summary>How long the tyres spin on the spot when the engine turned too fast; null when they grip.</summary>
    public static float? GetWheelspinSeconds(VehicleConfigurationData config, LaunchData launch) =>
        GetWindowsOff(launch) is > 0f and var above
            ? config.WheelspinBaseSeconds + (above * config.WheelspinSecondsPerPerfectWindow)
            : null;

    private static float GetWindowsOff(LaunchData launch) =>
        launch.RPMWindowRange is { } window && window.PerfectWindowEnd > window.PerfectWindowStart
            ? window.DistanceFromPerfect(launch.LaunchRPM) / (window.PerfectWindowEnd - window.PerfectWindowStart)
            : 0f;
}
