/*
 * Moves one device between an anonymous user, an email account and the game service's account, and
 * checks who owns the game afterwards. A test mostly acts through the account settings, then
 * compares the auth service, the providers written in the save, the cash and the copies kept of
 * replaced games. LeaveGameToGameService prepares the central conflict: it signs in, leaves
 * through LeaveAccount and so gives the service's account one game and the player another. Some
 * tests also cut the connection, kill the game or block the disk, and the order of these steps
 * decides what can still be saved.
 */
using Engine.Input;
using Lattix.Saving.Backings;
using Lattix.Saving.Identities;
using Lattix.Util.Net.Services;
using Tests.Play.Saving;

namespace Tests.Play.Accounts;

/// <summary>One device that changes between its ways of signing in, also while the server is away.</summary>
public sealed class SignInMethodTests : IDisposable
{
    private const string Email = "ada@example.org";
    private const string GameService = "Sign in with Google Play";

    private readonly HeadlessGame game = SavingDriver.StartSynchronized();

    /// <summary>
    /// Resolved at each use, so that after a relaunch a test asks the service of the game that runs
    /// now and not that of the closed one.
    /// </summary>
    private IAuthService Auth => game.Resolve<IAuthService>();

    /// <summary>
    /// What the save itself records, which has to agree with the auth service after a change of
    /// method.
    /// </summary>
    private IEnumerable<string> SavedProviders => game.Saves.CurrentSaveGame.Identity.Identities.Keys;

    public void Dispose() => game.Dispose();

    [Fact]
    public void Another_method_takes_the_place_of_the_first_on_the_same_user()
    {
        game.CreateAccount(Email);
        var user = Auth.UserId;

        game.OpenAccountSettings();
        game.Click("My account");
        Assert.True(game.Player.Shows("on another device"));
        game.Click(GameService, "Sign In");
        game.WaitForText("You are signed in as Local Player");

        Assert.False(game.Player.Shows("on another device"), "The game service's account exists only on this computer.");
        Assert.Equal(user, Auth.UserId);
        Assert.False(Auth.HasProvider(IdentityProviderEmailPassword.Key));
        // An exact list, not a search: the email provider must be replaced, so an entry left
        // beside the new one fails the test.
        Assert.Equal([IdentityProviderPlayGames.Key], SavedProviders);
    }

    [Fact]
    public void Unlinking_leaves_the_same_user_anonymous()
    {
        game.CreateAccount(Email);
        var user = Auth.UserId;

        // Called on the save manager directly, without the screens; the upload that follows shows
        // that the user can still save after unlinking.
        game.Test.Await(game.Saves.UnlinkAccountAsync(game.Saves.CurrentSingleIdentityProvider!));
        game.Test.Advance(1);
        game.Upload();

        Assert.Equal((user, true), (Auth.UserId, Auth.UserIsAnonymous));
        Assert.Empty(SavedProviders);
        Assert.Null(game.Alert);
    }

    /// <summary>
    /// The label of the consent depends on what would be left: an anonymous game is switched away
    /// from, while an email account has to be signed out.
    /// </summary>
    [Theory]
    [InlineData("Switch", false)]
    [InlineData("Sign Out", true)]
    public void An_account_that_has_a_game_replaces_the_current_one_only_when_the_player_agrees(string consent, bool hasAccount)
    {
        var accountsCash = LeaveGameToGameService(hasAccount);
        var (otherGame, otherUser) = (game.Saves.CurrentSaveGame, Auth.UserId);

        game.OpenAccountSettings();
        game.Click("My account", GameService);
        game.WaitForText("Account In Use");
        game.Click("Cancel");
        // The first round declines. Both the save object and the user must be untouched before the
        // second round agrees.
        Assert.Equal((otherGame, otherUser), (game.Saves.CurrentSaveGame, Auth.UserId));

        game.Click(GameService);
        game.WaitForText("Account In Use");
        Assert.True(game.TryAnswer(consent));
        game.SettleAtHome();
        Assert.Equal(accountsCash, game.Cash);
        // Even with consent the replaced game is not thrown away: exactly one copy stays on the
        // device as foreign.
        Assert.Single(game.KeptSaves(KeptSaveReason.Foreign));
    }

