using Lattix.Saving.Serialization;
using PDLX.Gameplay.Timing;

namespace PDLX.RaceEvents;

/// <summary>How cleanly the current race is driven. It is saved, so that closing the game does not spare the car its wear.</summary>
public sealed class RacePerformanceData : ReflectionSerializable
{
    public bool InRace { get; set; }

    /// <summary>The engine speed at the launch was above the perfect window.</summary>
    public bool LateLaunch { get; set; }

    /// <summary>Shifts that were not perfect.</summary>
    public int LateShiftCount { get; set; }

    public void StartRace() => Reset(inRace: true);

    public void EndRace() => Reset(inRace: false);

    public void RecordLaunch(LaunchData launch) => LateLaunch |= launch.LaunchRPM > launch.RPMWindowRange?.PerfectWindowEnd;

    private void Reset(bool inRace)
    {
        InRace = inRace;
        LateLaunch = false;
        LateShiftCount = 0;
    }
}
