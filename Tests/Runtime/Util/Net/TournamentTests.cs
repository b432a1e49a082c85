/*
 * Takes the tournament client through runs, scores, leaderboards, refusals and live messages
 * against the services of an OnlineDevice. The constructor signs in and fetches the two
 * tournaments that the tests share: one that is running and one that follows it. Most tests then
 * call the API and wait through the TestWorld, which also moves time forward. The date test works
 * on a TournamentInfo directly, and the mock test checks the test double that other code can use
 * in place of the service.
 */
using System.Net;
using Lattix.Util.Net.Services.Authentication;
using Lattix.Util.Net.Services.Tournaments;
using static Lattix.Util.Net.Services.Tournaments.TournamentRunInvalidStateException;

namespace Tests.Runtime.Util.Net;

public sealed class TournamentTests : IDisposable
{
    private readonly OnlineDevice device = new();
    private readonly ITournamentAPIService api;
    private readonly TournamentInfo running;
    private readonly TournamentInfo next;

    public TournamentTests()
    {
        device.SignIn();
        api = device.Get<ITournamentAPIService>();
        Test.Await(device.Get<IDrevonAuthAPIService>().GetUserKeyAsync());
        var all = Test.Await(api.GetAllTournamentsAsync<TournamentInfo>());
        // The tests rely on this order: the first tournament is open now and the second starts
        // when it ends.
        running = all[0];
        next = all[1];
    }

    private TestWorld Test => device.Test;

    private string ID => running.tournamentID!;

    public void Dispose() => device.Dispose();

    [Fact]
    public void A_run_is_paused_resumed_and_finished()
    {
        // Starting yields two handles: pausing asks for the run's token, finishing and cancelling
        // for its ID.
        var run = Test.Await(api.StartTournamentRunAsync(ID, guildID: null));
        // A wrong token is refused and leaves the run as it was, so the right one can still pause
        // it on the next line.
        Assert.Throws<TournamentRunInvalidTokenException>(() => Test.Await(api.PauseTournamentRunAsync(ID, "other", "1", "", null)));
        Test.Await(api.PauseTournamentRunAsync(ID, run.RunToken, """{"laps":[1,2]}""", "lap \"2\"", null));

        // A paused run blocks a new start. The exception names that run and its state, so a caller
        // can offer to resume it.
        var refusal = Assert.Throws<TournamentRunInvalidStateException>(() => Test.Await(api.StartTournamentRunAsync(ID, null)));
        Assert.Equal((run.RunID, TournamentRunServerState.Paused), (refusal.RunID, refusal.CurrentState));
        // The quotes in the preview show that it survives the trip through JSON unchanged.
        Assert.Equal("lap \"2\"", Test.Await(api.GetTournamentInfoAsync<TournamentInfo>(ID)).inProgressPreview);
        Assert.Equal([1, 2], Test.Await(api.ResumeTournamentRunAsync<Progress>(ID, null)).RunData!.laps);

        // A negative score is refused without ending the run, so the 70 below still counts and
        // takes first place.
        Assert.Throws<TournamentScoreInvalidException>(() => Test.Await(api.FinishTournamentRunAsync(ID, run.RunID, -1, null, null)));
        Assert.Equal(1, Test.Await(api.FinishTournamentRunAsync(ID, run.RunID, 70, null, null)).Place);
        Assert.Throws<TournamentRunInvalidStateException>(() => Test.Await(api.CancelTournamentRunAsync(ID, run.RunID, null)));
    }

    [Fact]
    public void The_leaderboard_holds_each_players_best_score_and_rivals_hear_of_a_new_one()
    {
        // The first player sets 90, then the device signs in as a second one, who will be the
        // rival with 50.
        Test.Await(api.SubmitTournamentScoreAsync(ID, 90, null, null));
        device.Auth.WipeData();
        var user = device.SignIn();
        // Receives first the number of tournaments in the config, then each score announced for
        // the second player.
        var heard = new List<long>();
        var messenger = new TournamentWebSocketMessenger<TournamentInfo, long>();
        messenger.TournamentsConfigReceived += all => heard.Add(all.Length);
        messenger.ScoresSubmittedMessageReceived += entries => heard.Add(entries[ID].scores![user].score);
        device.Connect().RegisterMessenger(messenger);
        // Waiting for the config makes sure that the connection is up before any score is
        // submitted.
        Test.AdvanceUntil(() => heard.Count > 0, "the tournaments");

        Test.Await(api.SubmitTournamentScoreAsync(ID, 50, """{"car":"red"}""", null));
        // 40 does not beat the player's 50, so the place stays 2, the metadata of the 50 is kept
        // and no message is sent. That is why only 2 and 50 are heard.
        var result = Test.Await(api.SubmitTournamentScoreAsync(ID, 40, null, null));
        var scores = Test.Await(api.GetTournamentLeaderboardAsync<int>(ID)).scores!;

        Assert.Equal((2, 2), (result.Place, result.LeaderboardSize));
        Assert.Equal([90, 50], scores.Select(static entry => entry.score));
        Assert.Equal((user, "red"), (scores[1].authUserID, scores[1].scoreMetadata!["car"]));
        Assert.Equal([2, 50], heard);

        // A processor belongs to one score type: the int leaderboard is replaced by an empty one,
        // while the long leaderboard comes through untouched.
        api.SetFetchedLeaderboardProcessor<int>(static _ => new TournamentLeaderboard<int>());
        Assert.Null(Test.Await(api.GetTournamentLeaderboardAsync<int>(ID)).scores);
        Assert.NotNull(Test.Await(api.GetTournamentLeaderboardAsync<long>(ID)).scores);
    }

