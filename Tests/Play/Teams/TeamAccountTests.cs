/*
 * Moves a player's account between two devices on one simulated network. The first device founds a
 * team, creates an account and uploads a save with a point still unsent. Eight days later the
 * second device, under another name, signs in to that account. It must then show the account's
 * name and team, and the waiting point must have been delivered.
 */
using Lattix.Kelvra.Guilds;
using PDLX.SaveData;
using Tests.Play.Network;
using Tests.Play.Saving;

namespace Tests.Play.Teams;

public class TeamAccountTests
{
    [Fact]
    public void Signing_in_to_an_account_keeps_its_name_and_delivers_its_waiting_points()
    {
        const string Email = "ada@example.org";
        using var network = new TestNetwork();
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
                // Queued but not submitted here, so it can reach the team only through the
                // uploaded save.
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
                game.SignIn(Email);
                game.SettleAtHome();
                // Signing in leads home again, so the session is awaited a second time before the
                // name and points are read.
                game.WaitForSignIn();
                game.Test.Advance(1.0);

                Assert.Equal("Mila Torque", game.Resolve<IGuildService>().LoggedInUser!.Name);
                Assert.Equal((key, 1), (game.Team()!.Data.guildKey, game.Team()!.CurrentChallengePoints));
            });
    }
}
