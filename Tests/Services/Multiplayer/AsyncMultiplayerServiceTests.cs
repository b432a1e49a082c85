/*
 * Submits recorded races to the asynchronous multiplayer service and checks which runs it offers
 * as opponents, which it refuses and who may see them. A test usually takes a valid run from
 * RunNear, alters its JSON, sends it with SubmitAsync and looks at the result through GetAsync or
 * DrawGamesAsync. Pack builds the stored form of a run, for a test that writes to the games table
 * past the checks of a submission. One test stands apart and compares the shipped seed with the
 * car catalogue and the replay code of the game.
 */
using System.IO.Compression;
using System.Net;
using System.Text.Json;
using System.Text.Json.Nodes;
using PDLX.AsyncMultiplayer;
using PDLX.Content.Data;
using PDLX.GameData;
using PDLX.Server.Multiplayer;
using PDLX.Server.Routing;

namespace Tests.Services.Multiplayer;

public sealed class AsyncMultiplayerServiceTests : IDisposable
{
    /// <summary>
    /// Fits the car that RunNear sets and the version that SubmitAsync states, so submitted runs
    /// can be found by this search.
    /// </summary>
    private const string Search = "currentVehicle=OldPenny&possiblePerformanceGroups=Street&replayVersions=3";

    /// <summary>Stands for an escaped half of a surrogate pair, which no string of .NET is written as.</summary>
    private const string HalfEmoji = "half an emoji";

    private readonly TestServer server = new();

    public void Dispose() => server.Dispose();

    [Fact]
    public void The_seed_fits_the_catalogue_and_the_game_accepts_its_runs()
    {
        using var test = new TestWorld();
        var catalogue = CatalogueLoader.Load();
        var replays = new AsyncReplayHandler(catalogue);
        var seed = RivalSeed.Shipped;

        // SetEquals looks both ways: a car that the seed lacks, one it has too many and one in
        // another performance group all fail.
        Assert.True(
            catalogue
                .Inventory.GetItems<VehicleBody>()
                .Select(static body => (body.ShortId, $"{body.VehicleConfiguration!.PerformanceGroup}"))
                .ToHashSet()
                .SetEquals(seed.Vehicles.Select(static car => (car.Key, car.Value.PerformanceGroup))),
            "The cars have changed. Run: dotnet run --project Tools/RivalSeed"
        );
        Assert.Distinct(seed.Rivals.Select(static rival => rival.Name));
        // Takes every 17th rival, beginning with the first, and leads its replay through the
        // game's own conversion and checks.
        Assert.All(
            seed.Rivals.Where(static (_, index) => index % 17 == 0),
            rival =>
            {
                var replay = replays.ConvertToReplay(RivalSeed.FindGame(rival.GameId)!.Value.Replay);
                Assert.True(replays.IsValidReplay(replay));
                Assert.Equal(rival.TotalMs, replays.GetSubmitParameters(replay).RaceTimeMs);
                Assert.Equal(5, replays.GetVehicleSelection(replay).Loadout!.Count());
            }
        );
    }

    [Fact]
    public async Task A_run_is_offered_to_other_players_once_and_never_to_its_driver()
    {
        // A time near the beginner's time of this car, so that bob, who has no runs yet, is
        // offered it within a few draws.
        var run = RunNear(RivalSeed.Shipped.Vehicles["OldPenny"].BeginnerMs);
        var id = (string)(await SubmitAsync("ada", run)).Body["gameID"]!;
        // After the restart the run can only come from the database.
        server.Restart();

        Assert.DoesNotContain(id, await DrawGamesAsync("ada"));
        Assert.Contains(id, await DrawGamesAsync("bob"));
        Assert.Equal("Driver", (string?)(await GetAsync("bob", $"game?replayVersion=3&gameID={id}")).Body["playerData"]!["playerName"]);

        // Naming the run as the opponent records that bob has raced it, which takes it out of his
        // later draws.
        await SubmitAsync("bob", run, opponent: id);
        Assert.DoesNotContain(id, await DrawGamesAsync("bob"));
    }

    [Theory]
    [InlineData(0.25)]
    [InlineData(0.5)]
    [InlineData(0.8)]
    public async Task A_player_wins_about_as_often_as_asked(double winRate)
    {
        const int Races = 120;
        var run = RunNear(9_200);
        // Gives the server a time of ada's to choose opponents by; the same run is what the loop
        // compares them with.
        await SubmitAsync("ada", run);

        var wins = 0;
        for (var race = 0; race < Races; race++)
        {
            var opponent = (await GetAsync("ada", $"nextGame?{Search}&defaultWinRate={winRate}")).Body["gameInfo"]!["gameData"]!;
            // A larger total time is a slower opponent, so it counts as a win; a tie does not.
            wins += (double)opponent["Game"]!["TotalTime"]! > (double)run["Game"]!["TotalTime"]! ? 1 : 0;
        }

        // The last argument is a tolerance. With 120 races the standard deviation is about 0.046
        // at a rate of 0.5, so 0.13 allows nearly three of them.
        Assert.Equal(winRate, (double)wins / Races, 0.13);
    }

