using Lattix.GameData;
using PDLX.AsyncMultiplayer;
using PDLX.Gameplay.Cameras;
using PDLX.Gameplay.Tuning;
using PDLX.RaceEvents;

namespace PDLX.GameData;

/// <summary>The root of everything that the game knows before anybody plays. Remote configuration changes it by these names.</summary>
public sealed class AppConfiguration : EngineAppConfiguration
{
    public RaceEventDatabase RaceEvents { get; set; } = new();

    public RaceTrackDatabase RaceTracks { get; set; } = new();

    public RaceTuningData RaceTuningData { get; set; } = new();

    /// <summary>Null lets players wait for an opponent as long as it takes.</summary>
    public AsyncMultiplayerConfig? AsyncMultiplayerConfig { get; set; } = new();

    /// <summary>Null makes no difference between winners and losers.</summary>
    public LossStreakMatchmakingConfiguration? LossStreakMatchmaking { get; set; }

    public RacingGameCameraConfiguration RacingGameCameraConfig { get; set; } = new();

    /// <summary>How much speed a car loses per second once it has finished.</summary>
    public float PostRaceFinishLinearDamping { get; set; } = 0.4f;
}
