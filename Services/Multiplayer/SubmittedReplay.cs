using System.Text;
using System.Text.Json;
using PDLX.Shared;

namespace PDLX.Server.Multiplayer;

/// <summary>As much of a version 3 replay as the server needs to judge it.</summary>
internal sealed record SubmittedReplay(
    SubmittedReplay.Format MetaData,
    SubmittedReplay.Driver Player,
    SubmittedReplay.Vehicle Car,
    SubmittedReplay.Run Game
)
{
    public const int Version = 3;
    public const int FastestMs = (int)(ReplayRules.FastestRunSeconds * 1000f);
    public const int SlowestMs = (int)(ReplayRules.SlowestRunSeconds * 1000f);

    // How far the arrival may be from the stated time. Slow devices measure the reaction late, and a car that is steered on the line rolls a
    // little.
    private const float MostSecondsEarly = 0.6f;
    private const float MostSecondsLate = 1.5f;

    public int TotalMs => (int)Math.Round(Game.TotalTime * 1000.0);

    /// <summary>Others see the driver's data even when they do not race against this run.</summary>
    /// <exception cref="RefusalException">It is malformed or too large.</exception>
    public static SubmittedReplay Read(JsonElement gameData)
    {
        var replay = ServiceJson.ReadInput<SubmittedReplay>(gameData, isRecord: true);
        var (player, game) = (replay.Player, replay.Game);
        string?[] texts = [player.Name, player.Id, player.Avatar, player.GuildName, player.GuildLogo, replay.Car.Id, game.Track.Id];
        return
            game.Race.Frames.Count > ReplayRules.MostFrames
            || texts.Any(static text => text?.Length > ReplayRules.LongestText)
            // Some characters take more room in an answer than in what the client sent.
            || ServiceJson.Write(gameData).Length > ReplayRules.MostBytes
            ? throw RefusalException.Invalid("The replay is too large.")
            : replay;
    }

    /// <summary>Judges a replay of the pool, which may have been stored under other rules.</summary>
    public static bool IsSound(string stored)
    {
        try
        {
            return Read(ServiceJson.ReadInput<JsonElement>(Encoding.UTF8.GetBytes(stored))).FindFault() is null;
        }
        catch (RefusalException)
        {
            return false;
        }
    }

    /// <returns>Why nobody should race against this run; null when it is sound.</returns>
    public string? FindFault()
    {
        if (MetaData.ReplayVersion != Version)
            return "Its version is not supported.";
        if (TotalMs is < FastestMs or > SlowestMs || Game.ReactionTime < 0f)
            return "Its times are out of range.";

        var frames = Game.Race.Frames.OfType<Frame>().ToArray();
        var launch = Array.Find(frames, static frame => frame.Type == "launchRpm");
        var finish = Array.Find(frames, static frame => frame.Type == "finish");
        if (launch is null || finish is null || Game.Race.Frames.Contains(null))
            return "It lacks the launch, the finish or another frame.";

        CarPositionKey[] keys =
        [
            .. frames
                .Where(static frame => frame.Type == "step")
                .Select(frame => new CarPositionKey(
                    frame.Time - launch.Time,
                    frame.CarPosition - launch.CarPosition,
                    frame.CarRotation,
                    frame.CarVelocity
                )),
        ];
        var wheelie = Game.Race.WheelieInfo ?? new Wheelie();
        if (
            ReplayRules.FindFault(Game.RaceTime, Game.ReactionTime, wheelie.MaxAngle, wheelie.RiseTime + wheelie.SettleTime, keys) is
            { } fault
        )
            return fault;

        // The game starts the car by its reaction time, and places it by its keys.
        var launchedAt = Game.ReactionTime - ReplayRules.FindTimeAt(keys, ReplayRules.StagingBeamMeters);
        var arrivedAt = launchedAt + ReplayRules.FindTimeAt(keys, ReplayRules.NearestFinishMeters);
        var isConsistent =
            Math.Abs(finish.Time - launch.Time - Game.RaceTime) <= ReplayRules.ToleranceSeconds
            && Math.Abs(Game.LaunchTime + Game.RaceTime - Game.TotalTime) <= ReplayRules.ToleranceSeconds
            && arrivedAt - Game.TotalTime is >= -MostSecondsEarly and <= MostSecondsLate;
        return isConsistent ? null : "Its times do not match its frames.";
    }

    internal sealed record Format(int ReplayVersion);

    internal sealed record Driver(
        string? Name = null,
        string? Avatar = null,
        int Level = 0,
        int Rank = 0,
        string? GuildName = null,
        string? GuildLogo = null,
        string? Id = null
    );

    internal sealed record Vehicle(string Id);

    internal sealed record Run(Place Track, float RaceTime, float TotalTime, float ReactionTime, float LaunchTime, Recording Race);

    internal sealed record Place(string Id);

    internal sealed record Recording(IReadOnlyList<Frame?> Frames, Wheelie? WheelieInfo = null);

    internal sealed record Wheelie(float MaxAngle = 0f, float RiseTime = 0f, float SettleTime = 0f);

    internal sealed record Frame(
        string? Type = null,
        float Time = 0f,
        float CarPosition = 0f,
        float CarRotation = 0f,
        float CarVelocity = 0f
    );
}
