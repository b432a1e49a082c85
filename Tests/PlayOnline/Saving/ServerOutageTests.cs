using System.IO.Pipelines;
using System.Net;
using PDLX.Ladder;
using PDLX.Menu.License;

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

    private static HttpResponseMessage Answer(string server) =>
        server switch
        {
            "stopped" => throw new HttpRequestException(HttpRequestError.ConnectionError),
            "silent" => new HttpResponseMessage { Content = new StreamContent(new Pipe().Reader.AsStream()) },
            "failing" => new HttpResponseMessage(HttpStatusCode.InternalServerError) { Content = new StringContent("{}") },
            _ => new HttpResponseMessage { Content = new StringContent("""{"status":[7],"data":"<html>"}""") },
        };
}
