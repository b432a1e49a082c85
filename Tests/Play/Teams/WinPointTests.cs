/*
 * Checks that points won for a team reach the service once each, or are dropped when they should
 * be. Each test founds a team with a number of queued wins, and Submit starts a sending run and
 * gives it a second of game time. The tests refuse a request, overlap two runs, put the service
 * into maintenance or leave the team, then compare the queue with the team's challenge points.
 */
using System.Net;
using Lattix.Kelvra.Guilds;
using PDLX.Teams;

namespace Tests.Play.Teams;

public class WinPointTests
{
    [Theory]
    [InlineData(72, 3)]
    [InlineData(140, 2)]
    public void A_refused_point_is_sent_again_unless_it_can_never_be_accepted(int code, int arrived)
    {
        using var game = StartInTeamWithWins(3);
        var posts = 0;
        // The counter rises for score requests alone, because && stops at other paths. The second
        // one gets a 400 answer with the given code; null lets the rest go through.
        game.Connection.Intercept = request =>
            request.RequestUri!.AbsolutePath.EndsWith("/score", StringComparison.Ordinal) && ++posts == 2
                ? new HttpResponseMessage(HttpStatusCode.BadRequest)
                {
                    Content = new StringContent($$"""{"error":"No","errorCode":{{code}}}"""),
                }
                : null;
        game.Test.ExpectError($"Code: {code}");

        // Of three points the second is refused, so two arrive. The next run sends it again for
        // code 72, making 3, but not for 140, leaving 2; the queue ends empty either way.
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

        // Starts a run without giving it time, so that Submit starts another while the first is
        // still under way.
        game.Resolve<TeamService>().ProcessWinPoints();
        Submit(game);
        game.Test.Await(game.Team()!.RefreshAsync(includePendingMembers: false, includeGuildChallenge: false));

        Assert.Equal(3, game.Team()!.CurrentChallengePoints);
    }

    [Fact]
    public void Maintenance_loses_neither_points_nor_the_claim_marker()
    {
        using var game = StartInTeamWithWins(2);
        game.Data.TeamData.LastEventVersionClaimed = 7;

        game.Test.Await(game.Resolve<IGuildService>().SetMaintenanceState(SessionMaintenanceState.InMaintenance));
        game.Test.Await(game.Resolve<TeamService>().ProcessUnclaimedTeamChallengeRewardsAsync(CancellationToken.None));
        Submit(game);
        // Neither the two queued points nor the marker of 7 may change while the service is in
        // maintenance.
        Assert.Equal((2, 7), (game.Data.TeamData.WinPointsToSubmit.Count, game.Data.TeamData.LastEventVersionClaimed));

        // The test does not call Submit again: the restarted game has to send the points by
        // itself.
        game.Restart();
        game.Test.AdvanceUntil(() => game.Data.TeamData.WinPointsToSubmit.Count == 0, "the points to arrive");
        Assert.Equal(2, game.Team()!.CurrentChallengePoints);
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
            // A new GUID per win keeps the entries apart; a repeated key would overwrite the
            // earlier win.
            for (var win = 0; win < wins; win++)
                game.Data.TeamData.WinPointsToSubmit[$"{Guid.NewGuid()}"] = 1;
        });

    private static void Submit(HeadlessGame game)
    {
        game.Resolve<TeamService>().ProcessWinPoints();
        game.Test.Advance(1.0);
    }
}
