/*
 * Holds the data of one recorded race in its third format: metadata, driver, car and the run
 * itself, with the opponent kept beside them. The nested classes are plain containers that
 * AsyncReplayRecorder fills in GenerateReplay; only ReplayCarData.Of does work of its own, turning
 * a car body and its parts into IDs and levels. The run sits in Game, which combines the track and
 * the summed-up times with the key frames and the wheelie in Race.
 */
using PDLX.GameData;
using PDLX.Menu.Garage.Model;
using PDLX.RaceEvents;

namespace PDLX.AsyncMultiplayer;

/// <summary>A recorded race as it is stored and sent. The names of all fields are part of the format.</summary>
public sealed class AsyncReplayV3 : IAsyncReplay
{
    /// <summary>
    /// Written into the metadata by the recorder. It has to change together with the format, as the
    /// version is what tells replays apart.
    /// </summary>
    public const int VersionValue = 3;

    public ReplayMetaData MetaData { get; set; } = new();

    public ReplayPlayerData Player { get; set; } = new();

    /// <summary>Whose recorded race this one was run against. It never leaves this device as part of the replay.</summary>
    [NotSerialized]
    public ReplayOpponentData? Opponent { get; set; }

    public ReplayCarData Car { get; set; } = new();

    public ReplayGameData Game { get; set; } = new();

    /// <summary>
    /// Answers with the version stored in the data and not with VersionValue, so it is 0 until the
    /// metadata has been filled.
    /// </summary>
    int IAsyncReplay.ReplayVersion => MetaData.ReplayVersion;

    public sealed class ReplayMetaData
    {
        public string? AppVersion { get; set; }

        public int ReplayVersion { get; set; }

        /// <summary>
        /// GenerateReplay leaves it null.
        /// </summary>
        public string? EventId { get; set; }

        public string? GameModeId { get; set; }

        /// <summary>
        /// UTC in the round-trip format "o", written with the invariant culture, so it does not
        /// depend on the device's language.
        /// </summary>
        public string? TimeRecorded { get; set; }

        /// <summary>Why nobody else may race against it; empty when they may.</summary>
        public string[] NotInsertIntoPoolReasons { get; set; } = [];
    }

    public class ReplayPlayerData
    {
        public string? Name { get; set; }

        public string? Id { get; set; }

        public string? Avatar { get; set; }

        public int Level { get; set; }

        public int Rank { get; set; }

        public string? GuildName { get; set; }

        public string? GuildLogo { get; set; }
    }

    public sealed class ReplayOpponentData : ReplayPlayerData
    {
        public string? GameId { get; set; }

        /// <summary>
        /// Taken from the opponent's own replay, so it counts from the launch as
        /// ReplayGameData.RaceTime does.
        /// </summary>
        public float RaceTime { get; set; }
    }

    public sealed class ReplayCarData
    {
        public string? Id { get; set; }

        public string? Type { get; set; }

        public ReplayPartData[] Parts { get; set; } = [];

        /// <summary>
        /// Keeps the order of the parts. A part without a part type gets a null Type but still its
        /// ID and level.
        /// </summary>
        public static ReplayCarData Of(VehicleBody body, IEnumerable<VehiclePartInstanceData> parts) =>
            new()
            {
                Id = body.ShortId,
                Type = VehicleClass.GetClass(body),
                Parts =
                [
                    .. parts.Select(static part => new ReplayPartData
                    {
                        Type = part.Part.PartType?.ID,
                        Id = part.Part.ID,
                        Level = part.Level,
                    }),
                ],
            };
    }

    public sealed class ReplayPartData
    {
        public string? Type { get; set; }

        public string? Id { get; set; }

        public int Level { get; set; }
    }

    public sealed class ReplayGameData
    {
        public ReplayTrackData Track { get; set; } = new();

        /// <summary>Seconds from the launch to the finish; -1 for a race that was not finished.</summary>
        public float RaceTime { get; set; }

        /// <summary>Seconds from green to the finish.</summary>
        public float TotalTime { get; set; }

        /// <summary>
        /// As reported by the race, and 0 if nothing was reported. A negative one keeps the replay
        /// out of the pool.
        /// </summary>
        public float ReactionTime { get; set; }

        /// <summary>Seconds from green to the launch.</summary>
        public float LaunchTime { get; set; }

        /// <summary>
        /// False unless set, which tells a missing launch time from one of 0 seconds.
        /// </summary>
        public bool HasLaunchTime { get; set; }

        public ReplayRaceData Race { get; set; } = new();

        /// <summary>
        /// The name of the RaceResult given to FinishRecording.
        /// </summary>
        public string? Resolution { get; set; }
    }

    public sealed class ReplayTrackData
    {
        public string? Id { get; set; }

        public RaceTrackCondition Condition { get; set; }

        public float ConditionWeight { get; set; }

        public float Altitude { get; set; }

        public float Azimuth { get; set; }
    }

    public sealed class ReplayRaceData
    {
        /// <summary>
        /// In the order of recording, beginning with the start frame. Neighbours may share a time,
        /// as the two launch frames do.
        /// </summary>
        public ReplayRaceKeyFrame[] Frames { get; set; } = [];

        public WheelieInformation WheelieInfo { get; set; } = new();
    }

    public record struct ReplayRaceKeyFrame
    {
        public string? Type { get; set; }

        /// <summary>Seconds since the recording began.</summary>
        public float Time { get; set; }

        public string? Rating { get; set; }

        /// <summary>The engine speed.</summary>
        public float MeterPosition { get; set; }

        public float CarPosition { get; set; }

        /// <summary>
        /// Degrees around the Y axis.
        /// </summary>
        public float CarRotation { get; set; }

        public float CarVelocity { get; set; }

        public float CarAcceleration { get; set; }
    }

    /// <summary>
    /// All zeros when the race had no wheelie. Time counts from the start of the recording, like
    /// that of the frames.
    /// </summary>
    public sealed class WheelieInformation
    {
        public float Time { get; set; }

        public float MaxAngle { get; set; }

        public float RiseTime { get; set; }

        public float SettleTime { get; set; }
    }
}
