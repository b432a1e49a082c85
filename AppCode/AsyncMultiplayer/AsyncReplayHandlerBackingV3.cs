/*
 * Converts AsyncReplayV3 between JSON text and objects, checks it, and derives launch, shift and
 * finish keys, positions, the wheelie and the car from it. ConvertToReplay fills in missing
 * sections and limits texts, but IsValidReplay is what checks that the launch, step and finish
 * frames exist. Run it before the methods that look for a launch or finish frame, because they
 * throw when there is none. After parsing, only UpdatePlayerData changes a replay.
 */
using Engine.Json;
using Lattix.Util.Collections;
using PDLX.GameData;
using PDLX.Gameplay.Cars;
using PDLX.Gameplay.Timing;
using PDLX.Menu.Garage.Model;
using PDLX.RaceEvents;
using PDLX.Shared;
using Frame = PDLX.AsyncMultiplayer.AsyncReplayV3.ReplayRaceKeyFrame;

namespace PDLX.AsyncMultiplayer;

/// <summary>Reads and writes <see cref="AsyncReplayV3"/>. Replays come from other players, so it trusts nothing in them.</summary>
internal sealed class AsyncReplayHandlerBackingV3(AppConfiguration configuration) : IAsyncReplayHandlerBacking
{
    /// <summary>
    /// These names are compared with the type stored in each frame, so renaming a member of
    /// AsyncReplayFrameType would leave stored frames unrecognised.
    /// </summary>
    private const string LaunchKey = nameof(AsyncReplayFrameType.launchRpm);
    private const string StepKey = nameof(AsyncReplayFrameType.step);
    private const string ShiftKey = nameof(AsyncReplayFrameType.shift);
    private const string FinishKey = nameof(AsyncReplayFrameType.finish);

    /// <summary>Stands for the car itself among the parts.</summary>
    private const string BodyPartType = "VehicleBody";

    /// <summary>What servers are told when nobody else had driven the opponent's car.</summary>
    private const string BotId = "bot";

    private static readonly QTEResult[] Ratings = Enum.GetValues<QTEResult>();

    /// <summary>
    /// Missing Player, Car and Game sections become empty ones, so later code can read them without
    /// null checks; a missing Opponent stays null. One overlong text rejects the whole replay,
    /// while a missing text is accepted.
    /// </summary>
    public IAsyncReplay ConvertToReplay(string text)
    {
        var replay = JsonRecord.Read<AsyncReplayV3>(text);
        (replay.Player, replay.Car, replay.Game) = (replay.Player ?? new(), replay.Car ?? new(), replay.Game ?? new());
        var player = replay.Player;
        string?[] shown = [player.Name, player.Id, player.Avatar, player.GuildName, player.GuildLogo];
        return shown.All(static text => text is null || IsShort(text))
            ? replay
            : throw new FormatException("The replay has a text that is too long to show.");
    }

    public string ConvertToString(IAsyncReplay replay, bool prettyPrint) => JsonRecord.Write(replay, prettyPrint ? "\t" : null);

    public static JsonMap ConvertToJson(IAsyncReplay replay) => ToMap(replay);

    /// <summary>
    /// Lays separately supplied player data over what the replay recorded: the name comes from the
    /// top level, the rest from summaryPlayerData. Text that gives no map changes nothing.
    /// </summary>
    public void UpdatePlayerData(IAsyncReplay replay, string? playerData)
    {
        if (JsonText.TryParseMap(playerData) is not { } data)
            return;

        var player = V3(replay).Player;
        var summary = data.Get<JsonMap>("summaryPlayerData") ?? [];
        player.Name = TextOr(player.Name, data, "playerName");
        player.Level = NumberOr(player.Level, summary, "level");
        player.Avatar = TextOr(player.Avatar, summary, "AvatarSelection");
        player.Rank = NumberOr(player.Rank, summary, "rank");
        player.GuildName = TextOr(player.GuildName, summary, "clubhouseName");
        player.GuildLogo = TextOr(player.GuildLogo, summary, "clubhouseLogo");

        // Keeps the known text when the new one is missing, blank or too long, so a bad value
        // costs one field and not the replay.
        static string? TextOr(string? known, JsonMap data, string key) =>
            data.Get<string>(key) is { } text && !string.IsNullOrWhiteSpace(text) && IsShort(text) ? text : known;

        // Only numbers above 0 count, so a recorded level of 12 survives a supplied 0.
        static int NumberOr(int known, JsonMap data, string key) => data.Get<int>(key) is > 0 and var number ? number : known;
    }