    [Fact]
    public void Each_refusal_has_its_own_exception()
    {
        // The slash and question mark would change the URL if they were not escaped; the ID must
        // arrive whole and simply be unknown.
        Assert.Throws<TournamentNotFoundException>(() => Test.Await(api.StartTournamentRunAsync("a/b?c", null)));
        Assert.Throws<TournamentNotStartedException>(() => Test.Await(api.StartTournamentRunAsync(next.tournamentID!, null)));
        Assert.Throws<TournamentNotInRegistrationWindowException>(() => Test.Await(api.RegisterGuildForTournamentAsync(ID, "g1")));
        Assert.Throws<TournamentNoSocialIdentityException>(() => Test.Await(api.GetTournamentSocialLeaderboard<int>(ID)));
        // The wrapper adds 11 characters to the 2000, and as all are ASCII, the 2011 characters
        // are also 2011 bytes.
        var metadata = $$"""{"note":"{{new string('x', 2000)}}"}""";
        Assert.Equal(
            metadata.Length,
            Assert.Throws<TournamentDataTooBigException>(() => Test.Await(api.SubmitTournamentScoreAsync(ID, 1, metadata, null))).Bytes
        );

        // After a week the first tournament is over and the second is running, which turns both
        // earlier states round.
        Test.Skip(TimeSpan.FromDays(7));
        Assert.Throws<TournamentNotActiveException>(() => Test.Await(api.SubmitTournamentScoreAsync(ID, 1, null, null)));
        // An unknown ID is left out of the answer instead of failing the whole request.
        Assert.Equal(
            [TournamentInfo.TournamentServiceState.ended, TournamentInfo.TournamentServiceState.running],
            Test.Await(api.GetTournamentsInfoAsync<TournamentInfo>([ID, "unknown", next.tournamentID!])).Select(static info => info.status)
        );
    }

    /// <summary>
    /// Code 76 passes the service's text on, 13 puts the guild and tournament in front of it, and
    /// 72 is not expected by this operation, so it gets the general message, in which the path
    /// keeps its {0}.
    /// </summary>
    [Theory]
    [InlineData(76, "User is banned until 2030-01-01", "User is banned until 2030-01-01")]
    [InlineData(13, "x", "Guild g1 is not in tournament t1. x")]
    [InlineData(72, "x", "Unknown error code 72 in call to tournament/{0}/run/start. x")]
    public void An_operation_maps_only_the_codes_that_it_expects(int code, string error, string message)
    {
        // Set only after the constructor has made its own calls, this answers whatever the request
        // is, so t1 and g1 need not exist.
        device.Services.Connection.Intercept = _ => new HttpResponseMessage(HttpStatusCode.BadRequest)
        {
            Content = new StringContent($$"""{"errorCode":{{code}},"error":"{{error}}"}"""),
        };

        var failure = Record.Exception(() => Test.Await(api.StartTournamentRunAsync("t1", "g1")));

        Assert.Equal(message, failure?.Message);
        // The date is taken from the end of the error text and is present only for a ban.
        Assert.Equal(code == 76 ? "2030-01-01" : null, (failure as TournamentBannedUserException)?.UnbanDateTime);
    }

    [Fact]
    public void Dates_are_moved_from_the_services_clock_to_the_apps()
    {
        var info = new TournamentInfo { startDateTime = "2027-03-10T12:00:00Z", endDateTime = "2027-03-10T15:00:00+01:00" };
        var now = new DateTime(2027, 3, 10, 0, 0, 0, DateTimeKind.Utc);

        // The service's clock is 60 seconds ahead, so each date moves back a minute: 12:00 UTC
        // becomes 11:59, or 719 minutes after midnight. The end, 15:00 at +01:00, is 14:00 UTC and
        // becomes 839 minutes. A missing date stays null.
        info.SetupTimeOffset(serverTime: now.AddSeconds(60), localTime: now);

        Assert.Equal(
            (null, now.AddMinutes(719), now.AddMinutes(839)),
            (info.RegistrationEndDateTime, info.StartDateTime, info.EndDateTime)
        );
        Assert.Equal(running.EndDateTime, next.StartDateTime, TimeSpan.FromSeconds(1));
    }

    [Fact]
    public void The_mock_answers_from_its_callbacks_and_counts()
    {
        var mock = new MockTournamentAPIService();
        mock.SetGetTournamentInfoAsyncCallback(_ => running);
        mock.SetGetTournamentsInfoAsyncCallback<TournamentInfo>(_ => [running]);
        Test.Await(mock.GetTournamentInfoAsync<TournamentInfo>("t1"));
        Test.Await(mock.GetTournamentsInfoAsync<TournamentInfo>(["t1"]));
        // With no callback set, the leaderboard call fails as not found, but it is counted all the
        // same.
        Assert.Throws<TournamentNotFoundException>(() => Test.Await(mock.GetTournamentLeaderboardAsync<int>("t1")));
        // The single and the plural info call share one counter, hence 2.
        Assert.Equal((2, 1), (mock.GetTournamentInfoAsyncCount, mock.GetTournamentLeaderboardAsyncCount));

        mock.Reset();

        Assert.Throws<KeyNotFoundException>(() => Test.Await(mock.GetTournamentInfoAsync<TournamentInfo>("t1")));
        // Reset drops the callback for a single tournament, while the one for several still
        // answers.
        Assert.Single(Test.Await(mock.GetTournamentsInfoAsync<TournamentInfo>(["t1"])));
    }

    private sealed class Progress
    {
        public List<int> laps { get; init; } = [];
    }
}
