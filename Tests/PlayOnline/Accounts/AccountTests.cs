/*
 * Plays what can happen to a player's account: signing in on another device, signing out, a
 * forgotten password, a cancelled switch and deletion. The constructor creates the account on a
 * first device and notes its cash, which then serves as the mark by which tests recognise the
 * game. Devices share one TestNetwork with a server, whose database and mail folder some tests
 * read directly. Code for a device runs inside Play, which hands over the game and returns the
 * callback's result. Deletion is also tried with requests or answers that get lost.
 */
using Engine.Input;
using Lattix.Util.Net.Services;
using Tests.Play.Network;
using Tests.Play.Saving;

namespace Tests.Play.Accounts;

/// <summary>A player who has just created an e-mail account, and stands in the account panel.</summary>
public sealed class AccountTests : IDisposable
{
    private const string Email = "ada@example.org";

    private readonly TestNetwork network = new();
    private readonly NetworkDevice first;
    private readonly int cash;

    /// <summary>
    /// Leaves every test with a signed-in first device. The earned 4321 make its cash differ from
    /// that of a new game, without which comparing amounts would prove nothing.
    /// </summary>
    public AccountTests()
    {
        try
        {
            first = network.AddDevice();
            cash = first.Play(static game =>
            {
                game.LaunchLicensed();
                game.Earn(4321);
                game.OpenEmailForm();
                game.SubmitNewAccount(Email);
                game.WaitForText($"You are signed in as {Email}");
                return game.Cash;
            });
        }
        catch
        {
            // xUnit does not call Dispose on an instance whose constructor threw, so the network
            // has to be released here.
            network.Dispose();
            throw;
        }
    }

    public void Dispose() => network.Dispose();

    [Fact]
    public void A_second_device_continues_the_game_after_a_wrong_password()
    {
        var cashThere = network
            .StartDevice()
            .Play(static game =>
            {
                game.OpenReturningUserForm();

                // The request for the shop's prices waits for the first sign-in, and fails with it.
                game.Test.ExpectError("User could not be authenticated");
                // "half mile" is the wrong password. The sign-in after it passes none and so falls
                // back on the driver's usual one.
                game.SubmitSignIn(Email, "half mile");
                game.Click("OK");
                game.SubmitSignIn(Email);
                game.SettleAtHome();
                // The restart shows that the sign-in and the game were kept on the device, not
                // just held in memory.
                game.Restart();
                game.SettleAtHome();
                game.OpenAccountSettings();
                game.Click("My account");
                Assert.True(game.Player.Shows($"You are signed in as {Email}"));
                return game.Cash;
            });

        Assert.Equal(cash, cashThere);
    }

    [Fact]
    public void Signing_out_starts_a_new_game_and_a_reset_password_brings_the_old_one_back()
    {
        var cashSignedOut = first.Play(static game =>
        {
            game.Click("Sign Out", "Yes");
            game.SettleAtHome();
            game.OpenReturningUserForm();
            game.Fill("Email address", Email);
            // Asking for a new password sends the mail that ChoosePasswordByMail reads once this
            // Play has returned.
            game.Click("Forgot password?", "OK");
            return game.Cash;
        });

        ChoosePasswordByMail("eighth mile");
        var cashSignedIn = first.Play(static game =>
        {
            game.SubmitSignIn(Email, "eighth mile");
            game.SettleAtHome();
            return game.Cash;
        });

        // Signing out has to leave a different game behind, or the equality below could hold
        // without anything having been restored.
        Assert.NotEqual(cash, cashSignedOut);
        Assert.Equal(cash, cashSignedIn);
    }

    [Fact]
    public void A_cancelled_switch_of_accounts_keeps_the_player_signed_in()
    {
        var cashAfter = first.Play(static game =>
        {
            game.Click("SWITCH ACCOUNT");
            // No account exists for this address, so the switch fails and its message has to be
            // dismissed before Escape leaves the form.
            game.SubmitSignIn("nobody@example.org");
            game.Click("OK");
            game.Player.PressKey(Key.Escape);
            game.Test.Advance(1);
            Assert.True(game.Player.Shows($"You are signed in as {Email}"));
            // An upload after the cancelled switch shows that the old sign-in still works, beyond
            // the panel merely saying so.
            game.Upload();
            return game.Cash;
        });

        Assert.Equal(cash, cashAfter);
    }

