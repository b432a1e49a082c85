using Engine.Input;
using Engine.Json;
using PDLX.Server.Support;
using Tests.Play.Accounts;

namespace Tests.Play.Engagement;

public class SupportFormTests
{
    [Fact]
    public void The_form_sends_a_ticket_with_the_save_game_and_the_logs()
    {
        using var game = HeadlessGame.StartLicensed();
        game.Click("gear", "Support", "Help");
        game.Player.Press("Send");
        game.Test.Advance(1);
        Assert.True(game.Player.Shows("Empty message"));
        game.Player.Press("OK");
        game.Test.Advance(1);

        // An address that was typed and deleted again must not turn into the field's hint.
        game.Player.Type("Email (optional)", "x");
        game.Player.PressKey(Key.Backspace);
        game.Player.Type("What happened?", "Where is my wrench?");
        game.Player.Press("Send");
        game.Test.AdvanceUntil(() => game.Player.Shows("Thank you for your feedback"), "the confirmation");
        game.Test.Advance(1);
        Assert.True(game.Player.Shows("Contact support"));
        game.Player.Press("OK");
        game.Test.Advance(1);

        Assert.False(game.Player.Shows("Contact support"));
        var (ticket, files) = game.Test.Await(game.OwnNetwork!.Server.RunAsync(static context => ReadTicket(new SupportStore(context))));
        Assert.Equal("Where is my wrench?", ticket["message"]);
        Assert.Contains(files, static text => text.Contains("gameBytes", StringComparison.Ordinal));
        Assert.Contains(files, static text => text.Contains("Starting Session", StringComparison.Ordinal));
    }

    private static (JsonMap Ticket, List<string> Files) ReadTicket(SupportStore store)
    {
        var ticket = Assert.Single(store.GetRequests());
        return (
            ticket,
            ((List<object?>)ticket["attachments"]!).ConvertAll(id => System.Text.Encoding.UTF8.GetString(store.FindFile((string)id!)!))
        );
    }
}
