/*
 * Checks how a race finds its opponent: from a matchmaking answer, from a car that the event
 * names, or by falling back to a computer driver when a recording is damaged. The nested Server
 * takes the place of the world's HTTP handler, answers the search with what a test puts in Answer,
 * notes the requested win rates and forwards other requests. Tests fill Answer either before the
 * race starts or not at all, in which case the search stays pending.
 */
using System.Globalization;
using Engine.Assets;
using PDLX.GameData;
using PDLX.Gameplay.Cars;
using PDLX.Gameplay.Race;
using PDLX.RaceEvents;
using PDLX.StateMachine.Race;
using Tests.Play;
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
    private readonly Server server;

    public OpponentSelectionTests()
    {
        race = new HeadlessRace(test.World, () => test.AdvanceFrames(1));
        // The existing client is handed over before the property is replaced. In the reverse order
        // the server would forward requests to itself without end.
        server = new Server(test.World.Http);
        test.World.Http = new HttpClient(server);
    }

    public void Dispose() => test.Dispose();

    /// <summary>
    /// Each reason is provoked in its own way: an empty answer fails, a missing answer runs into a
    /// limit of 0.05 s, and another missing answer is canceled by hand. Only the first two may log
    /// an error, which has to be announced beforehand.
    /// </summary>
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
            server.Answer.SetResult("{}");
        var failed = false;
        race.Services.Resolve<RaceSetupState>().OnSetupFailed += () => failed = true;

        race.StartSetup(Matched);
        // Lets the search get under way, so that the cancellation meets a set-up that is waiting.
        test.AdvanceFrames(2);
        if (reason == Result.Canceled)
            race.Services.Resolve<RaceSetupService>().ManualCancelSetup();
        test.AdvanceUntil(() => failed, "the end of the set-up");

        test.AdvanceFrames(1);
        Assert.Contains(test.LogLines, line => line.Text.Contains($"race setup failed with result: {reason}"));
        // Inactive cars count too, so a failed set-up must not leave hidden ones behind.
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
        // One completed answer serves all four searches, and its target time is one that the
        // player loses against.
        server.Answer.SetResult("""{"botTargets":[{"targetRaceTime":5000}]}""");
        for (var i = 0; i < 4; i++)
        {
            race.Begin(Matched, change: raceEvent => raceEvent.Color = color);
            race.Drive(new HeadlessDriver());
        }

        // No loss keeps the base rate of 0.5, one loss with 0.2 raises it to 0.6, and two losses
        // with 1 raise it to 1. The fourth race follows three losses, for which the list has no
        // entry, so the last one still applies.
        Assert.Equal([0.5f, 0.6f, 1f, 1f], server.WantedWinRates);
    }

    /// <summary>
    /// The rows go from the strongest rule to the weakest. An event with its own car makes a Bot
    /// race, the other two search for a match, and an empty group from the server means that the
    /// player's group is used.
    /// </summary>
    [Theory]
    [InlineData("the car that the event brings along", "Vehicle_Hobnail", "", PerformanceGroup.Pro)]
    [InlineData("a group that the server asks for", null, "Nitro", PerformanceGroup.Nitro)]
    [InlineData("else the player's own group", null, "", PerformanceGroup.Street)]
    public void A_made_up_opponent_comes_in(string rule, string? vehicle, string group, PerformanceGroup expected)
    {
        const string Other = """{"track":"elsewhere","performanceGroup":"Pro"}""";
        // The targets before and after are for another track and name the group Pro, so choosing
        // by position and not by track would show in the result.
        server.Answer.SetResult($$"""{"botTargets":[{{Other}},{"track":"bare","performanceGroup":"{{group}}"},{{Other}}]}""");
        var car = race.Services.Resolve<AppConfiguration>().Inventory.Get<VehicleBody>(vehicle);

        race.Begin(car is null ? Matched : new() { Type = RaceEventOpponentModifier.OpponentType.Bot, Vehicle = car });

        Assert.True(expected == race.Race.PlayerAICar!.VehicleConfig.PerformanceGroup, rule);
    }

    [Fact]
    public void A_computer_drives_where_a_recorded_race_is_damaged()
    {
        test.ExpectError("invalid replay: torn");
        const string Torn = """{"MetaData":{"ReplayVersion":3},"Player":null,"Car":{"Id":null,"Parts":null},"Game":null}""";
        server.Answer.SetResult($$$"""{"gameInfo":{"gameID":"torn","gameData":{{{Torn}}}}}""");

        race.Begin(Matched);
        race.Drive(new HeadlessDriver());

        // The opponent is driven by the same kind of controller as a player's car, which shows
        // that the recording was given up and the race still took place.
        Assert.IsType<PlayerCarController>(race.Race.PlayerAICar);
    }

    /// <summary>Answers the search for an opponent itself, and passes all other requests on.</summary>
    private sealed class Server(HttpClient others) : HttpMessageHandler
    {
        /// <summary>
        /// Stays incomplete until a test sets it, which keeps the search waiting. Once set, it
        /// answers later searches as well.
        /// </summary>
        public TaskCompletionSource<string> Answer { get; } = new();

        public List<float> WantedWinRates { get; } = [];

        protected override async Task<HttpResponseMessage> SendAsync(HttpRequestMessage request, CancellationToken cancellationToken)
        {
            if (!request.RequestUri!.AbsolutePath.EndsWith("/nextGame", StringComparison.Ordinal))
                return await others.SendAsync(Copy(request), cancellationToken);

            // Noted before the wait, so the rate is on record even if the search never gets an
            // answer. The culture is fixed because the query uses a point as decimal separator.
            WantedWinRates.Add(
                float.Parse(
                    System.Web.HttpUtility.ParseQueryString(request.RequestUri.Query)["defaultWinRate"]!,
                    CultureInfo.InvariantCulture
                )
            );
            // The wait observes the token, so a time-out or a cancellation ends it although Answer
            // itself never completes.
            return new HttpResponseMessage { Content = new StringContent(await Answer.Task.WaitAsync(cancellationToken)) };
        }

        /// <summary>A client refuses a request that another client has sent.</summary>
        private static HttpRequestMessage Copy(HttpRequestMessage request)
        {
            var copy = new HttpRequestMessage(request.Method, request.RequestUri) { Content = request.Content };
            foreach (var (name, values) in request.Headers)
                copy.Headers.TryAddWithoutValidation(name, values);
            return copy;
        }
    }
}