    [Fact]
    public void Deleting_asks_for_the_password_and_leaves_neither_account_nor_save()
    {
        // After an hour the sign-in is no longer recent, and deleting asks for the password again.
        // The tests below delete right after signing up and get no such question.
        first.Restart(TimeSpan.FromHours(1));
        first.Play(static game =>
        {
            game.SettleAtHome();
            game.OpenAccountSettings();
            StartDeleting(game);
            // Leaving at the password question must change nothing: the user is still signed in
            // and the save file is still there.
            game.Player.PressKey(Key.Escape);
            game.Test.Advance(1);
            Assert.NotNull(game.Resolve<IAuthService>().UserId);
            Assert.True(File.Exists(game.SaveFile));

            StartDeleting(game);
            game.Fill("Password", AccountDriver.Password);
            game.Click("Confirm");
            game.WaitForText("have been deleted");
            game.Test.Advance(5);
            game.Player.Press("Quit");
            game.Close();
            // Checked after the game is closed, so a save written on the way out would be noticed
            // too.
            Assert.Empty(Directory.GetDirectories(game.Device.PersistentDataPath));
        });

        // The same address can sign up again only if the server has really let go of the first
        // account.
        network
            .AddDevice()
            .Play(static game =>
            {
                game.LaunchLicensed();
                game.Upload();
                game.OpenEmailForm();
                game.SubmitNewAccount(Email);
                game.WaitForText($"You are signed in as {Email}");
            });

        // Goes as far as the password question. The mixed case of "delete ACCOUNT" shows that the
        // confirmation ignores case.
        static void StartDeleting(HeadlessGame game)
        {
            game.Click("Delete account", "Continue");
            game.Fill("Confirmation", "delete ACCOUNT");
            game.Click("Delete for good");
            game.WaitForText("Re-Enter Password");
        }
    }

    /// <summary>
    /// A lost answer means that the server did the work but the device never heard of it, and the
    /// deletion must still be reported as done. A request that never arrives must leave the account
    /// and the save. With lost at 1 only the first matching request suffers, with int.MaxValue
    /// practically all of them do.
    /// </summary>
    [Theory]
    [InlineData("/user", true, 1)]
    [InlineData("/delete", true, int.MaxValue)]
    [InlineData("/user", false, int.MaxValue)]
    [InlineData("/delete", false, int.MaxValue)]
    public void Deleting_fails_only_if_a_request_did_not_arrive(string request, bool arrives, int lost)
    {
        first.Play(game =>
        {
            if (arrives)
                game.Connection.LosesAnswer = IsLost;
            else
                game.Connection.Intercept = sent => IsLost(sent) ? throw new HttpRequestException("away") : null;
            game.Player.PressKey(Key.Escape);
            game.Click("Delete account", "Continue");
            game.Fill("Confirmation", "delete account");
            game.Click("Delete for good");

            game.WaitForText(arrives ? "have been deleted" : "could not be deleted");
            game.Close();
            Assert.Equal(!arrives, File.Exists(game.SaveFile));
        });

        var accounts = network.Server.RunAsync(static context => context.Db.Query<string>($"SELECT id FROM accounts")).Result;
        // The server's own table decides, independent of what the device was told.
        Assert.Equal(arrives ? 0 : 1, accounts.Count);

        // The path is tested first, so other requests do not use up the count. With lost at 1, the
        // first match compares 1 and is lost, the second compares 0 and passes.
        bool IsLost(HttpRequestMessage sent) => sent.RequestUri!.AbsolutePath.EndsWith(request, StringComparison.Ordinal) && lost-- > 0;
    }

    [Fact]
    public void A_lost_request_to_delete_is_no_deletion_when_the_sign_in_had_ended_before()
    {
        // Ends the sign-in on the server without telling the device. The count above zero makes
        // sure that there was a session to end.
        Assert.True(network.Server.RunAsync(static context => context.Db.Execute($"DELETE FROM sessions")).Result > 0);

        // With its session gone, the device is turned away by the server just as it might be after
        // a deletion. That must not be taken for proof that the lost request succeeded.
        first.Play(static game =>
        {
            game.Connection.Intercept = sent =>
                sent.RequestUri!.AbsolutePath.EndsWith("/delete", StringComparison.Ordinal) ? throw new HttpRequestException("away") : null;
            game.Player.PressKey(Key.Escape);
            game.Click("Delete account", "Continue");
            game.Fill("Confirmation", "delete account");
            game.Click("Delete for good");
            game.WaitForText("could not be deleted");
        });
    }

    /// <summary>
    /// Does what the player would do with the mail: takes the link from its last line and posts the
    /// new password to it. It needs exactly one mail in the server's folder, so a test can use it
    /// after a single request only.
    /// </summary>
    private void ChoosePasswordByMail(string password)
    {
        var mail = Assert.Single(Directory.GetFiles(network.ServerFolder, "*.eml", SearchOption.AllDirectories));
        // The handler belongs to the network, which goes on using it, so the client must not
        // dispose it.
        using var browser = new HttpClient(network.Handler, disposeHandler: false);
        using var form = new FormUrlEncodedContent([new("password", password)]);
        // Task.Run starts the request away from the caller's synchronization context, so that
        // blocking on the result cannot hold up its continuation.
        Task.Run(() => browser.PostAsync(File.ReadLines(mail).Last(), form)).Result.EnsureSuccessStatusCode();
    }
}