    public ReplayPlayerData GetPlayerData(IAsyncReplay replay)
    {
        var player = V3(replay).Player;
        return new ReplayPlayerData
        {
            Name = player.Name,
            Avatar = player.Avatar,
            Level = player.Level,
            Rank = player.Rank,
            GuildName = player.GuildName,
            GuildLogo = player.GuildLogo,
        };
    }

    /// <summary>
    /// Without an opponent the ids become the bot id, the level 0 and the time 1 ms. A race that
    /// was neither won nor lost is sent as cancelled, even when it has no resolution.
    /// </summary>
    public AsyncMultiplayerSubmitGameParameters GetSubmitParameters(IAsyncReplay replay)
    {
        var (metaData, player, opponent, game) = (V3(replay).MetaData, V3(replay).Player, V3(replay).Opponent, V3(replay).Game);
        return new AsyncMultiplayerSubmitGameParameters
        {
            UserId = player.Id,
            ReplayVersion = metaData.ReplayVersion,
            Track = game.Track.Id,
            Vehicle = V3(replay).Car.Id,
            RaceTimeMs = ToMilliseconds(game.TotalTime),
            PlayerLevel = player.Level,
            EventId = metaData.EventId,
            InsertIntoPool = metaData.NotInsertIntoPoolReasons.Length == 0,
            Metadata = ToMap(metaData),
            GameData = ConvertToJson(replay),
            OpponentGameId = opponent?.GameId ?? BotId,
            OpponentAuthUserId = opponent?.Id ?? BotId,
            OpponentRaceTimeMs = opponent is null ? 1 : ToMilliseconds(opponent.RaceTime),
            OpponentLevel = opponent?.Level ?? 0,
            GameResolution = game.Resolution
                is nameof(RaceEventPoolSaveData.RaceResult.PlayerWon)
                    or nameof(RaceEventPoolSaveData.RaceResult.PlayerLost)
                ? "completed"
                : "cancelled",
        };

        // Rounds to the nearest millisecond where a bare cast would cut: 12.3456 s gives 12346,
        // not 12345.
        static int ToMilliseconds(float seconds) => (int)MathF.Round(seconds * 1000f);
    }

    public bool IsValidReplay(IAsyncReplay? replay)
    {
        // The pattern also fails on a null along the path, such as a car without an id, and caps
        // the frame count before the scans below.
        if (
            replay
            is not AsyncReplayV3
            {
                Car.Id.Length: > 0,
                Game: { Track: not null, Race: { Frames: { Length: <= ReplayRules.MostFrames } frames } } game,
            }
        )
            return false;

        var wheelie = GetWheelieInformation(replay);
        // Order matters: GetPositionKeys throws without a launch frame, so that check must come
        // before it. The sum of the two times is NaN or infinite if either is, so one test covers
        // both.
        return Has(LaunchKey)
            && Has(StepKey)
            && Has(FinishKey)
            && float.IsFinite(game.TotalTime + game.LaunchTime)
            && ReplayRules.FindFault(
                game.RaceTime,
                game.ReactionTime,
                wheelie.MaxAngle,
                wheelie.RiseDuration + wheelie.SettleDuration,
                GetPositionKeys(replay)
            )
                is null;

        bool Has(string type) => Array.Exists(frames, frame => frame.Type == type);
    }

    public TimeRatingPair GetLaunchKey(IAsyncReplay replay) => ToPair(FindFirst(replay, LaunchKey));

    public TimeRatingPair GetFinishKey(IAsyncReplay replay) => ToPair(FindFirst(replay, FinishKey));

    public TimeRatingPair[] GetShiftKeys(IAsyncReplay replay) =>
        [.. V3(replay).Game.Race.Frames.Where(static frame => frame.Type == ShiftKey).Select(ToPair)];

