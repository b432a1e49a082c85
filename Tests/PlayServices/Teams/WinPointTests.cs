/*
 * Plays a headless game that has founded a team and checks that win points waiting in
 * `TeamData.WinPointsToSubmit` reach the guild server once each. `StartInTeamWithWins` fills that
 * queue, `Submit` starts a run and lets a second pass, and the tests then compare the queue with
 * the total held by the server or by the game's own team. Between those steps they refuse
 * requests, cut the connection, or restart the game a day later.
 */
using System.Net;
using Lattix.Kelvra.Guilds;
using PDLX.Server.Guilds;
using PDLX.StateMachine.Game;
using PDLX.Teams;

namespace Tests.Play.Teams;

public class WinPointTests
{
    /// <summary>
    /// After code 72 the refused point stays queued, and the second run brings the total to 3.
    /// After 140 it is dropped, so the total stays at 2 and the queue still ends up empty.
    /// </summary>
    [Theory]
    [InlineData(72, 3)]
    [InlineData(140, 2)]
    public void A_refused_point_is_sent_again_unless_it_can_never_be_accepted(int code, int arrived)
    {
        using var game = StartInTeamWithWins(3);
        var posts = 0;
        // The path is tested before the counter goes up, so only score posts count and the second
        // one is refused. Returning null lets a request through.
        game.Connection.Intercept = request =>
            request.RequestUri!.AbsolutePath.EndsWith("/score", StringComparison.Ordinal) && ++posts == 2
                ? new HttpResponseMessage(HttpStatusCode.BadRequest)
                {
                    Content = new StringContent($$"""{"error":"No","errorCode":{{code}}}"""),
                }
                : null;
        game.Test.ExpectError($"Code: {code}");

        Submit(game);
        Assert.Equal(2, game.Team()!.CurrentChallengePoints);
        Submit(game);

        Assert.Equal(arrived, game.Team()!.CurrentChallengePoints);
        Assert.Empty(game.Data.TeamData.WinPointsToSubmit);
    }

    [Fact]
    public void Overlapping_runs_count_each_point_once()
    {
        using var game = StartInTeamWithWins(3);

        // Time does not advance after this call, so the run inside `Submit` starts before the
        // first has had its second to finish.
        game.Resolve<TeamService>().ProcessWinPoints();
        Submit(game);
        Assert.Equal(3, PointsOnServer(game));
    }

    [Fact]
    public void Points_arrive_once_after_an_outage_even_if_an_answer_was_lost()
    {
        using var game = StartInTeamWithWins(3);
        game.Test.ExpectError("Code: 4");

        // The service has counted this one, but the game never heard of it.
        var counted = game.Data.TeamData.WinPointsToSubmit.Keys.First();
        // The post carries the queue's own key while the entry stays queued, so the game later
        // sends the same key again. A total of 3 instead of 4 shows that a key counts once.
        game.Test.Await(
            game.Resolve<IGuildService>().LeaderboardManager.PostScore(ChallengeScores.LeaderboardID, 1, counted, scoreMetadataJson: null)
        );
        game.Connection.IsOnline = false;
        Submit(game);
        Assert.Equal(3, game.Data.TeamData.WinPointsToSubmit.Count);

        game.Connection.IsOnline = true;
        Submit(game);

        Assert.Empty(game.Data.TeamData.WinPointsToSubmit);
        Assert.Equal(3, PointsOnServer(game));
    }

    [Fact]
    public void Points_arrive_without_a_restart_when_the_guild_service_was_down_at_launch()
    {
        using var game = StartInTeamWithWins(2);
        // Only requests that ask for a protocol upgrade fail, so ordinary calls still get through.
        game.Connection.Intercept = static request =>
            request.Headers.Upgrade.Count > 0
                ? throw new HttpRequestException(HttpRequestError.ConnectionError, "The socket is down.")
                : null;
        game.Restart();
        game.Test.Advance(1.0);
        Assert.Equal((null, 2), (game.Team(), game.Data.TeamData.WinPointsToSubmit.Count));

        game.Connection.Intercept = null;

        // No `Submit` here: the game has to notice by itself that the connection is back.
        game.Test.AdvanceUntil(() => game.Data.TeamData.WinPointsToSubmit.Count == 0, "the points to arrive");
        Assert.Equal(2, PointsOnServer(game));
    }

