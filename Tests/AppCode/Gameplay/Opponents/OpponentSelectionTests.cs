using Engine.Assets;
using PDLX.AsyncMultiplayer;
using PDLX.GameData;
using PDLX.Gameplay.Cars;
using PDLX.Gameplay.Race;
using PDLX.RaceEvents;
using PDLX.StateMachine.Race;
using Tests.Play;
using static PDLX.AsyncMultiplayer.IAsyncMultiplayerAPIServiceBacking;
using static PDLX.Gameplay.Race.RaceSetupOpponentService;

namespace Tests.AppCode.Gameplay.Opponents;

public sealed class OpponentSelectionTests : IDisposable
{
    private static readonly RaceEventOpponentModifier Matched = new()
    {
        Type = RaceEventOpponentModifier.OpponentType.Replay,
        BaseWinRate = 0.5f,
    };

    private readonly TestWorld test = new();
    private readonly HeadlessRace race;
    private readonly Server server = new();

    public OpponentSelectionTests()
    {
        race = new HeadlessRace(test.World, () => test.AdvanceFrames(1));
        race.Services.AddInstance<IAsyncMultiplayerAPIService>(server);
    }

    public void Dispose() => test.Dispose();

    [Theory]
    [InlineData(Result.Failed, "aborting race: next game returned no replay and no bot target")]
    [InlineData(Result.TimedOut, "timed out searching for opponent")]
    [InlineData(Result.Canceled, null)]
    public void Without_an_opponent_there_is_no_race(Result reason, string? error)
    {
        if (error is not null)
            test.ExpectError(error);
        if (reason == Result.TimedOut)
            race.Services.Resolve<AppConfiguration>().AsyncMultiplayerConfig!.SearchTimeoutSeconds = 0.05f;
        if (reason == Result.Failed)
            server.Answer.SetResult(new GetNextGameResult());
        var failed = false;
        race.Services.Resolve<RaceSetupState>().OnSetupFailed += () => failed = true;

        race.StartSetup(Matched);
        test.AdvanceFrames(2);
        if (reason == Result.Canceled)
            race.Services.Resolve<RaceSetupService>().ManualCancelSetup();
        test.AdvanceUntil(() => failed, "the end of the set-up");

        test.AdvanceFrames(1);
        Assert.Contains(test.LogLines, line => line.Text.Contains($"race setup failed with result: {reason}"));
        Assert.Empty(test.World.Scenes.FindAll<AbstractCarController>(includeInactive: true));
    }

    [Fact]
    public void Who_keeps_losing_is_matched_with_easier_opponents()
    {
        var color = DataAsset.Create<RaceEventColor>("blue");
        race.Services.Resolve<AppConfiguration>().LossStreakMatchmaking = new LossStreakMatchmakingConfiguration
        {
            ColorModifiers = [new() { Color = color, ModifiersByLossCount = [0f, 0.2f, 1f] }],
        };
        server.Answer.SetResult(new GetNextGameResult { BotTargets = [new GameResultBotTarget { TargetTime = 5f }] });
        for (var i = 0; i < 4; i++)
        {
            race.Begin(Matched, change: raceEvent => raceEvent.Color = color);
            race.Drive(new HeadlessDriver());
        }

        Assert.Equal([0.5f, 0.6f, 1f, 1f], server.WantedWinRates);
    }

    [Theory]
    [InlineData("a car that is asked for by a part of its name", "Hobnail", null, PerformanceGroup.Pro)]
    [InlineData("a group that is asked for", null, "Nitro", PerformanceGroup.Nitro)]
    [InlineData("else the player's own group", "nobody's", null, PerformanceGroup.Street)]
    public void A_made_up_opponent_comes_in(string rule, string? vehicle, string? group, PerformanceGroup expected)
    {
        var other = new GameResultBotTarget { Track = "elsewhere", ExplicitVehicleId = "Voltmoth" };
        var wanted = new GameResultBotTarget
        {
            Track = "bare",
            ExplicitVehicleId = vehicle,
            PerformanceGroup = group,
        };
        server.Answer.SetResult(new GetNextGameResult { BotTargets = [other, wanted, other] });

        race.Begin(Matched);

        Assert.True(expected == race.Race.PlayerAICar!.VehicleConfig.PerformanceGroup, rule);
    }

    [Fact]
    public void A_computer_drives_where_a_recorded_race_is_damaged()
    {
        test.ExpectError("invalid replay: torn");
        var torn = race
            .Services.Resolve<AsyncReplayHandler>()
            .ConvertToReplay("""{"MetaData":{"ReplayVersion":3},"Player":null,"Car":{"Id":null,"Parts":null},"Game":null}""");
        server.Answer.SetResult(new GetNextGameResult { GameId = "torn", Replay = torn });

        race.Begin(Matched);
        race.Drive(new HeadlessDriver());

        Assert.IsType<PlayerCarController>(race.Race.PlayerAICar);
    }

    private sealed class Server : IAsyncMultiplayerAPIService
    {
        public TaskCompletionSource<GetNextGameResult> Answer { get; } = new();

        public List<float> WantedWinRates { get; } = [];

        public Task<GetNextGameResult> GetNextGameAsync(
            string currentVehicle,
            PerformanceGroup performanceGroup,
            IEnumerable<RaceTrack> possibleTracks,
            float baseWinRate,
            float racetimeModifier
        )
        {
            WantedWinRates.Add(baseWinRate);
            return Answer.Task;
        }

        public Task<IAsyncReplay?> GetGameAsync(int replayVersion, string gameId, bool fromCheat) => throw new NotSupportedException();

        public Task<AsyncMultiplayerGamePointer?> SubmitGameAsync(IAsyncReplay replay) =>
            Task.FromResult<AsyncMultiplayerGamePointer?>(null);
    }
}
