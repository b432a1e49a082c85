using Lattix.Saving;
using Lattix.Saving.Serialization;
using static PDLX.RaceEvents.RaceEventPoolSaveData;

namespace PDLX.RaceEvents;

/// <summary>The saved state of the current race and the record of all earlier ones.</summary>
public sealed class RaceResultSaveData : ReflectionSerializable
{
    /// <summary>The pool event of the current or last race; null once its result has been consumed.</summary>
    public RaceEvent? LastRaceEvent { get; set; }

    /// <summary>Identifies the current race in analytics.</summary>
    public string? LastRaceGUID { get; set; }

    public RaceResult LastRaceResult { get; set; }

    /// <summary>What the last victory paid, until the home page has shown it.</summary>
    public RewardData? LastRaceResultRewards { get; set; }

    public RacePerformanceData LastRacePerformanceData { get; private set; } = new();

    /// <summary>By car body ID.</summary>
    public Dictionary<string, VehicleRaceData> RacesPerVehicle { get; private set; } = [];

    /// <summary>Reported as a forfeit if it is still here at the next start.</summary>
    public PendingAnalyticsData? LastPendingAnalytics { get; set; }

    public RaceEventProgress? CurrentMultiRaceProgress { get; set; }

    /// <summary>By event ID.</summary>
    public Dictionary<string, RaceEventHistory> EventHistory { get; private set; } = [];

    public int ConsecutiveEventVictories { get; set; }

    /// <summary>Losses in a row against matched opponents.</summary>
    public int CurrentLossStreak { get; set; }

    public sealed class VehicleRaceData : ReflectionSerializable
    {
        /// <summary>A series counts once.</summary>
        public int Started { get; set; }

        public int Won { get; set; }

        public int Lost { get; set; }

        public int Quit { get; set; }

        /// <summary>Races that were interrupted by closing the game.</summary>
        public int Closed { get; set; }
    }

    public sealed class PendingAnalyticsData : ReflectionSerializable
    {
        public string? Event { get; set; }

        /// <summary>-1 until it is known, as is <see cref="ElapsedTime"/>.</summary>
        public double ReactionTime { get; set; }

        public double ElapsedTime { get; set; }

        public string? GUID { get; set; }

        public bool IsLicenseEvent { get; set; }

        public string? AvgFPS { get; set; }

        public int LossStreak { get; set; }
    }

    /// <summary>Game times; the default value means never.</summary>
    public sealed class RaceEventHistory : ReflectionSerializable
    {
        public DateTime LastCompleted { get; set; }

        public DateTime LastVictory { get; set; }
    }
}
