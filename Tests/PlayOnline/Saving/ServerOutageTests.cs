using System.IO.Pipelines;
using System.Net;
using PDLX.Ladder;
using PDLX.Menu.License;
using PDLX.StateMachine.Game;

namespace Tests.Play.Saving;

/// <summary>A game that has run before is started while every service misbehaves.</summary>
public class ServerOutageTests
{
    [Theory]
    [InlineData("stopped")]
    [InlineData("silent")]
    [InlineData("failing")]
    [InlineData("talking nonsense")]
    public void The_player_races_and_the_game_catches_up_by_itself(string server)
    {
        // The rivals of the licence races are scripted; matched ones need the server.
        using var game = HeadlessGame.StartLicensed(static game =>
            game.Data.License.AnimatedEventCount = game.Data.License.CompletedEventCount = 1
        );
        game.Upload();
        var user = game.Saves.Backing.SavingId;
        game.Close();
        game.Connection.Intercept = _ => Answer(server);

        game.Open();
        game.Test.ExpectError("");
        game.WaitForSaveGame();
        game.SettleAtHome();
        game.Player.Press("Race");
        game.Test.Advance(2.0);
        game.Player.Press(game.Test.World.Scenes.FindAll<LicenseEventCard>().Single(static card => card.State == LicenseEventState.Active));
        game.Drive();
        game.LeaveResults();
        game.SettleAtHome();
        game.Connection.Intercept = null;
        game.Test.Skip(TimeSpan.FromMinutes(5));
        game.WaitUntilSynchronized();

        Assert.Equal(2, game.Data.License.CompletedEventCount);
        Assert.Equal((user, game.Saves.Backing.GetData()), (game.Saves.Backing.SavingId, game.ReadCloudSave()));
    }

    [Fact]
    public void A_player_without_an_account_finds_a_rival_as_soon_as_the_server_is_back()
    {
        using var game = HeadlessGame.Create(static game =>
        {
            game.Connection.Intercept = static request =>
                request.RequestUri!.Host.StartsWith("identity", StringComparison.Ordinal) ? throw new HttpRequestException("away") : null;
            game.Opened += static test => test.ExpectError("could not be authenticated");
            game.LaunchLicensed();
        });
        Assert.Null(game.Saves.Backing.SavingId);

        game.Connection.Intercept = null;
        game.Player.Press(game.OpenRaceChoice()[2].RaceButton);
        game.WaitFor<RaceState>();
        game.Test.Advance(2.0);

        Assert.NotNull(game.Saves.Backing.SavingId);
        Assert.False(game.Player.Shows("opponent can't be found"));
    }

    private static HttpResponseMessage Answer(string server) =>
        server switch
        {
            "stopped" => throw new HttpRequestException(HttpRequestError.ConnectionError),
            "silent" => new HttpResponseMessage { Content = new StreamContent(new Pipe().Reader.AsStream()) },
            "failing" => new HttpResponseMessage(HttpStatusCode.InternalServerError) { Content = new StringContent("{}") },
            _ => new HttpResponseMessage { Content = new StringContent("""{"status":[7],"data":"<html>"}""") },
        };
}
