/*
 * Takes in finished races and finds opponents for the next one. Submit checks a replay and stores
 * it through GameStore, with a performance group only if others may race against it. GetNextGame
 * draws a target time from the player's latest pooled runs and lets Matchmaking pick the closest
 * human or seeded run; failing that, it describes a bot. ListGames offers the same candidates
 * without a target, and ReadGame delivers one game by its ID. Handlers share nothing in memory:
 * what one request leaves for the next is in the database.
 */
using System.Globalization;
using System.Text.Json;
using System.Text.Json.Nodes;
using Engine.Maths;
using PDLX.Shared;

namespace PDLX.Server.Multiplayer;

/// <summary>Stores the races of players and offers them, beside those of the seeded rivals, to everybody else as opponents.</summary>
internal sealed class AsyncMultiplayerService : ILocalService
{
    private const int UnsoundReplayError = 1;
    /// <summary>
    /// At one half the logit in Matchmaking is zero, so the target is centred on the player's
    /// median time.
    /// </summary>
    private const double UsualWinRate = 0.5;
    private const double LargestModifierSeconds = 10.0;
    private const int MaxListedGames = 50;

    /// <summary>For a car that the seed does not know.</summary>
    private const int UnknownBeginnerMs = 10_000;

    public string ID => MultiplayerEndpoints.ServiceID;

    public void Configure(ServiceBuilder service)
    {
        service.Migrate(GameStore.Schema);
        service.OnPlayerDeleted(static (context, player) => new GameStore(context.Db).Erase(player));
        service.Get(MultiplayerEndpoints.NextGame).Handle(GetNextGame);
        service.Get(MultiplayerEndpoints.NextGameMetadatas).Handle(ListGames);
        service.Get(MultiplayerEndpoints.Game).Handle(static request => ReadGame(request, request.Query("gameID")));
        service.Post(MultiplayerEndpoints.SubmitGame).LimitBody(ReplayRules.MostBytes).Handle(request => Submit(request, service.Host));
    }

    private static object GetNextGame(ServiceRequest request)
    {
        var store = new GameStore(request.Db);
        // Drawn once before the loop, so that each retry looks for the same time.
        var targetMs = DrawTargetMs(request, store);
        // Read from the player's own stored games, of which GameStore keeps the latest 40, so an
        // opponent can come up again once that race has been dropped.
        var raced = store.GetOpponentGames(request.Player);
        // The candidates are queried again on each pass. Find takes an unsound human run out of
        // the pool and returns null, so the next pass no longer meets it and the loop comes to an
        // end.
        while (Matchmaking.Pick(FindCandidates(request, store).Where(run => !raced.Contains(run.GameId)), targetMs) is { } opponent)
        {
            // Otherwise it has just left the pool.
            if (!opponent.IsHuman || store.Find(opponent.GameId, request.Player) is not null)
                return ReadGame(request, opponent.GameId);
        }

        var group = request.QueryList("possiblePerformanceGroups").FirstOrDefault();
        // Without any requested track there is still one bot target, whose track is null.
        var tracks = request.QueryList("possibleTracks").DefaultIfEmpty();
        return new
        {
            UseBotOpponent = true,
            BotTargets = tracks.Select(track => new
            {
                Track = track,
                PerformanceGroup = group,
                TargetRaceTime = targetMs,
            }),
        };
    }

    private static object ListGames(ServiceRequest request)
    {
        var store = new GameStore(request.Db);
        var runs = FindCandidates(request, store).ToArray();
        CreateRandom(request).Shuffle(runs);
        var count = Math.Clamp(request.Query<int>("numGames"), 0, MaxListedGames);
        // The sort is stable, so human runs come first and the shuffled order holds within both
        // kinds. Take stops asking once it has enough, so Find unpacks and judges no more human
        // replays than the list needs.
        var listed = runs.OrderByDescending(static run => run.IsHuman)
            .Where(run => !run.IsHuman || store.Find(run.GameId, request.Player) is not null)
            .Take(count)
            .ToArray();
        return new { Games = listed.Select(static run => new { ReplayVersion = SubmittedReplay.Version, GameID = run.GameId }) };
    }

    private static object ReadGame(ServiceRequest request, string gameId)
    {
        // Stored games come before seeded ones. Another player's game outside the pool is not
        // found by the store and ends as not found, like an unknown ID.
        var (replay, playerData) =
            new GameStore(request.Db).Find(gameId, request.Player)
            ?? (
                RivalSeed.FindGame(gameId) is var (rival, run)
                    ? (run, WritePlayerData(new SubmittedReplay.Driver(rival.Name, rival.Avatar, rival.Level)))
                    : throw RefusalException.NotFound("There is no such game.")
            );
        return new
        {
            GameInfo = new { GameID = gameId, GameData = JsonNode.Parse(replay) },
            PlayerData = JsonNode.Parse(playerData),
            UseBotOpponent = false,
        };
    }

    private static object Submit(ServiceRequest request, string host)
    {
        var game = request.Body<Submission>();

