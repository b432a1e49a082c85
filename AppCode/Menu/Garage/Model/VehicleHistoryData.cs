using Lattix.Saving.Serialization;
using PDLX.Gameplay.Timing;
using static PDLX.RaceEvents.RaceEventPoolSaveData;

namespace PDLX.Menu.Garage.Model;

/// <summary>The race history of a car. Times are in seconds. What has not happened yet has a null best value and the zero date.</summary>
public sealed class VehicleHistoryData : ReflectionSerializable
{
    private static readonly int[] ReactionTimeBucketBoundsMs = [0, 50, 100, 500, 1000];

    public DateTime Acquired { get; set; }

    public DateTime FirstRaceStarted { get; set; }

    public DateTime FirstRaceFinished { get; set; }

    public DateTime LastRaceStarted { get; set; }

    public DateTime LastRaceFinished { get; set; }

    public Dictionary<RaceResult, int> RaceResults { get; private set; } = [];

    public int TotalRacesStarted { get; set; }

    public int TotalRacesFinished { get; set; }

    // From the launch to the finish

    public float? BestElapsedTime { get; set; }

    public float TotalElapsedTime { get; set; }

    // From green to the launch

    public float? BestReactionTime { get; set; }

    public float TotalReactionTime { get; set; }

    /// <summary>How many there were, by <see cref="GetReactionTimeBucketKey"/>.</summary>
    public Dictionary<int, int> ReactionTimes { get; private set; } = [];

    // From green to the finish

    public float? BestTotalTime { get; set; }

    public float TotalTotalTime { get; set; }

    public float BestTopSpeed { get; set; }

    // How launches and shifts were timed. The best engine speeds are shares of the ideal ones; the ideal angle is 0.

    public Dictionary<QTEResult, int> LaunchRPMs { get; private set; } = [];

    public float? BestLaunchRPM { get; set; }

    public Dictionary<QTEResult, int> LaunchAngles { get; private set; } = [];

    public float? BestLaunchAngle { get; set; }

    public Dictionary<QTEResult, int> Shifts { get; private set; } = [];

    public float? BestShift { get; set; }

    /// <summary>With a perfect launch and a perfect shift into every gear.</summary>
    public int PerfectRaces { get; set; }

    public int LongestWinStreak { get; set; }

    public int CurrentWinStreak { get; set; }

    /// <returns>The milliseconds from which the bucket counts.</returns>
    public static int GetReactionTimeBucketKey(float reactionTimeSeconds) =>
        ReactionTimeBucketBoundsMs.LastOrDefault(bound => reactionTimeSeconds * 1000f >= bound);
}
