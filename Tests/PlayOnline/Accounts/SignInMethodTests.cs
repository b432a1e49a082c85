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

    private IAuthService Auth => game.Resolve<IAuthService>();

    private IEnumerable<string> SavedProviders => game.Saves.CurrentSaveGame.Identity.Identities.Keys;

    public void Dispose() => game.Dispose();

    [Fact]
    public void Another_method_takes_the_place_of_the_first_on_the_same_user()
    {
        game.CreateAccount(Email);
        var user = Auth.UserId;

        game.OpenAccountSettings();
        game.Click("My account", GameService, "Sign In");
        game.WaitForText("You are signed in as Local Player");

        Assert.Equal(user, Auth.UserId);
        Assert.False(Auth.HasProvider(IdentityProviderEmailPassword.Key));
        Assert.Equal([IdentityProviderPlayGames.Key], SavedProviders);
    }

    [Fact]
    public void Unlinking_leaves_the_same_user_anonymous()
    {
        game.CreateAccount(Email);
        var user = Auth.UserId;

        game.Test.Await(game.Saves.UnlinkAccountAsync(game.Saves.CurrentSingleIdentityProvider!));
        game.Test.Advance(1);
        game.Upload();

        Assert.Equal((user, true), (Auth.UserId, Auth.UserIsAnonymous));
        Assert.Empty(SavedProviders);
        Assert.Null(game.Alert);
    }

    [Fact]
    public void An_account_that_has_a_game_replaces_the_current_one_only_when_the_player_agrees()
    {
        game.Earn(40);
        var accountsCash = game.Cash;
        game.OpenAccountSettings();
        game.Click("My account", GameService, "Sign In");
        game.WaitForText("You are signed in as Local Player");
        game.Click("Sign Out", "Yes");
        game.SettleAtHome();
        game.Data.License.CompletedEventCount = 1;
        game.Saves.EnsureUserExists();
        game.Upload();
        var (otherGame, otherUser) = (game.Saves.CurrentSaveGame, Auth.UserId);

        game.OpenAccountSettings();
        game.Click("My account", GameService);
        game.WaitForText("Account In Use");
        game.Click("Cancel");
        Assert.Equal((otherGame, otherUser), (game.Saves.CurrentSaveGame, Auth.UserId));

        game.Click(GameService);
        game.WaitForText("Account In Use");
        game.Click("Switch");
        game.SettleAtHome();
        Assert.Equal(accountsCash, game.Cash);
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
        game.Click("Sign out", "No");
        Assert.True(game.Player.Shows($"You are signed in as {Email}"));
        Assert.Equal(cash, game.Cash);

        game.Click("Sign Out", "Yes");
        game.WaitForText("Game not saved");
        game.Click("Sign out", "Yes");
        game.SettleAtHome();
        Assert.Null(Auth.UserId);
        Assert.Equal(0, game.Data.License.CompletedEventCount);
        Assert.Contains(Email, Assert.Single(game.KeptSaves(KeptSaveReason.Foreign)));
    }
}