    [Fact]
    public async Task Beyond_the_recorded_times_there_are_bot_targets()
    {
        // The modifier asks for a time that no recorded run comes near, so there is no game to
        // race, only a time to beat. One track is allowed, hence a single target.
        var answer = (await GetAsync("ada", $"nextGame?{Search}&possibleTracks=EmberFlats&racetimeModifier=6")).Body;

        Assert.Null(answer["gameInfo"]);
        var target = Assert.Single(answer["botTargets"]!.AsArray())!;
        Assert.Equal(("EmberFlats", "Street"), ((string?)target["track"], (string?)target["performanceGroup"]));
        Assert.InRange((int)target["targetRaceTime"]!, 15_000, 18_000);
    }

    [Theory]
    [InlineData("TotalTime", 1.3)]
    [InlineData("TotalTime", 5.0)]
    [InlineData("ReactionTime", 1e30)]
    [InlineData("ReactionTime", 3.0)]
    [InlineData("Track", null)]
    [InlineData("Race", null)]
    public async Task A_forged_run_is_refused(string field, double? value)
    {
        // The same run is accepted when unaltered, so the refusal is due to the one field that is
        // replaced. A null value is sent as a JSON null.
        var run = RunNear(9_200);
        run["Game"]![field] = value;

        Assert.Equal(HttpStatusCode.BadRequest, (await SubmitAsync("ada", run)).Status);
    }

    [Theory]
    [InlineData("launches and arrives before the stated time", 0.7, 0.0, 1.0)]
    [InlineData("waits halfway down the track", 0.0, 140.0, 0.08)]
    public async Task A_run_is_refused_whose_car(string fault, double secondsEarly, double startMeters, double share)
    {
        var run = RunNear(9_200);
        // Moves the stated launch and finish but not the key frames. With 0.7 the frames show the
        // car launching and arriving 0.7 seconds before the times stated.
        foreach (var time in (string[])["LaunchTime", "TotalTime"])
            run["Game"]![time] = (double)run["Game"]![time]! + secondsEarly;
        // Rewrites the positions as start plus a share of the old value: with 140 and 0.08, a
        // frame at 100 becomes 148, so the car seems to begin far down the track and hardly moves.
        // With 0 and 1 the positions stay as they were. A frame without a position counts as 0.
        foreach (var frame in run["Game"]!["Race"]!["Frames"]!.AsArray().Where(static frame => (string?)frame!["Type"] == "step"))
            frame!["CarPosition"] = startMeters + (share * (double)(frame["CarPosition"] ?? 0.0));

        Assert.True((await SubmitAsync("ada", run)).Status == HttpStatusCode.BadRequest, fault);
    }

    /// <summary>
    /// Each action alters a run in place. The 60,000 key frames are all null, as a new array of
    /// JsonNode holds nothing else. HalfEmoji is only a marker here, which SubmitAsync turns into
    /// the escaped half pair once the JSON is written.
    /// </summary>
    public static TheoryData<string, Action<JsonNode>> Excesses { get; } =
        new()
        {
            { "60,000 key frames", static run => run["Game"]!["Race"]!["Frames"] = new JsonArray([.. new JsonNode[60_000]]) },
            { "a long name", static run => run["Player"]!["Name"] = new string('x', 10_000) },
            { "a long team name", static run => run["Player"]!["GuildName"] = new string('x', 10_000) },
            { "megabytes", static run => run["Extra"] = new string('x', 2_000_000) },
            { "text that cannot be written again", static run => run["Extra"] = HalfEmoji },
        };

    [Theory]
    [MemberData(nameof(Excesses))]
    public async Task A_run_that_would_burden_the_games_of_others_is_refused(string excess, Action<JsonNode> add)
    {
        var run = RunNear(9_200);
        // Shows that the run is fine before the excess is added. It stays out of the pool, so the
        // limits are shown to hold for private runs too.
        Assert.Equal(HttpStatusCode.OK, (await SubmitAsync("ada", run, isForPool: false)).Status);

        add(run);

        var status = (await SubmitAsync("ada", run, isForPool: false)).Status;
        // Either status will do, since a large body may be stopped by its size before anyone looks
        // at the run.
        Assert.True(status is HttpStatusCode.BadRequest or HttpStatusCode.RequestEntityTooLarge, $"{excess}: {status}");
    }

    public static TheoryData<string, Action<JsonNode>> Unreadable { get; } =
        new()
        {
            { "the driver's ID is too long", static run => run["Player"]!["Id"] = new string('x', 600) },
            { "it names no version", static run => run.AsObject().Remove("MetaData") },
            { "it has another version", static run => run["MetaData"]!["ReplayVersion"] = 2 },
            { "its version has another name", static run => run["MetaData"] = new JsonObject { ["replayVersion"] = 3 } },
            { "a key frame is missing", static run => run["Game"]!["Race"]!["Frames"]!.AsArray().Add(null) },
            { "a wheelie never begins", static run => run["Game"]!["Race"]!["WheelieInfo"] = new JsonObject { ["RiseTime"] = 1e99 } },
            { "passing it on takes megabytes", static run => run["Extra"] = new string('<', 300_000) },
        };

