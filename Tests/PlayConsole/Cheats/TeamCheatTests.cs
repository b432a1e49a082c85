/*
 * Submits extra challenge points through the console, first without a team and then with one, and
 * checks that they arrive and that a huge event reward still completes the challenge.
 */
using Tests.Play.Teams;

namespace Tests.Play.DesignConsole.Cheats;

public sealed class TeamCheatTests
{
    [Fact]
    public void Extra_points_need_a_team_and_reach_its_challenge()
    {
        using var game = HeadlessGame.StartLicensed();
        var console = game.OpenConsole("Teams").Type("Extra challenge points", "7").Press("Submit extra challenge points");
        Assert.False(console.Shows("Submitting..."));
        console.Close();
        game.OpenTeams();
        game.FoundTeam();

        console.Open().Press("Submit extra challenge points");
        game.Test.AdvanceUntil(() => console.Shows("Done!"), "the submission");

        Assert.Equal(7, game.Team()!.CurrentChallengePoints);
        Assert.Equal("0", console.Read("Extra challenge points"));

        // This is the largest int, and the team already holds 7 points, so a plain sum would wrap
        // to a negative number.
        console.Type("Points Earned", "2147483647").Press("Give Event Reward");
        game.Test.AdvanceUntil(() => game.Player.Shows("Team Challenge Complete!"), "the reward");
    }
}
