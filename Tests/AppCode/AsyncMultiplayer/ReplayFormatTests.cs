/*
 * Feeds one hand-written replay to AsyncReplayHandler and checks how it is parsed, validated,
 * turned into driving keys and prepared for submission. The tests change the text by replacing a
 * phrase before they convert it, so each starts from the same sound race. Reading and validating
 * are separate steps: some bad input already throws in ConvertToReplay, while other input converts
 * and is then turned down by IsValidReplay.
 */
using PDLX.AsyncMultiplayer;
using PDLX.Content.Data;
using PDLX.Gameplay.Timing;
using PDLX.Shared;

namespace Tests.AppCode.AsyncMultiplayer;

public sealed class ReplayFormatTests : IDisposable
{
    /// <summary>
    /// The replay is valid but holds an unknown part, a null part and a rating that does not exist,
    /// all of which must be tolerated. Tests edit it by exact text, so a phrase respelt here would
    /// make their Replace find nothing and leave the replay valid.
    /// </summary>
    private const string Replay = """
        {"MetaData":{"ReplayVersion":3},"Player":{"Name":"Ada","Id":"a1","Level":4},
        "Car":{"Id":"Hobnail","Parts":[{"Type":"EngineBlock","Id":"SundaySix","Level":2},{"Type":"VehicleBody","Id":"Vehicle_OldPenny"},{"Type":"Intake","Id":"gone"},null]},
        "Game":{"RaceTime":9.5,"TotalTime":12.3456,"ReactionTime":0.2,"Resolution":"PlayerLost","Race":{"Frames":[
        {"Type":"start","Time":0},{"Type":"launchRpm","Time":2,"Rating":"perfect","CarPosition":1},{"Type":"step","Time":2.5,"CarPosition":13,"CarRotation":359,"CarVelocity":40},
        {"Type":"shift","Time":4,"Rating":"nonsense"},{"Type":"step","Time":11.5,"CarPosition":305,"CarVelocity":60},{"Type":"finish","Time":11.5}]}}}
        """;

    /// <summary>
    /// Field initialisers run before the constructor body, so the world exists by the time the
    /// catalogue is loaded.
    /// </summary>
    private readonly TestWorld test = new();
    private readonly AsyncReplayHandler handler;

    public ReplayFormatTests() => handler = new AsyncReplayHandler(CatalogueLoader.Load());

    public void Dispose() => test.Dispose();

    [Fact]
    public void A_replay_tells_what_its_car_did()
    {
        var replay = handler.ConvertToReplay(Replay);

        Assert.True(handler.IsValidReplay(replay));
        Assert.Equal(new TimeRatingPair(2f, QTEResult.Perfect), handler.GetLaunchKey(replay));
        // The rating "nonsense" becomes None instead of failing the replay. The time is still the
        // recorded one, not counted from the launch.
        Assert.Equal([new TimeRatingPair(4f, QTEResult.None)], handler.GetShiftKeys(replay));
        // The shift at 4 less the launch at 2 gives 2.
        Assert.Equal([2f], handler.GetShiftTimesSinceLaunch(replay));
        // Times and positions count from the launch at time 2 and position 1: the first step
        // becomes 2.5 - 2 = 0.5 and 13 - 1 = 12, the second 11.5 - 2 = 9.5 and 305 - 1 = 304. A
        // rotation that is not given is 0.
        Assert.Equal([new CarPositionKey(0.5f, 12f, 359f, 40f), new CarPositionKey(9.5f, 304f, 0f, 60f)], handler.GetPositionKeys(replay));
        // The vehicle comes from the car's id, Hobnail, and not from the VehicleBody part, which
        // names another one. The unknown part and the null are left out.
        Assert.Equal(["Vehicle_Hobnail", "SundaySix"], handler.GetVehicleSelection(replay).Loadout!.Select(static part => part.ID));
    }

