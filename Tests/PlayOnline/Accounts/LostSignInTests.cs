/*
 * Plays against a server of its own, takes the player's sign-in away by deleting rows in its
 * database or files on the device, and checks which game is left afterwards. The tests share one
 * field, a synchronized game, and xUnit builds a new instance for each case, so no case sees
 * another's server or files. Control mostly runs from a sign-in over some earnings to the loss,
 * then through a synchronization or relaunch to the player's answer. The helpers put the game into
 * a known state or check the end, where the device and the cloud must hold the same save under the
 * expected account.
 */
using Engine.Input;
using Lattix.Kelvra.Guilds;
using Lattix.Saving.Backings;
using Tests.Play.Saving;

namespace Tests.Play.Accounts;

/// <summary>The server no longer accepts the sign-in of a player who has progress that it has not seen.</summary>
public sealed class LostSignInTests : IDisposable
{
    private const string Email = "ada@example.org";
    /// <summary>
    /// Must match the wording on screen, because the tests recognise the dialog by this text alone.
    /// </summary>
    private const string Question = "Sign back in to continue syncing";

    private readonly HeadlessGame game = SavingDriver.StartSynchronized();

    public void Dispose() => game.Dispose();

    [Fact]
    public void A_sign_in_that_is_revoked_during_play_is_renewed_and_the_progress_uploaded()
    {
        var account = CreateAccount();
        // The reference itself is kept, not its values: Assert.Same below fails if signing back in
        // loads the save anew, even with equal contents.
        var running = game.Saves.CurrentSaveGame;

        // The account and its documents stay on the server; what goes is the proof that this
        // device is signed in.
        game.RunSql($"DELETE FROM sessions");
        game.Test.Skip(TimeSpan.FromHours(2));
        game.Earn(40);
        game.Synchronize();
        SignBackIn();

        Assert.Same(running, game.Saves.CurrentSaveGame);
        AssertUploadedFor(account);
        // An upload does not prove that the socket is back, so the server is asked whether it sees
        // the account. The condition has to be synchronous, hence the blocking wait on the
        // server's task.
        game.Test.AdvanceUntil(
            () => game.OwnNetwork!.Server.RunAsync(context => context.IsConnected(account)).GetAwaiter().GetResult(),
            "the account's socket"
        );
    }

    /// <summary>
    /// The two cases lose opposite ends of the sign-in: first the server forgets its sessions while
    /// the device keeps its file, then the file is spoilt while the server's rows stay.
    /// </summary>
    [Theory]
    [InlineData("revoked", false)]
    [InlineData("lost with its file", true)]
    public void The_game_goes_on_over_several_launches_until_the_player_signs_back_in(string signIn, bool losesFile)
    {
        var account = CreateAccount();
        game.Earn(40);
        var cash = game.Cash;
        if (!losesFile)
            game.RunSql($"DELETE FROM sessions");
        game.Close();
        // Overwritten after the close, so that nothing the game writes while closing can replace
        // the cut-off content.
        if (losesFile)
            File.WriteAllText(game.SignInFile, "{");

        game.Launch();
        game.WaitForText(Question);
        game.Click("Continue without backup", "OK");
        // Progress made after declining has to survive as well. The 40 are already in cash, so the
        // end must show cash + 2 after one more launch and the sign-in.
        game.Earn(2);
        game.Restart();
        SignBackIn();

        Assert.True(cash + 2 == game.Cash, signIn);
        AssertUploadedFor(account);
    }

    [Fact]
    public void After_the_loss_of_the_database_the_account_is_created_again_around_the_same_game()
    {
        // The returned ID is not kept, because the account is made anew below and the test does
        // not claim that it gets the same ID.
        CreateAccount();
        game.Earn(40);
        var cash = game.Cash;
        LoseDatabase();
        game.Restart();
        game.WaitForText(Question);
        game.Click("Continue without backup", "OK");
        game.SettleAtHome();

        game.OpenAccountSettings();
        game.Click("Sign in with Email");
        game.Fill("Password", AccountDriver.Password);
        game.Click("Sign In");
        // The server no longer knows the email, so a sign-in with it leads to the offer to create
        // the account. The password is already filled in, which leaves its repetition.
        game.WaitForText("There is no account");
        game.Click("OK", "Create this account again");
        game.Fill("Repeat password", AccountDriver.Password);
        game.Click("Create");
        game.WaitForText($"You are signed in as {Email}");

        Assert.Equal(cash, game.Cash);
        AssertUploadedFor(game.Saves.Backing.SavingId!);
        // A finished upload says nothing about the guild service, which has its own sign-in and is
        // waited for separately.
        game.Test.AdvanceUntil(() => game.Resolve<IGuildService>().LoggedInUser is not null, "the sign-in to the guild service");
    }

    [Fact]
    public void The_game_service_signs_back_in_by_itself()
    {
        SignInWithGameService();
        var account = game.Saves.Backing.SavingId!;
        game.Earn(40);
        var cash = game.Cash;
        // The game service's file stays on the device, unlike in the next test, and that is why no
        // question is expected after the restart.
        game.RunSql($"DELETE FROM sessions");

        game.Restart();
        // Leaves time for a question to appear; without it a null Alert could just mean that the
        // check came too early.
        game.Test.Advance(2);

        Assert.Null(game.Alert);
        Assert.Equal(cash, game.Cash);
        AssertUploadedFor(account);
    }

