/*
 * Fills in the support form as a player would and checks both the ticket stored on the server and
 * the address the form would send. The first test covers an empty message and a complete ticket
 * with its attachments. The second follows one form through closing and reopening as the account
 * changes.
 */
using Engine.Input;
using Engine.Json;
using PDLX.Server.Support;
using PDLX.UserData.Support;
using Tests.Play.Accounts;
using Tests.Play.Saving;

namespace Tests.Play.Engagement;

public class SupportFormTests
{
    [Fact]
    public void The_form_sends_a_ticket_with_the_save_game_and_the_logs()
    {
        using var game = HeadlessGame.StartLicensed();
        game.Click("gear", "Support", "Help");
        // Nothing has been typed, so the form must object; it stays open, and the typing below
        // goes into the same form.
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
        // Looks through the contents of the files, so neither their order nor their names matter.
        Assert.Contains(files, static text => text.Contains("gameBytes", StringComparison.Ordinal));
        Assert.Contains(files, static text => text.Contains("Starting Session", StringComparison.Ordinal));
    }

    [Fact]
    public void The_address_is_that_of_the_present_account_unless_the_player_types_another()
    {
        using var game = SavingDriver.StartSynchronized();
        game.Click("gear", "Support", "Help");
        // The same instance serves each time the form is reopened, so it is looked up once.
        var form = game.Test.World.Scenes.Find<SupportForm>()!;
        form.CancelClicked();

        game.CreateAccount("ada@example.org");
        game.Click("Help");
        Assert.Equal((true, "ada@example.org"), (game.Player.Shows("ada@example.org"), form.EmailValue));

        game.Player.Type(SupportForm.EmailHint, "bo@example.org");
        form.CancelClicked();
        game.Click("Help");
        // A typed address outlives closing the form and takes precedence over the account's.
        Assert.Equal(("bo@example.org", "bo@example.org"), (form.EmailField.Text, form.EmailValue));

        // The typed address has to be removed first, or it would hide the effect of unlinking the
        // account.
        form.EmailField.Text = "";
        form.CancelClicked();
        game.Test.Await(game.Saves.UnlinkAccountAsync(game.Saves.CurrentSingleIdentityProvider!));
        game.Click("Help");
        Assert.Equal((true, ""), (game.Player.Shows(SupportForm.EmailHint), form.EmailValue));
    }

    private static (JsonMap Ticket, List<string> Files) ReadTicket(SupportStore store)
    {
        var ticket = Assert.Single(store.GetRequests());
        // Attachments are listed by ID, so each file is fetched from the store and decoded as
        // UTF-8 text; an ID without a file throws.
        return (
            ticket,
            ((List<object?>)ticket["attachments"]!).ConvertAll(id => System.Text.Encoding.UTF8.GetString(store.FindFile((string)id!)!))
        );
    }
}