    /// <summary>
    /// A launch at 2.0 s and a shift at 4.5 s give 2.5; a race without shifts gives an empty array.
    /// </summary>
    public float[] GetShiftTimesSinceLaunch(IAsyncReplay replay)
    {
        var launch = GetLaunchKey(replay).Time;
        return [.. GetShiftKeys(replay).Select(shift => shift.Time - launch)];
    }

    public CarPositionKey[] GetPositionKeys(IAsyncReplay replay)
    {
        var launch = FindFirst(replay, LaunchKey);
        var steps = KeysOf(static frame => frame.Type == StepKey);
        return steps.Length > 0 ? steps : KeysOf(static frame => frame.Type is ShiftKey or LaunchKey);

        // Time and position are measured from the launch frame, so that frame maps to 0 and
        // earlier ones get negative times; rotation and velocity stay as recorded.
        CarPositionKey[] KeysOf(Func<Frame, bool> counts) =>
            [
                .. V3(replay)
                    .Game.Race.Frames.Where(counts)
                    .Select(frame => new CarPositionKey(
                        frame.Time - launch.Time,
                        frame.CarPosition - launch.CarPosition,
                        frame.CarRotation,
                        frame.CarVelocity
                    )),
            ];
    }

    public float GetReactionTime(IAsyncReplay replay) => V3(replay).Game.ReactionTime;

    public float GetLaunchTimeRelativeToGreen(IAsyncReplay replay) =>
        V3(replay).Game is { HasLaunchTime: true } game ? game.LaunchTime : GetReactionTime(replay);

    public float GetLaunchToFinishTime(IAsyncReplay replay) => V3(replay).Game.RaceTime;

    public VehicleSelectionData GetVehicleSelection(IAsyncReplay replay)
    {
        var car = V3(replay).Car;
        var bodies = configuration.Inventory.GetItems<VehicleBody>();
        // The replay's id need only be part of a catalogue id, and the first match wins. An empty
        // or missing id matches the first body, which is also the fallback for an unknown id.
        var body =
            Array.Find(bodies, body => body.ID.Contains(car.Id ?? "", StringComparison.Ordinal))
            ?? bodies.FirstOrDefault()
            ?? throw new InvalidOperationException("The catalogue has no car.");

        var loadout = new VehicleLoadout(body);
        foreach (var entry in car.Parts ?? [])
        {
            // Skips parts that the catalogue lacks or that have no type, so one unknown part
            // doesn't spoil the car.
            if (
                entry is null or { Type: BodyPartType }
                || configuration.Inventory.Get<VehiclePart>(entry.Id) is not { PartType: { } type } part
            )
                continue;
            // The loadout was built from the body, and a part of the same type must not replace
            // it.
            if (type != body.PartType)
                loadout[type] = part;
        }

        return new VehicleSelectionData { Loadout = loadout };
    }

    public WheelieInformation GetWheelieInformation(IAsyncReplay replay) =>
        V3(replay).Game.Race.WheelieInfo is { } wheelie
            ? new WheelieInformation(wheelie.Time, wheelie.MaxAngle, wheelie.RiseTime, wheelie.SettleTime)
            : new WheelieInformation();

    private static bool IsShort(string text) => text.Length <= ReplayRules.LongestText;

    /// <summary>
    /// Writes the record as text and parses that again, so the map has the same keys as the written
    /// JSON.
    /// </summary>
    private static JsonMap ToMap(object record) => (JsonMap)JsonText.Parse(JsonRecord.Write(record))!;

    private static AsyncReplayV3 V3(IAsyncReplay replay) => (AsyncReplayV3)replay;

    /// <exception cref="InvalidOperationException">There is no such frame.</exception>
    private static Frame FindFirst(IAsyncReplay replay, string type) => V3(replay).Game.Race.Frames.First(frame => frame.Type == type);

    private static TimeRatingPair ToPair(Frame frame) => new(frame.Time, GetRating(frame.Rating));

    /// <summary>
    /// Ignores case; a missing or unknown name gives the enum's zero value, the default that
    /// Array.Find returns.
    /// </summary>
    private static QTEResult GetRating(string? name) =>
        Array.Find(Ratings, rating => string.Equals(rating.ToString(), name, StringComparison.OrdinalIgnoreCase));
}