        // The first race is driven before the player has an account, and names no user.
        if (!string.IsNullOrEmpty(game.UserID) && game.UserID != request.Player)
            throw RefusalException.Forbidden("Players may submit only their own races.");
        if (game.ReplayVersion != SubmittedReplay.Version)
            throw RefusalException.Invalid($"The replay version {game.ReplayVersion} is not supported.");

        var replay = SubmittedReplay.Read(game.GameData);
        var isForPool = game.InsertIntoPool == 1;
        // Only races meant for the pool are judged; a faulty one that is not is still stored for
        // its owner.
        if (isForPool && replay.FindFault() is { } fault)
            throw new RefusalException(UnsoundReplayError, $"The replay cannot be raced against. {fault}");

        var id = Guid.NewGuid().ToString("N");
        // A car that the seed does not know gets no group, so its race is kept but is neither
        // offered to others nor counted in the player's latest times.
        var group = isForPool ? RivalSeed.Shipped.Vehicles.GetValueOrDefault(replay.Car.Id)?.PerformanceGroup : null;
        // The replay is stored as the raw JSON received, since SubmittedReplay holds only the
        // fields that the server judges.
        new GameStore(request.Db).Add(
            new GameStore.NewGame(
                id,
                request.Player,
                replay.Car.Id,
                replay.Game.Track.Id,
                group,
                replay.TotalMs,
                game.OpponentGameID,
                WritePlayerData(replay.Player),
                game.GameData.GetRawText()
            )
        );
        return new
        {
            GameID = id,
            SubmittedDate = request.Now.ToString("O", CultureInfo.InvariantCulture),
            DownloadURL = $"https://{host}/{request.Route("app")}/{MultiplayerEndpoints.Game}?replayVersion={SubmittedReplay.Version}&gameID={id}",
        };
    }

    private static int DrawTargetMs(ServiceRequest request, GameStore store)
    {
        var vehicle = request.Query("currentVehicle");
        var winRate = request.OptionalQuery<double>("defaultWinRate") ?? UsualWinRate;
        var modifierSeconds = request.OptionalQuery<double>("racetimeModifier") ?? 0.0;
        // Both tests are written so that NaN fails them and is refused.
        if (winRate is not (>= 0.0 and <= 1.0) || !(Math.Abs(modifierSeconds) <= LargestModifierSeconds))
            throw RefusalException.Invalid("The win rate or the race time modifier is out of range.");

        var recent = store.GetLatestTimes(request.Player, vehicle, Matchmaking.RunsConsidered);
        // The median needs at least one time, so a player without pooled runs in this car starts
        // from its beginner time.
        if (recent.Count == 0)
            recent.Add(RivalSeed.Shipped.Vehicles.GetValueOrDefault(vehicle)?.BeginnerMs ?? UnknownBeginnerMs);
        // A modifier of -0.25 takes 250 ms off the target and so asks for a faster opponent.
        var targetMs = Matchmaking.DrawTargetMs(recent, winRate, CreateRandom(request)) + (int)(modifierSeconds * 1000.0);
        // Clamped after the modifier, to the range of total times that a pooled replay must keep.
        return Math.Clamp(targetMs, SubmittedReplay.FastestMs, SubmittedReplay.SlowestMs);
    }

    /// <summary>The runs of others that fit the request's groups, tracks and replay versions.</summary>
    private static IEnumerable<Candidate> FindCandidates(ServiceRequest request, GameStore store)
    {
        // Without the supported version there are no candidates, so GetNextGame falls back to a
        // bot and ListGames answers with an empty list.
        if (!request.QueryList("replayVersions").Contains($"{SubmittedReplay.Version}"))
            return [];

        var groups = request.QueryList("possiblePerformanceGroups");
        var tracks = request.QueryList("possibleTracks");
        // No groups means no candidates, while no tracks means any track. The pool is queried only
        // when the result is enumerated.
        return Matchmaking
            .FindRivals(groups)
            .Concat(groups.SelectMany(group => store.GetPool(group, exceptOwner: request.Player)))
            .Where(run => tracks.Length == 0 || tracks.Contains(run.Track));
    }

    /// <summary>
    /// Seeded from the request's time alone, so generators made for the same tick start alike.
    /// </summary>
    private static SeededRandom CreateRandom(ServiceRequest request) => new((ulong)request.Now.Ticks);

    /// <summary>
    /// Serves submitted races and seeded rivals alike, so ReadGame answers in one shape; a rival
    /// has rank 0 and null clubhouse fields.
    /// </summary>
    private static string WritePlayerData(SubmittedReplay.Driver driver) =>
        new JsonObject
        {
            ["playerName"] = driver.Name,
            ["summaryPlayerData"] = new JsonObject
            {
                ["level"] = driver.Level,
                ["rank"] = driver.Rank,
                ["AvatarSelection"] = driver.Avatar,
                ["clubhouseName"] = driver.GuildName,
                ["clubhouseLogo"] = driver.GuildLogo,
            },
        }.ToJsonString();

    private sealed record Submission(
        string? UserID,
        int ReplayVersion,
        int InsertIntoPool,
        JsonElement GameData,
        string? OpponentGameID = null
    );
}