    [Theory]
    [InlineData("Continue without backup")]
    [InlineData("Escape")]
    public void Whoever_cannot_sign_back_in_and_gives_up_keeps_the_game(string answer)
    {
        SignInWithGameService();
        game.Earn(1500);
        var cash = game.Cash;
        game.Close();
        // Both files have to go. With the game service's file alone missing the player stays
        // signed in, as the next test shows, and no question would come.
        File.Delete(game.GameServiceFile);
        File.Delete(game.SignInFile);

        game.Launch();
        game.WaitForText(Question);
        game.Click("Sign back in", "Sign In");
        // The attempt to sign in does not bring the lost account back, so the same question
        // returns and is now answered by giving up.
        game.WaitForText(Question);
        game.Test.Advance(0.6);
        // Escape is a key and the other answer a button's label, so they need different calls, but
        // both must end in the same confirmation.
        if (answer == "Escape")
            game.Player.PressKey(Key.Escape);
        else
            game.Player.Press(answer);
        game.Click("OK");
        game.Earn(2);
        game.Restart();

        Assert.Equal(cash + 2, game.Cash);
    }

    [Fact]
    public void A_lost_game_service_account_matters_to_nobody_who_is_still_signed_in()
    {
        SignInWithGameService();
        game.Close();
        // The device's own sign-in file remains, and it is enough: no alert may appear and uploads
        // must go on.
        File.Delete(game.GameServiceFile);

        game.Launch();
        game.Test.Advance(2);
        game.Earn(40);
        game.Synchronize();

        Assert.Null(game.Alert);
        Assert.Equal(game.Saves.Backing.GetData(), game.ReadCloudSave());
    }

    [Fact]
    public void Another_account_cannot_replace_a_game_whose_owner_has_to_sign_back_in()
    {
        SignInWithGameService();
        // The game service's account keeps the first game. What follows builds a second game,
        // which then goes to the email account, so two accounts with different games exist.
        game.Click("Sign Out", "Yes");
        game.SettleAtHome();
        game.Data.License.CompletedEventCount = 1;
        game.Saves.EnsureUserExists();
        game.Upload();
        game.Earn(5700);
        CreateAccount();
        var cash = game.Cash;
        game.RunSql($"DELETE FROM sessions");
        game.Restart();
        game.WaitForText(Question);
        game.Click("Continue without backup", "OK");

        game.OpenAccountSettings();
        game.Click("Sign in with Google Play", "Sign In");
        // Having a valid sign-in to the other account is not enough. While the owner of the
        // current game is signed out, the switch is refused and the game stays, which the cash
        // shows here and again after the owner's return.
        game.WaitForText($"You must sign back in to your existing Email account (\"{Email}\") before you can switch to Google Play.");

        Assert.Equal(cash, game.Cash);
        game.Click("OK", "Sign in with Email");
        game.Fill("Password", AccountDriver.Password);
        game.Click("Sign In");
        game.WaitForText($"You are signed in as {Email}");
        Assert.Equal(cash, game.Cash);
    }

    [Fact]
    public void An_anonymous_player_notices_nothing_of_the_loss_of_the_database()
    {
        // Read before the loss, since the two must fare differently: the ID has to change, while
        // the save object has to remain the very same.
        var (user, running) = (game.Saves.Backing.SavingId, game.Saves.CurrentSaveGame);

        LoseDatabase();
        game.Earn(40);
        // The result is not checked, because a first attempt may meet the loss; the wait below
        // decides whether the game recovers.
        game.Synchronize();
        game.WaitUntilSynchronized();

        Assert.NotEqual(user, game.Saves.Backing.SavingId);
        Assert.Same(running, game.Saves.CurrentSaveGame);
        Assert.Null(game.Alert);
        AssertUploadedFor(game.Saves.Backing.SavingId!);
    }

    private string CreateAccount()
    {
        game.CreateAccount(Email);
        // Read after the creation, so the ID is that of the new account; the callers compare it
        // with the ID at the end.
        return game.Saves.Backing.SavingId!;
    }

    private void SignInWithGameService()
    {
        game.OpenAccountSettings();
        game.Click("My account", "Sign in with Google Play", "Sign In");
        game.WaitForText("You are signed in as Local Player");
    }

    /// <summary>
    /// New random bytes replace the key too, so that tokens made with the old one do not outlive
    /// the deleted accounts.
    /// </summary>
    private void LoseDatabase() => game.RunSql($"DELETE FROM accounts; DELETE FROM documents; UPDATE token_key SET key = randomblob(32)");

    private void SignBackIn()
    {
        game.WaitForText(Question);
        game.Click("Sign back in");
        game.Fill("Password", AccountDriver.Password);
        game.Click("Sign In");
        // The click just starts the sign-in. It counts as done when the save has an identity
        // provider again.
        game.Test.AdvanceUntil(() => game.Saves.CurrentSingleIdentityProvider is not null, "the sign-in");
    }

    private void AssertUploadedFor(string account)
    {
        // The wait comes first, or the comparison could meet a cloud save that is still a step
        // behind the device.
        game.WaitUntilSynchronized();
        Assert.Equal(account, game.Saves.Backing.SavingId);
        Assert.Equal(game.Saves.Backing.GetData(), game.ReadCloudSave());
        // Goes through the enum's values, so a reason added later is covered. A kept copy would
        // mean that the game was set aside as a conflict or as foreign.
        Assert.All(Enum.GetValues<KeptSaveReason>(), reason => Assert.Empty(game.KeptSaves(reason)));
    }
}
