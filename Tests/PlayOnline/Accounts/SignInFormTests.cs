/*
 * Drives the email form and the game service's prompt as a player would, and reads the result from
 * the shown texts, the keyboard focus and the auth service. Each test starts a synchronized game
 * of its own and disposes it at the end, so the tests share no state.
 */
using Engine.Input;
using Engine.UI.Controls;
using Lattix.Util.Net.Services;
using Tests.Play.Saving;

namespace Tests.Play.Accounts;

public sealed class SignInFormTests
{
    [Fact]
    public void The_form_refuses_mistakes_and_warns_before_a_game_would_be_lost()
    {
        using var game = SavingDriver.StartSynchronized();
        game.OpenEmailForm();
        (string Email, string Password, string Repeated, string Message)[] mistakes =
        [
            ("ada", "12345678", "12345678", "Please enter a valid email address."),
            ("ada@example.org", "        ", "        ", "Please enter a password."),
            ("ada@example.org", "1234567", "1234567", "Minimum password length is 8 characters."),
            ("ada@example.org", "abcdefgh", "abcdefgH", "The entered passwords do not match."),
        ];

        // Each row breaks one rule and keeps the others: eight blanks are long enough but count as
        // no password, seven characters are one short of the minimum, and the last pair differs
        // just in the case of its final letter.
        foreach (var (email, password, repeated, message) in mistakes)
        {
            game.SubmitNewAccount(email, password, repeated);
            Assert.True(game.Player.Shows(message), message);
        }

        game.Click("I have an account");
        Assert.True(game.Player.Shows("Your current game will be lost"));
        // Backing out of the warning must return to the creation form and leave the user
        // anonymous.
        game.Click("Cancel");
        Assert.True(game.Player.Shows("Create Account"));
        Assert.True(game.Resolve<IAuthService>().UserIsAnonymous);
    }

    [Fact]
    public void Enter_leads_through_the_empty_fields_and_back_to_a_mistake()
    {
        using var game = SavingDriver.StartSynchronized();
        game.OpenEmailForm();
        game.Player.Find<TextInput>("Email address").Select();

        foreach (var field in (string[])["Email address", "Password", "Repeat password"])
        {
            Assert.True(game.Player.Find<TextInput>(field).HasKeyboard, field);
            // The one text passes as an address and as a password. The added "!" makes the
            // password 14 characters against 13 in the repetition, so the last Enter submits a
            // form with exactly one mistake.
            game.Player.Find<TextInput>(field).Text = "a@example.org" + (field == "Password" ? "!" : "");
            game.Player.PressKey(Key.Enter);
            // The focus is checked after a frame, when the key press has been handled.
            game.Test.AdvanceFrames(1);
        }

        Assert.True(game.Player.Shows("The entered passwords do not match."));
        Assert.True(game.Player.Find<TextInput>("Repeat password").HasKeyboard);
    }

    [Fact]
    public void The_game_service_asks_once_and_then_signs_in_by_itself()
    {
        using var game = SavingDriver.StartSynchronized();
        game.OpenAccountSettings();
        game.Click("My account", "Sign in with Google Play", "Cancel");
        // Declining the service's prompt is a choice and no failure, so neither an alert nor an
        // error text may follow.
        Assert.Null(game.Alert);
        Assert.False(game.Player.Shows("Error"));
        game.Click("Sign in with Google Play", "Sign In");
        game.WaitForText("You are signed in as Local Player");

        game.Restart();
        game.SettleAtHome();
        game.OpenAccountSettings();
        // No sign-in is clicked after the restart; the account has to be there already.
        game.Click("My account");

        Assert.True(game.Player.Shows("You are signed in as Local Player"));
        Assert.False(game.Resolve<IAuthService>().UserIsAnonymous);
    }
}
