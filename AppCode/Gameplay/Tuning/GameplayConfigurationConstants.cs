using Lattix.GameData;
using PDLX.AsyncMultiplayer;
using PDLX.Gameplay.Timing;
using PDLX.Shared;

namespace PDLX.Gameplay.Tuning;

/// <summary>What a developer can change about races from the console. Read it through its manager each time.</summary>
public sealed class GameplayConfigurationConstants : DefaultGameplayConfigurationConstants
{
    /// <summary>Unless none, every launch gets this grade.</summary>
    public QTEResult CheatOverrideLaunchQTEResult { get; set; }

    /// <summary>Unless none, the car shifts by itself and every shift gets this grade.</summary>
    public QTEResult CheatOverrideShiftQTEResult { get; set; }

    public AsyncMPBacking AsyncMpBacking { get; set; }

    public bool TryToRaceAgainstAsyncReplays { get; set; } = true;

    public List<string>? ValidLocalAsyncReplays { get; set; }

    /// <summary>When set, this stored race is the opponent.</summary>
    public string? OverrideRemoteAsyncReplayId { get; set; }

    public int OverrideRemoteAsyncReplayVersion { get; set; } = 3;

    public bool EnableBoostEffects { get; set; } = true;

    public bool EnableHeatwave { get; set; } = true;

    public bool EnableExhaust { get; set; } = true;

    public bool EnableMotionBlur { get; set; } = true;

    public bool EnableTerrain { get; set; } = true;

    public bool EnableWorld { get; set; } = true;

    /// <summary>Holds the race before the player may pull back.</summary>
    public bool DisableLaunch { get; set; }

    /// <summary>The false start with this number disqualifies.</summary>
    public int MaxMulligans { get; set; } = 3;

    /// <summary>Seconds after green within which the player must launch.</summary>
    public float FalseStartDelay { get; set; } = 1f;

    /// <summary>How far a car rolls from its staged place until it breaks the beam, in metres.</summary>
    public float StagingBeamCrossDistance { get; set; } = ReplayRules.StagingBeamMeters;

    /// <summary>Seconds until the first light of the countdown, at least.</summary>
    public float MinTimeBeforeStart { get; set; } = 0.65f;

    public float MaxTimeBeforeStart { get; set; } = 1.9f;

    /// <summary>One amber light instead of three.</summary>
    public bool UseProTree { get; set; }

    public bool FreezePassiveRepair { get; set; }

    public bool SkipLoadRemoteAssets { get; set; }

    public bool AccessLockedMenuPages { get; set; }

    public TimedBotSettings TimedBot { get; set; } = new();

    public float VibrationScale { get; set; } = 1f;

    public List<int> ForcedPostPlayReplayCameraIndexes { get; set; } = [];

    /// <summary>Opponents that run to a set time.</summary>
    public sealed class TimedBotSettings
    {
        /// <summary>Every opponent is one.</summary>
        public bool Forced { get; set; }

        /// <summary>They stand in where there is no recorded race.</summary>
        public bool Enabled { get; set; }

        /// <summary>Seconds from green to the finish.</summary>
        public float TargetTime { get; set; } = 9f;

        /// <summary>Each opponent is up to this much faster or slower, in seconds.</summary>
        public float Variance { get; set; } = 0.5f;

        /// <summary>The reaction time of one whose pace tells none.</summary>
        public float TimeFudge { get; set; } = 0.03f;

        public TimeWarping TimeWarping { get; set; }
    }
}