    /// <summary>Nobody could race in a class whose best match is a run that the game cannot read.</summary>
    [Theory]
    [MemberData(nameof(Unreadable))]
    public async Task A_run_that_the_game_cannot_read_is_refused_and_no_longer_offered(string reason, Action<JsonNode> spoil)
    {
        var run = RunNear(RivalSeed.Shipped.Vehicles["OldPenny"].BeginnerMs);
        var id = (string)(await SubmitAsync("ada", run)).Body["gameID"]!;
        // The intact run has to be on offer first, or its absence at the end would prove nothing.
        Assert.Contains(id, await DrawGamesAsync("bob"));
        spoil(run);

        Assert.True((await SubmitAsync("ada", run)).Status == HttpStatusCode.BadRequest, reason);

        // Puts the spoiled run into the stored row directly, past the check that has just refused
        // it, so the code that offers games has to reject it by itself.
        await server.Server.RunAsync(context => context.Db.Execute($"UPDATE games SET replay = {Pack(run)} WHERE id = {id}"));
        Assert.DoesNotContain(id, (await GetAsync("bob", $"nextGameMetadatas?{Search}&numGames=50")).Body.ToString());
        Assert.DoesNotContain(id, await DrawGamesAsync("bob"));
    }

    [Fact]
    public async Task Runs_outside_the_pool_are_private_and_nobody_submits_for_another()
    {
        var id = (string)(await SubmitAsync("ada", RunNear(9_200), isForPool: false)).Body["gameID"]!;

        Assert.Equal(HttpStatusCode.OK, (await GetAsync("ada", $"game?gameID={id}")).Status);
        Assert.Equal(HttpStatusCode.NotFound, (await GetAsync("bob", $"game?gameID={id}")).Status);
        // The token is bob's while the body names ada, and the two have to agree.
        Assert.Equal(HttpStatusCode.Forbidden, (await SubmitAsync("bob", RunNear(9_200), claimedPlayer: "ada")).Status);
        Assert.Equal(HttpStatusCode.Unauthorized, (await GetAsync(null, $"nextGame?{Search}")).Status);
    }

    /// <summary>A seeded run, as if a player had driven it in the starter car.</summary>
    private static JsonNode RunNear(int totalMs)
    {
        // Picks the rival with the nearest time, so the run's real total is that rival's and may
        // differ a little from the one asked for.
        var rival = RivalSeed.Shipped.Rivals.MinBy(rival => Math.Abs(rival.TotalMs - totalMs))!;
        // Parsed anew on each call, so a test may alter its run without touching the seed or
        // another run.
        var run = JsonNode.Parse(RivalSeed.FindGame(rival.GameId)!.Value.Replay)!;
        run["Car"]!["Id"] = "OldPenny";
        run["Player"]!["Name"] = "Driver";
        return run;
    }

    private static byte[] Pack(JsonNode run)
    {
        using var packed = new MemoryStream();
        // Closing the packer writes the end of the Brotli data, so this has to happen before
        // ToArray.
        using (var packer = new BrotliStream(packed, CompressionLevel.Fastest))
            JsonSerializer.Serialize(packer, run);
        return packed.ToArray();
    }

    private async Task<List<string?>> DrawGamesAsync(string player)
    {
        var games = new List<string?>();
        // A draw without a game adds null and still counts, so the loop ends after six requests
        // whatever the server offers.
        while (games.Count < 6)
            games.Add((string?)(await GetAsync(player, $"nextGame?{Search}")).Body["gameInfo"]?["gameID"]);
        return games;
    }

    private Task<TestServer.Answer> GetAsync(string? player, string endpoint)
    {
        // The server's chance follows its clock.
        server.Clock.Advance(TimeSpan.FromSeconds(1));
        return server.SendAsync(HttpMethod.Get, "asyncmp2", endpoint, player);
    }

    /// <summary>
    /// The player decides the token and claimedPlayer the UserID in the body, so the two can be
    /// made to differ. The replacements work on the finished JSON text: one puts in an escaped half
    /// pair, the other turns escaped "&lt;" back into single characters to keep the body small.
    /// </summary>
    private Task<TestServer.Answer> SubmitAsync(
        string player,
        JsonNode run,
        bool isForPool = true,
        string opponent = "bot",
        string? claimedPlayer = null
    ) =>
        server.SendAsync(
            HttpMethod.Post,
            "asyncmp2",
            "submitGame",
            player,
            ServiceJson
                .Write(
                    new
                    {
                        UserID = claimedPlayer ?? player,
                        ReplayVersion = 3,
                        InsertIntoPool = isForPool ? 1 : 0,
                        GameData = run,
                        OpponentGameID = opponent,
                    }
                )
                .Replace(HalfEmoji, @"\ud83d")
                .Replace(@"\u003C", "<")
        );
}