    [Fact]
    public void Consent_to_leave_a_game_ends_with_the_sign_in_that_it_was_given_for()
    {
        LeaveGameToGameService(hasAccount: true);
        var left = game.Saves.CurrentSaveGame;
        game.OpenAccountSettings();
        game.Click("My account", GameService);
        game.WaitForText("Account In Use");
        // Cut before the consent is given, so that the very sign-in it was meant for fails.
        game.Connection.IsOnline = false;
        Assert.True(game.TryAnswer("Sign Out"));
        game.WaitForText("there was an error communicating");
        game.Click("OK");
        game.Connection.IsOnline = true;

        // If the earlier consent still counted, this second attempt would replace the game.
        // Instead it must be refused until the owner of the email account signs back in.
        game.Click(GameService, "Continue without backup", "OK");
        game.WaitForText("You must sign back in to your existing Email account");

        Assert.Same(left, game.Saves.CurrentSaveGame);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Deleting_an_account_takes_the_game_services_game_only_if_it_is_its_own(bool isItsOwn)
    {
        // Earned before the sign-in, so the service's account holds a cash amount that the final
        // comparison can recognise.
        game.Earn(40);
        SignInWithGameService();
        var (user, cash) = (Auth.UserId, game.Cash);
        // Otherwise the player leaves that account and makes an email account around a second
        // game, and it is this one that gets deleted.
        if (!isItsOwn)
        {
            LeaveAccount();
            game.CreateAccount(Email);
            game.OpenAccountSettings();
            game.Click("My account");
        }

        // Leaves the "My account" page, since "Delete account" stands on the settings page before
        // it.
        game.Player.PressKey(Key.Escape);
        game.Click("Delete account", "Continue");
        game.Fill("Confirmation", "Delete Account");
        game.Click("Delete for good");
        game.WaitForText("have been deleted");
        game.Close();
        game.LaunchesIntoFirstRace(false);
        game.Launch();
        game.SettleAtHome();
        game.EarnLicense();
        game.Upload();
        // Guards the step below: a silent sign-in at launch would already have decided which game
        // is loaded.
        Assert.True(game.Saves.Backing.Anonymous, "The game service has signed in without being asked.");
        game.OpenAccountSettings();
        game.Click("My account", GameService, "Sign In");
        // If the service's own account was deleted, nothing is left to conflict with and the
        // sign-in goes straight through. If the email account was deleted, the service still has
        // its game and asks before switching.
        if (isItsOwn)
        {
            game.WaitForText("You are signed in as Local Player");
        }
        else
        {
            game.Click("Switch");
            game.SettleAtHome();
        }

        game.Test.Await(game.Saves.WaitForSyncToComplete(synchronize: false));

        // Both parts flip together. With its own account deleted, user and cash must differ,
        // giving (false, false); with the other one deleted, the old user and the old cash must be
        // back, giving (true, true).
        Assert.Equal((!isItsOwn, !isItsOwn), (user == Auth.UserId, cash == game.Cash));
    }

    [Fact]
    public void A_game_that_has_no_user_yet_is_not_replaced_without_a_question()
    {
        game.OpenAccountSettings();
        game.Click("My account", GameService, "Sign In");
        game.WaitForText("You are signed in as Local Player");
        game.Click("Sign Out", "Yes");
        game.SettleAtHome();
        game.Data.License.CompletedEventCount = 1;
        game.Earn(40);
        var cash = game.Cash;
        // Confirms the premise. Unlike LeaveAccount, this test does not call EnsureUserExists, so
        // the progress belongs to no user and a check based on the user alone would miss it.
        Assert.Null(Auth.UserId);

        game.OpenAccountSettings();
        game.Click(GameService);
        game.WaitForText("Account In Use");
        game.Click("Cancel");

        Assert.Equal(cash, game.Cash);
    }

    [Fact]
    public void A_player_who_starts_offline_is_still_signed_in_and_is_warned_twice_before_signing_out()
    {
        game.CreateAccount(Email);
        game.Earn(40);
        var cash = game.Cash;
        game.Connection.IsOnline = false;
        game.Close();
        game.OpenSave();
        game.SettleAtHome();

        game.OpenAccountSettings();
        game.Click("My account", "Sign Out", "Yes");
        game.WaitForText("Game not saved");
        // The capitals tell two buttons apart: "Sign Out" stands on the account page, "Sign out"
        // in the warning about the unsaved game.
        game.Click("Sign out", "No");
        Assert.True(game.Player.Shows($"You are signed in as {Email}"));
        Assert.Equal(cash, game.Cash);

        // After the "No" above the whole path is walked again, now with consent to both questions.
        game.Click("Sign Out", "Yes");
        game.WaitForText("Game not saved");
        game.Click("Sign out", "Yes");
        game.SettleAtHome();
        Assert.Null(Auth.UserId);
        Assert.Equal(0, game.Data.License.CompletedEventCount);
        // Single returns the one kept copy, whose text must name the email, so the abandoned game
        // can still be matched to its account.
        Assert.Contains(Email, Assert.Single(game.KeptSaves(KeptSaveReason.Foreign)));
    }

    [Fact]
    public void Signing_in_and_out_survives_a_crash_right_after_it()
    {
        SignInWithGameService();
        // Killed without a normal close, so the sign-in must already be on the disk by itself.
        game.KillAndRelaunch();
        game.SettleAtHome();
        game.OpenAccountSettings();
        game.Click("My account");
        Assert.True(game.Player.Shows("You are signed in as Local Player"));

        game.Click("Sign Out", "Yes");
        game.KillAndRelaunch();
        game.SettleAtHome();
        game.EarnLicense();
        game.Upload();
        // Would be false if the crash had undone the sign-out and the game service's account had
        // come back.
        Assert.True(game.Saves.Backing.Anonymous);
    }

    /// <summary>
    /// The second number is what reaches the cloud. Online the 40 are uploaded although the disk
    /// refuses them, so they return with the account; offline they exist in memory alone and are
    /// gone after the sign-out.
    /// </summary>
    [Theory]
    [InlineData(true, 40)]
    [InlineData(false, 0)]
    public void A_full_disk_keeps_nobody_from_signing_out(bool isOnline, int uploaded)
    {
        game.CreateAccount(Email);
        var cash = game.Cash;
        // Done before the earning, so the 40 cannot reach the device's save.
        FillDisk();
        game.Connection.IsOnline = isOnline;
        game.Earn(40);
        game.SettleDialogs();

        game.OpenAccountSettings();
        game.Click("My account", "Sign Out", "Yes");
        // The warning is expected just offline, where signing out really costs progress.
        if (!isOnline)
        {
            game.WaitForText("Game not saved");
            game.Click("Sign out", "Yes");
        }

        game.SettleAtHome();
        Assert.Null(Auth.UserId);
        Assert.Equal(0, game.Data.License.CompletedEventCount);

        game.UnlockSave();
        game.Connection.IsOnline = true;
        game.SignIn(Email);
        // The restart proves that the cash was also written to the unlocked disk, not merely
        // loaded from the cloud.
        game.Restart();
        Assert.Equal(cash + uploaded, game.Cash);
    }

    [Fact]
    public void A_game_that_may_not_be_saved_keeps_its_player_signed_in_and_says_so()
    {
        game.CreateAccount(Email);
        game.Saves.DisableSaving();

        game.OpenAccountSettings();
        game.Click("My account", "Sign Out", "Yes");

        // There is no offer to sign out regardless here, unlike offline: the message ends the
        // attempt and the account stays signed in.
        game.WaitForText("your game was not saved");
        game.Click("OK");
        Assert.True(game.Player.Shows($"You are signed in as {Email}"));
    }

    [Fact]
    public void A_full_disk_keeps_nobody_from_deleting_the_account()
    {
        game.CreateAccount(Email);
        // The deletion must not depend on first saving or copying the game, both of which fail
        // from here on.
        FillDisk();
        game.Earn(40);
        game.SettleDialogs();

        game.OpenAccountSettings();
        game.Click("Delete account", "Continue");
        game.Fill("Confirmation", "Delete Account");
        game.Click("Delete for good");

        game.WaitForText("have been deleted");
    }

    /// <summary>The game service's account has a game, and the player goes on with another.</summary>
    /// <returns>The Cash of the account's game.</returns>
    private int LeaveGameToGameService(bool hasAccount)
    {
        game.Earn(40);
        var cash = game.Cash;
        // Signing in after the earning ties this game, with its 40, to the service's account; the
        // cash returned is therefore that account's.
        SignInWithGameService();
        LeaveAccount();
        if (hasAccount)
            game.CreateAccount(Email);
        return cash;
    }

    /// <summary>The disk takes neither saves nor copies of them.</summary>
    private void FillDisk()
    {
        // An empty file takes the place where the folder of kept copies would go. The write throws
        // if that folder already exists, so call this before a copy has been kept.
        File.WriteAllText(game.Resolve<SaveFolder>().KeptPath, "");
        game.LockSave();
    }

    private void SignInWithGameService()
    {
        game.OpenAccountSettings();
        game.Click("My account", GameService, "Sign In");
        game.WaitForText("You are signed in as Local Player");
    }

    private void LeaveAccount()
    {
        // Expects the account page to be open, as SignInWithGameService leaves it.
        game.Click("Sign Out", "Yes");
        game.SettleAtHome();
        game.Data.License.CompletedEventCount = 1;
        // Signing out leaves the game without a user. This gives the new game one, so that the
        // upload has an owner.
        game.Saves.EnsureUserExists();
        game.Upload();
    }
}
