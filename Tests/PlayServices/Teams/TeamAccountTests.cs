/*
 * Checks what becomes of a team, a player's name and undelivered win points when the player signs
 * in to an account, on a second device or after a lost session. Points wait in WinPointsToSubmit
 * in the save data until they are delivered, so both tests plant entries there, sign in, and
 * compare the team key and the challenge points.
 */
using Lattix.Kelvra.Guilds;
using PDLX.SaveData;
using Tests.Play.Accounts;
using Tests.Play.Network;
using Tests.Play.Saving;

namespace Tests.Play.Teams;

public class TeamAccountTests
{
    private const string Email = "ada@example.org";

    [Fact]
    public void Signing_in_to_an_account_keeps_its_name_and_delivers_only_its_own_waiting_points()
    {
        using var network = new TestNetwork();
        // The first device ties its team to the account and uploads a save with one waiting point.
        // The key is returned for comparison on the second device.
        var key = network
            .AddDevice()
            .Play(static game =>
            {
                game.LaunchLicensed();
                game.Resolve<PlayerManager>().PlayerName = "Mila Torque";
                game.Resolve<PlayerManager>().LevelUp();
                game.OpenTeams();
                var key = game.FoundTeam();
                game.CreateAccount(Email);
                game.Data.TeamData.WinPointsToSubmit["win"] = 1;
                game.Upload();
                game.Close();
                return key;
            });

        // The service accepts another name by then.
        network.Clock.Advance(TimeSpan.FromDays(8));
        network
            .AddDevice()
            .Play(game =>
            {
                game.LaunchLicensed();
                game.Resolve<PlayerManager>().PlayerName = "Bo Wrench";
                game.WaitForSignIn();
                // Belongs to the game that the sign-in replaces; if it were delivered too, the
                // total would exceed the expected 1.
                game.Data.TeamData.WinPointsToSubmit["of the game that is left"] = 5;
                game.SignIn(Email);
                game.SettleAtHome();
                game.WaitForSignIn();
                game.Test.Advance(1.0);

                Assert.Equal("Mila Torque", game.Resolve<IGuildService>().LoggedInUser!.Name);
                Assert.Equal((key, 1), (game.Team()!.Data.guildKey, game.Team()!.CurrentChallengePoints));
            });
    }

    [Fact]
    public void A_lost_sign_in_takes_neither_the_team_nor_its_waiting_points()
    {
        using var game = SavingDriver.StartSynchronized();
        game.OpenTeams();
        var key = game.FoundTeam();
        game.CreateAccount(Email);
        game.Restart();
        game.SettleAtHome();
        game.WaitForSignIn();
        game.Data.TeamData.WinPointsToSubmit["win"] = 1;

        // Ends the session on the server alone, while the device still holds its own sign-in, team
        // and waiting point.
        game.RunSql($"DELETE FROM sessions");
        game.Test.Skip(TimeSpan.FromHours(2));
        game.Earn(1);
        game.Synchronize();
        game.Click("Continue without backup", "OK");
        game.UnlockTeams();
        game.Tap("Teams");
        Assert.True(game.Player.Shows("Sign back in to get back to your team."));

        game.OpenAccountSettings();
        game.Click("Sign in with Email");
        game.Fill("Password", AccountDriver.Password);
        game.Click("Sign In");
        // The entry is removed once the point is delivered, so the total is worth reading from
        // then on.
        game.Test.AdvanceUntil(() => game.Data.TeamData.WinPointsToSubmit.Count == 0, "the point to arrive");
        Assert.Equal((key, 1), (game.Team()!.Data.guildKey, game.Team()!.CurrentChallengePoints));
    }
}
