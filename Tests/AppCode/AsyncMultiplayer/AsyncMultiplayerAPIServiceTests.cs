/*
 * Submits, fetches and searches for recorded races through the asynchronous multiplayer service,
 * with either a remote or a local backing. The constructor builds a game whose setup callback
 * registers a signed-in player, and the tests reach the service through that game. Most of them
 * begin with FindOpponent, which supplies a usable replay as well as being the call under test.
 * Tests that change the backing or the connection do so between these calls, because each call
 * works with the settings of that moment.
 */
using Lattix.GameData;
using Lattix.Util.Net.Services;
using PDLX.AsyncMultiplayer;
using PDLX.Gameplay.Cars;
using PDLX.Gameplay.Tuning;

namespace Tests.AppCode.AsyncMultiplayer;

public sealed class AsyncMultiplayerAPIServiceTests : IDisposable
{
    private readonly TestGame game;
    private TestServices services = null!;

    /// <summary>
    /// The services are made from the game's own test world, which is at hand only inside the
    /// callback. That is why the field starts as null! and is filled while the game is being
    /// constructed.
    /// </summary>
    public AsyncMultiplayerAPIServiceTests() =>
        game = new TestGame(game =>
        {
            services = new TestServices(game.Test);
            game.App.AddInstance<IAuthService>(services.SignIn("ada"));
        });

    private AsyncMultiplayerAPIService Multiplayer => game.Get<AsyncMultiplayerAPIService>();

    private GameplayConfigurationConstants Constants =>
        (GameplayConfigurationConstants)game.Get<GameplayConfigurationConstantsManager>().Constants;

    public void Dispose()
    {
        // The game goes first, while the services it was given still exist.
        game.Dispose();
        services.Dispose();
    }

    [Theory]
    [InlineData(AsyncMPBacking.Remote)]
    [InlineData(AsyncMPBacking.Local)]
    public void A_submitted_race_can_be_fetched_again(AsyncMPBacking backing)
    {
        // The opponent is found before the backing is switched, so both rows submit a replay that
        // was obtained in the same way.
        var replay = (AsyncReplayV3)FindOpponent().Replay!;
        Assert.NotEmpty(replay.Player.Name!);
        replay.Player.Id = "ada";
        Constants.AsyncMpBacking = backing;

        var pointer = game.Test.Await(Multiplayer.SubmitGameAsync(replay))!;
        var fetched = (AsyncReplayV3)game.Test.Await(Multiplayer.GetGameAsync(pointer.ReplayVersion, pointer.GameId, fromCheat: true))!;

        var replays = game.Get<AsyncReplayHandler>();
        // The position keys are compared rather than the replays, as the fetched replay is another
        // object.
        Assert.Equal(replays.GetPositionKeys(replay), replays.GetPositionKeys(fetched));
        Assert.NotEmpty(game.Test.Await(Multiplayer.GetNextGameMetadatasAsync("OldPenny", PerformanceGroup.Street, null))!);
    }

    [Fact]
    public void Bot_targets_arrive_in_seconds()
    {
        var found = FindOpponent(slowerBy: 6f);

        Assert.Equal(("none", null), (found.GameId, found.Replay));
        // The range also proves the unit: a time left in milliseconds would be in the thousands.
        Assert.InRange(Assert.Single(found.BotTargets!).TargetTime, 15f, 18f);
    }

    [Fact]
    public void Without_a_connection_the_answer_is_empty()
    {
        services.Connection.IsOnline = false;
        game.Test.ExpectError("failed to get next game");
        game.Test.ExpectError("network error: ");

        // A default result is expected, so a game id, replay or list of bot targets that slipped
        // in would fail the test.
        Assert.Equal(new AsyncMultiplayerAPIService.GetNextGameResult(), FindOpponent());
    }

    [Fact]
    public void An_opponent_of_many_megabytes_is_not_read()
    {
        // The body is well-formed JSON with a game id, and five million filler characters make it
        // large. A reader that ignored the size would find "large" as the id.
        services.Connection.Intercept = static _ => new HttpResponseMessage
        {
            Content = new StringContent($$"""{"gameInfo":{"gameID":"large"},"extra":"{{new string('x', 5_000_000)}}"}"""),
        };
        game.Test.ExpectError("failed to get next game");
        game.Test.ExpectError("calling endpoint nextGame");

        Assert.Null(FindOpponent().GameId);
    }

    [Fact]
    public void Local_games_stay_inside_their_folder_and_a_broken_file_is_skipped()
    {
        var replay = FindOpponent().Replay!;
        Constants.AsyncMpBacking = AsyncMPBacking.Local;
        var id = game.Test.Await(Multiplayer.SubmitGameAsync(replay))!.GameId;
        var folder = LocalAsyncMultiplayerAPIServiceBacking.GetGameDir();
        // With this folder in place, the prefix "game_" followed by the id used below would lead
        // through game_x and back to the saved game. The lookup must fail all the same.
        Directory.CreateDirectory(Path.Combine(folder, "game_x"));
        File.WriteAllText(Path.Combine(folder, "broken.json"), "{ nonsense");

        // Several searches in a row give the broken file more than one chance to be picked.
        Assert.All(Enumerable.Range(0, 6), _ => Assert.NotNull(FindOpponent().Replay));
        Assert.Throws<FileNotFoundException>(() =>
            game.Test.Await(Multiplayer.Backing.GetGameAsync(3, $"x/../game_{id}", fromCheat: true))
        );
    }

    private AsyncMultiplayerAPIService.GetNextGameResult FindOpponent(float slowerBy = 0f) =>
        game.Test.Await(Multiplayer.GetNextGameAsync("OldPenny", PerformanceGroup.Street, null, 0.5f, slowerBy));
}
