using Engine.Assets;
using Engine.Drawing;
using Lattix.Saving.Serialization;
using PDLX.GameData;
using PDLX.Gameplay.Cars;
using PDLX.Gameplay.Race;
using PDLX.SaveData;

namespace PDLX.Gameplay.PostPlayUI;

public sealed partial class PostPlayUIModel
{
    /// <param name="finishTime">Seconds from green; 0 for a car that never finished.</param>
    private static StatsPlayerInfo DescribeRun(AbstractCarController car, float finishTime)
    {
        return new StatsPlayerInfo
        {
            ReactionTime = car.ReactionTime,
            ElapsedTime = finishTime > 0f && car.FinalSpeedMetersPerSecond > 0f ? finishTime - car.ReactionTime : 0f,
            FinishTrapSpeedMetersPerSecond = car.FinalSpeedMetersPerSecond,
            TimeTo60Feet = car.StripSplits.TimeTo60Feet,
            TimeTo330Feet = car.StripSplits.TimeTo330Feet,
            TimeToEighthMile = car.StripSplits.TimeToEighthMile,
            SpeedEighthMileMetersPerSecond = car.StripSplits.SpeedAtEighthMileMetersPerSecond,
            Engine = FindPart("EngineBlock"),
            Intake = FindPart("Intake"),
            Drivetrain = FindPart("Drivetrain"),
            Electronics = FindPart("Electronics"),
        };

        VehiclePart? FindPart(string typeId) => car.VehicleSelection.Loadout?.FirstOrDefault(part => part.PartType?.ID == typeId);
    }

    /// <summary>The text comes from another player's device and may be anything.</summary>
    private static AvatarSelection? ReadAvatar(string? json) =>
        Engine.Json.JsonText.TryParseMap(json) is null
            ? null
            : ReflectionDeserializer.DeserializeFromJSON<AvatarSelection>(json!, allowInconsistentData: true);

    private StatsPlayerInfo DescribePlayer(RacingGameManager finished) =>
        DescribeRun(finished.PlayerHumanCar!, finished.PlayerHumanFinishTime) with
        {
            Winner = PlayerWon,
            Name = player.PlayerName,
            Level = player.Level,
            AvatarSelection = player.AvatarSelection,
        };

    private StatsPlayerInfo DescribeOpponent(RacingGameManager finished)
    {
        var driver = opponents.GetOpponentPlayerData();
        return DescribeRun(finished.PlayerAICar!, finished.PlayerAIFinishTime) with
        {
            Winner = !PlayerWon,
            Name = string.IsNullOrWhiteSpace(driver?.Name) ? "Opponent" : driver.Name,
            Level = Math.Max(1, driver?.Level ?? 1),
            AvatarSelection = ReadAvatar(driver?.Avatar),
            TeamName = driver?.GuildName,
        };
    }

    public sealed record WinLossInfo
    {
        public bool LocalPlayerWon { get; init; }

        /// <summary>The player left before green.</summary>
        public bool RedLight { get; init; }

        /// <summary>Seconds from green to the finish.</summary>
        public float LocalPlayerTime { get; init; }

        /// <summary>Counts from 1.</summary>
        public int CurrentRaceNumber { get; init; }

        public int TotalRaces { get; init; }

        public bool IsMultiRace => TotalRaces > 1;
    }

    /// <summary>Marks one showing of the replay; it carries nothing.</summary>
    public sealed record ReplayInfo;

    /// <param name="LeftPlayer">The local player.</param>
    /// <param name="RightPlayer">The opponent; null in a solo race.</param>
    public sealed record StatsInfo(StatsPlayerInfo LeftPlayer, StatsPlayerInfo? RightPlayer);

    /// <summary>One driver's race. Times are seconds; a figure that the car did not reach is 0.</summary>
    public sealed record StatsPlayerInfo
    {
        public bool Winner { get; init; }

        public string? Name { get; init; }

        public int Level { get; init; }

        /// <summary>Null shows the default pictures.</summary>
        public AvatarSelection? AvatarSelection { get; init; }

        public string? TeamName { get; init; }

        public AssetReference<Sprite>? TeamLogo { get; init; }

        /// <summary>Negative for a start before green.</summary>
        public float ReactionTime { get; init; }

        /// <summary>From the starting line to the finish line.</summary>
        public float ElapsedTime { get; init; }

        public float FinishTrapSpeedMetersPerSecond { get; init; }

        public float TimeTo60Feet { get; init; }

        public float TimeTo330Feet { get; init; }

        public float TimeToEighthMile { get; init; }

        public float SpeedEighthMileMetersPerSecond { get; init; }

        public VehiclePart? Engine { get; init; }

        public VehiclePart? Intake { get; init; }

        public VehiclePart? Drivetrain { get; init; }

        public VehiclePart? Electronics { get; init; }
    }
}
