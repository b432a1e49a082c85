using Engine.UI.Controls;
using PDLX.Ladder;
using Tests.Play.Saving;

namespace Tests.Play.Accounts;

/// <summary>The ways through the HUD's drawer and the account screens.</summary>
public static class AccountDriver
{
    public const string Password = "quarter mile";

    extension(HeadlessGame game)
    {
        /// <summary>Presses each control once it has arrived.</summary>
        public void Click(params string[] titles)
        {
            foreach (var title in titles)
            {
                game.Test.Advance(0.6);
                game.Player.Press(title);
            }

            game.Test.Advance(0.6);
        }

        /// <summary>Presses a button of the dialog in front, which may have a namesake on the page behind it.</summary>
        /// <returns>False when there is none.</returns>
        public bool TryAnswer(string title)
        {
            game.Test.Advance(0.6);
            var button = Array.Find(ReachableControl.FindAll(game.Test.World), found => found.Control.Name == title);
            if (button.Control is null)
                return false;

            game.Player.PressAt(button.Place);
            game.Test.Advance(0.6);
            return true;
        }

        public void Fill(string field, string text)
        {
            game.Player.Find<TextInput>(field).Text = "";
            game.Player.Type(field, text);
        }

        public void WaitForText(string text) => game.Player.WaitUntil(() => game.Player.Shows(text), $"the text '{text}'");

        /// <summary>The progress from which on a player gets a user, and is asked before the game is replaced.</summary>
        public void EarnLicense()
        {
            game.Data.License.AnimatedEventCount = game.Data.License.CompletedEventCount = game.Resolve<LicenseManager>().LicenseEventCount;
            game.Saves.EnsureUserExists();
        }

        public void OpenAccountSettings() => game.Click("gear", "Support", "Account settings");

        public void OpenEmailForm()
        {
            game.OpenAccountSettings();
            game.Click("My account", "Sign in with Email");
            game.WaitForText("Create Account");
        }

        /// <summary>For a player who has no user yet.</summary>
        public void OpenReturningUserForm()
        {
            game.OpenAccountSettings();
            game.Click("Sign in with Email");
        }

        public void SubmitNewAccount(string email, string password = Password, string? repeated = null)
        {
            game.Fill("Email address", email);
            game.Fill("Password", password);
            game.Fill("Repeat password", repeated ?? password);
            game.Click("Create");
        }

        public void SubmitSignIn(string email, string password = Password)
        {
            game.Fill("Email address", email);
            game.Fill("Password", password);
            game.Click("Sign In");
        }
    }
}