    [Fact]
    public void Maintenance_delays_points_and_does_not_pay_a_reward_again()
    {
        using var game = StartInTeamWithWins(0);
        game.Restart(closedFor: TimeSpan.FromDays(1));
        game.WaitForSignIn();
        AddWins(game, 4);
        Submit(game);
        game.Restart(closedFor: TimeSpan.FromDays(1));
        game.WaitFor<MainMenuState>();
        game.WaitForText("Team Challenge Complete!");
        game.SettleAtHome();
        // Read after the reward for the first four wins has been paid, so any second payment would
        // show in the final comparison.
        var cash = game.Cash();

        game.OpenTeams();
        game.AnnounceGuildStatus("maintenance");
        game.WaitForText("Teams are closed for maintenance.");
        AddWins(game, 2);
        game.Tap("Home");
        game.Test.Await(game.Resolve<TeamService>().ProcessUnclaimedTeamChallengeRewardsAsync(CancellationToken.None));
        Submit(game);
        Assert.Equal(2, game.Data.TeamData.WinPointsToSubmit.Count);

        game.Restart();
        game.Test.AdvanceUntil(() => game.Data.TeamData.WinPointsToSubmit.Count == 0, "the points to arrive");
        game.SettleAtHome();
        Assert.Equal((2, cash), (PointsOnServer(game), game.Cash()));
    }

    /// <summary>A server that counts the points of passing players without a limit can send it.</summary>
    [Fact]
    public void A_score_that_no_team_can_reach_pays_as_the_highest_possible()
    {
        using var game = StartInTeamWithWins(0);
        game.Restart(closedFor: TimeSpan.FromDays(1));
        game.WaitForSignIn();
        var team = game.Team()!;
        var (guild, version) = (team.Data.guildID, team.ChallengeVersion);
        // The row goes straight into the table under the current challenge version. The next
        // restart, a day on, makes that the previous challenge, and its 12,000 points are shown as
        // 200.
        game.Test.Await(
            game.OwnNetwork!.Server.RunAsync(server =>
                server.Db.Execute($"INSERT INTO challenge_scores VALUES ({guild}, {version}, 'gone', 12000, NULL)")
            )
        );

        game.Restart(closedFor: TimeSpan.FromDays(1));
        game.WaitFor<MainMenuState>();

        game.WaitForText("Your level 1 team scored 200 points in the previous challenge.");
    }

    [Fact]
    public void Leaving_the_team_drops_the_pending_points()
    {
        using var game = StartInTeamWithWins(2);

        game.Test.Await(game.Team()!.LeaveAsync());

        Assert.Empty(game.Data.TeamData.WinPointsToSubmit);
    }

    private static HeadlessGame StartInTeamWithWins(int wins) =>
        HeadlessGame.Create(game =>
        {
            game.LaunchLicensed();
            game.OpenTeams();
            game.FoundTeam();
            AddWins(game, wins);
        });

    private static void AddWins(HeadlessGame game, int wins)
    {
        // Each win gets a key of its own, so three wins are three entries worth 1 and never one
        // entry worth 3.
        for (var win = 0; win < wins; win++)
            game.Data.TeamData.WinPointsToSubmit[$"{Guid.NewGuid()}"] = 1;
    }

    private static int PointsOnServer(HeadlessGame game)
    {
        // Asks the server afresh, so the figure does not depend on what the game has cached. The
        // player must still be in a team.
        var answer = game.Test.Await(game.Resolve<IGuildService>().GuildAPIService.GetGuildWithIDAsync(game.Team()!.Data.guildID));
        return answer.guild!.stats!.currentChallengePoints;
    }

    private static void Submit(HeadlessGame game)
    {
        game.Resolve<TeamService>().ProcessWinPoints();
        game.Test.Advance(1.0);
    }
}