    /// <summary>
    /// Each row spoils one aspect of the sound replay. Replace changes each occurrence, so the
    /// "stop" row removes both steps. The "launchRPM" row shows that frame types are matched by
    /// case. The "Gone" rows keep the JSON well-formed by moving the content to a name that is not
    /// read.
    /// </summary>
    [Theory]
    [InlineData("it was not finished", "\"RaceTime\":9.5", "\"RaceTime\":-1")]
    [InlineData("there was no launch", "launchRpm", "launchRPM")]
    [InlineData("nobody knows where the car was", "\"step\"", "\"stop\"")]
    [InlineData("its car goes back in time", "{\"Type\":\"finish\"", "{\"Type\":\"step\",\"Time\":1},{\"Type\":\"finish\"")]
    [InlineData("its car is nowhere", "\"CarPosition\":13", "\"CarPosition\":1e99")]
    [InlineData("its driver never reacts", "\"ReactionTime\":0.2", "\"ReactionTime\":1e30")]
    [InlineData("its car never gets to the finish", "\"CarPosition\":305", "\"CarPosition\":13")]
    [InlineData(
        "its car is there long before",
        "{\"Type\":\"shift\"",
        "{\"Type\":\"step\",\"Time\":4,\"CarPosition\":306},{\"Type\":\"shift\""
    )]
    [InlineData("its car starts far ahead", "\"CarPosition\":13", "\"CarPosition\":99")]
    [InlineData("its car leaps over the line", "\"CarVelocity\":60", "\"CarVelocity\":1e9")]
    [InlineData("its car reverses", "\"CarVelocity\":60", "\"CarVelocity\":-60")]
    [InlineData("its car turns somersaults", "\"Race\":{", "\"Race\":{\"WheelieInfo\":{\"MaxAngle\":1e99,\"RiseTime\":1},")]
    [InlineData("its car never comes down", "\"Race\":{", "\"Race\":{\"WheelieInfo\":{\"MaxAngle\":20,\"SettleTime\":1e99},")]
    [InlineData("no car is that fast", "\"RaceTime\":9.5", "\"RaceTime\":1.3")]
    [InlineData("it takes forever", "\"TotalTime\":12.3456", "\"TotalTime\":1e99")]
    [InlineData("it names no track", "\"Race\":{", "\"Track\":null,\"Race\":{")]
    [InlineData("there is no race in it", "\"Game\"", "\"Gone\"")]
    [InlineData("there is no car in it", "\"Car\":{", "\"Car\":null,\"Gone\":{")]
    public void Nobody_races_against_a_replay_when(string reason, string part, string instead) =>
        Assert.False(handler.IsValidReplay(handler.ConvertToReplay(Replay.Replace(part, instead))), reason);

    [Fact]
    public void A_replay_that_would_hold_up_the_game_is_refused()
    {
        // These frames are harmless in themselves and the rest of the replay is sound, so their
        // number alone must get it refused.
        var frames = string.Concat(Enumerable.Repeat("""{"Type":"start"},""", 60_000));
        var name = new string('W', 10_000);

        Assert.False(handler.IsValidReplay(handler.ConvertToReplay(Replay.Replace("\"Frames\":[", $"\"Frames\":[{frames}"))));
        Assert.Throws<FormatException>(() => handler.ConvertToReplay(Replay.Replace("Ada", name)));
        var replay = handler.ConvertToReplay(Replay);
        // A name too long to be read from a replay is also ignored when it comes from the server,
        // and the old name stays.
        handler.UpdatePlayerData(replay, $$"""{"playerName":"{{name}}"}""");
        Assert.Equal("Ada", handler.GetPlayerData(replay).Name);
    }

    /// <summary>
    /// Missing metadata counts as version 0, whereas metadata of the wrong kind and text that is
    /// not JSON give the other message. ThrowsAny accepts whichever exception type carries it.
    /// </summary>
    [Theory]
    [InlineData("{\"MetaData\":{\"ReplayVersion\":2}}", "unrecognized version: 2")]
    [InlineData("{}", "unrecognized version: 0")]
    [InlineData("{\"MetaData\":7}", "unable to find the replay version!")]
    [InlineData("nonsense", "unable to find the replay version!")]
    public void Only_known_versions_are_read(string text, string message) =>
        Assert.Equal(message, Assert.ThrowsAny<Exception>(() => handler.ConvertToReplay(text)).Message);

    [Fact]
    public void A_race_against_nobody_is_handed_in_as_one_against_a_bot()
    {
        // The replay has no opponent section, so the opponent's values are filled in: "bot" for
        // both ids, 1 ms as the race time and level 0.
        var parameters = handler.GetSubmitParameters(handler.ConvertToReplay(Replay));

        Assert.Equal(
            ("bot", "bot", 1, 0),
            (parameters.OpponentGameId, parameters.OpponentAuthUserId, parameters.OpponentRaceTimeMs, parameters.OpponentLevel)
        );
        // The race time comes from TotalTime, not RaceTime: 12.3456 s is 12345.6 ms, rounded to
        // 12346. A lost race still counts as completed.
        Assert.Equal((12346, "completed", true), (parameters.RaceTimeMs, parameters.GameResolution, parameters.InsertIntoPool));
        Assert.Equal(["MetaData", "Player", "Car", "Game"], parameters.GameData.Keys);
    }

    [Fact]
    public void The_server_knows_better_who_the_driver_is()
    {
        var replay = handler.ConvertToReplay(Replay);

        // The blank name is ignored and "Ada" stays, but level 9 replaces 4 and a rank of 0 is
        // accepted as a value. The unreadable update after it must leave all of this as it is.
        handler.UpdatePlayerData(replay, """{"playerName":" ","summaryPlayerData":{"level":9,"rank":0,"clubhouseName":"Wrenches"}}""");
        handler.UpdatePlayerData(replay, "nonsense");

        var player = handler.GetPlayerData(replay);
        Assert.Equal(("Ada", 9, 0, "Wrenches"), (player.Name, player.Level, player.Rank, player.GuildName));
    }
}
