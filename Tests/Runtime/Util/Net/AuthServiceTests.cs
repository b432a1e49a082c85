/*
 * Runs a simulated device against a local server and checks sign-in, linking, swapping, deletion
 * and password reset from both ends. Tests act through Auth, the game's view, or through Hosted,
 * the backend's view, and then compare ids, error codes, the sign-in file and the server's tables.
 * xUnit creates the class anew for each test case, so device and screen are not shared between
 * cases. Most flows start with an anonymous device.SignIn(), because an email or game account is
 * then added to that user and keeps its id. SignInScreen and GameService play the player and the
 * platform, and Relaunch, Skip and Intercept supply restarts, elapsed time and broken replies.
 */
using System.Net;
using Lattix.Saving.Identities;
using Lattix.Util.Net.Services;
using Lattix.Util.Net.Services.Authentication;
using PDLX.Server.Hosting;
using PDLX.Server.Identity;
using static Lattix.Saving.Identities.IdentityProviderEmailPassword;

namespace Tests.Runtime.Util.Net;

/// <summary>The authentication service, from the game's side down to the server's database.</summary>
public sealed class AuthServiceTests : IDisposable
{
    /// <summary>
    /// The plus sign checks that the address is escaped on its way to the server, as a form decoder
    /// would turn a bare plus into a space. The word "racing" is what the deletion test searches
    /// for in the server's log, so both have to change together.
    /// </summary>
    private const string Address = "ann+racing@x.example";
    private const string Password = "wheelspin";

    private readonly OnlineDevice device = new();
    private readonly SignInScreen screen = new();

    /// <summary>
    /// Looked up on every access instead of kept in a field, so that the same expression can be
    /// used before and after a Relaunch.
    /// </summary>
    private IAuthService Auth => device.Auth;

    private IBackendAuth Hosted => device.Get<IBackendAuth>();

    /// <summary>
    /// Has to match the place where the game writes the file. With a wrong path the File.Exists
    /// check after a deletion would pass without proving anything.
    /// </summary>
    private string SignInPath => Path.Combine(device.Test.Device.PersistentDataPath, "test", SignInFile.FileName);

    public void Dispose() => device.Dispose();

    [Fact]
    public void The_first_provider_signs_in_and_the_user_is_known_from_the_start_of_the_next_launch()
    {
        // Asked for before anybody is signed in: the task must stay pending, neither failing nor
        // finishing, until SignIn gives it a user.
        var userKey = device.Get<IDrevonAuthAPIService>().GetUserKeyAsync();
        device.Test.Advance(seconds: 1);
        Assert.False(userKey.IsCompleted);

        var user = device.SignIn();
        device.Test.Await(userKey);
        device.Relaunch();

        // Read before the new launch signs in: the id is already there, but the token is still
        // null, so code that needs a token has to wait for the sign-in.
        Assert.Equal((user, null, true), (Auth.UserId, Auth.Token, Auth.UserIsAnonymous));
        Assert.Equal(user, device.SignIn());
        device.Test.Skip(TimeSpan.FromDays(2));
        // The first task is long complete and only hands back its old result; the second is a new
        // request two days later, which must yield the same key.
        Assert.Equal(device.Test.Await(userKey), device.Test.Await(device.Get<IDrevonAuthAPIService>().GetUserKeyAsync()));
    }

    /// <summary>
    /// Status 0 stands for no connection, since IsOnline becomes status != 0. The other rows do get
    /// an answer, but even a 200 with HTML or an empty object has to end in the same error code as
    /// a lost connection.
    /// </summary>
    [Theory]
    [InlineData(0, "")]
    [InlineData(500, "{}")]
    [InlineData(200, "<html>")]
    [InlineData(200, "{}")]
    public void A_broken_service_fails_the_sign_in_but_keeps_the_user(int status, string body)
    {
        var user = device.SignIn();
        device.Relaunch();
        device.Services.Connection.IsOnline = status != 0;
        device.Services.Connection.Intercept = _ => new HttpResponseMessage((HttpStatusCode)status) { Content = new StringContent(body) };
        // Started before the sign-in fails, to show that a waiter is released with false and
        // doesn't hang.
        var waiting = Auth.WaitForAuthenticationSuccessAsync();

        Assert.Equal(AuthErrorCodes.NetworkRequestFailed, CodeOf(() => device.SignIn()));
        Assert.False(device.Test.Await(waiting));

        device.Services.Connection.IsOnline = true;
        device.Services.Connection.Intercept = null;
        // A refresh is enough to recover, with no new SignIn, which works only because the failure
        // left the stored user in place.
        device.Test.Await(Auth.RefreshTokenAsync());
        Assert.True(device.Test.Await(Auth.WaitForAuthenticationSuccessAsync()));
        Assert.Equal(user, Auth.UserId);
    }

    [Fact]
    public void After_a_failed_sign_in_requests_wait_for_the_next_one()
    {
        device.Services.Connection.IsOnline = false;
        Assert.Equal(AuthErrorCodes.NetworkRequestFailed, CodeOf(() => device.SignIn()));
        device.Services.Connection.IsOnline = true;

        // Deliberately not awaited yet: the wait below has to begin while this attempt is running
        // and follow its outcome, not the earlier failure. Awaiting it at the end brings out any
        // exception it holds.
        var retry = Auth.AddIdentityProviderAsync(new IdentityProviderAnonymous());

        Assert.True(device.Test.Await(Auth.WaitForAuthenticationSuccessAsync()));
        device.Test.Await(retry);
    }

    [Fact]
    public void A_damaged_sign_in_file_means_that_nobody_is_signed_in()
    {
        var user = device.SignIn();
        // Valid JSON without a usable token, so the file can be parsed but nobody can be restored
        // from it. The next sign-in then creates a different user.
        File.WriteAllText(SignInPath, """{"refreshToken":null}""");
        device.Relaunch();

        Assert.Null(Auth.UserId);
        Assert.NotEqual(user, device.SignIn());
    }

    [Fact]
    public void An_email_account_keeps_the_anonymous_user_and_opens_again_after_signing_out()
    {
        var user = CreateEmailAccountAndSignOut();
        // Puts another anonymous user on the device, so that the email sign-in has to replace it
        // and the id really comes from the account.
        device.SignIn();

        // The account was created with the lower-case address, so finding it here shows that case
        // doesn't matter.
        device.SignIn(Email(Address.ToUpperInvariant(), Password, AccessAccountMethod.SignInAsExistingUser));

        Assert.Equal((user, false), (Auth.UserId, Auth.UserIsAnonymous));
        Assert.Equal([BackendProviderIds.Email], device.Test.Await(Hosted.FetchProvidersForEmailAsync(Address)));
        // Looks in both places that outlast the session, the server's table and the device's file,
        // for the password in plain text.
        var stored = device.Services.Run(static context => context.Db.Find<string>($"SELECT password_hash FROM identities"));
        Assert.All([stored!, File.ReadAllText(SignInPath)], static text => Assert.DoesNotContain(Password, text));
    }

    [Theory]
    [InlineData("", Password, AccessAccountMethod.AddToCurrentUser, AuthErrorCodes.MissingEmail)]
    [InlineData("no address", Password, AccessAccountMethod.AddToCurrentUser, AuthErrorCodes.InvalidEmail)]
    [InlineData("bob@x.example", "", AccessAccountMethod.AddToCurrentUser, AuthErrorCodes.MissingPassword)]
    [InlineData("bob@x.example", "short", AccessAccountMethod.AddToCurrentUser, AuthErrorCodes.WeakPassword)]
    [InlineData(Address, Password, AccessAccountMethod.AddToCurrentUser, AuthErrorCodes.EmailAlreadyInUse)]
    [InlineData(Address, "wrong one", AccessAccountMethod.SignInAsExistingUser, AuthErrorCodes.WrongPassword)]
    [InlineData("bob@x.example", Password, AccessAccountMethod.SignInAsExistingUser, AuthErrorCodes.UserNotFound)]
    public void Mistakes_reach_the_screen_and_change_nothing(string email, string password, AccessAccountMethod method, int code)
    {
        CreateEmailAccountAndSignOut();
        var anonymous = device.SignIn();
        // Makes CanHandleError return true. The error must then appear on the screen exactly once
        // and still be thrown to the caller.
        screen.ShowsErrors = true;

        Assert.Equal(code, CodeOf(() => device.SignIn(Email(email, password, method))));

        Assert.Equal([code], screen.Errors);
        // The refresh goes to the server, so it shows that the anonymous session still works and
        // not merely that the local fields are unchanged.
        device.Test.Await(Auth.RefreshTokenAsync());
        Assert.Equal((anonymous, true), (Auth.UserId, Auth.UserIsAnonymous));
    }

    [Fact]
    public void An_address_in_use_leads_to_its_account_only_if_the_anonymous_user_may_go_and_the_password_is_right()
    {
        var owner = CreateEmailAccountAndSignOut();
        var anonymous = device.SignIn();

        // Two conditions are tried in turn. With the right password but no permission to discard,
        // the conflict itself is thrown; with permission but a wrong password, the password error
        // is. Only when both hold does the device move to the owner's account.
        Auth.CanDiscardAnonymousUserData = static () => false;
        Assert.Throws<IdentityInUseException>(() => device.SignIn(Email(Address, Password)));
        Auth.CanDiscardAnonymousUserData = static () => true;
        Assert.Equal(AuthErrorCodes.WrongPassword, CodeOf(() => device.SignIn(Email(Address, "wrong one"))));
        // Both layers are compared, as a half-finished switch could leave the backend on one user
        // and the game on another.
        Assert.Equal((anonymous, anonymous), (Auth.UserId, Hosted.CurrentUser?.UserId));

        Assert.Equal(owner, device.SignIn(Email(Address, Password)));
    }

    [Fact]
    public void A_stale_access_code_is_refreshed_once_and_the_account_takes_the_players_name()
    {
        var user = device.SignIn();

        // The server refuses "stale", RefreshTokenAsync puts the valid code in its place and the
        // next attempt succeeds. The link keeps the anonymous user's id and takes "Ann" from
        // HumanReadableIdentity.
        device.SignIn(new GameService { AccessCode = "stale" });
        Assert.Equal((user, "Ann", false), (Auth.UserId, Auth.DisplayName, Auth.UserIsAnonymous));

        // Signs out and starts over as another anonymous user, so that getting the first id back
        // proves the link is stored on the server.
        Auth.WipeData();
        device.SignIn();
        Assert.Equal(user, device.SignIn(new GameService()));
    }

    [Fact]
    public void Swapping_links_the_new_identity_and_unlinks_the_old()
    {
        var gameService = new GameService();
        gameService.Login(null);
        var user = device.SignIn(gameService);
        // Queued early, but meant for LoginAsync below. If one of the refused swaps asked the
        // screen, the answer would be used up and the login would be canceled.
        screen.Answers.Enqueue((Address, Password));
        var email = new IdentityProviderEmailPassword(screen, Hosted);
        // The email provider hasn't logged in yet, which is the reason for this refusal; the next
        // line tries a swap of a provider with itself.
        Assert.Contains("to unauthenticated", Assert.Throws<InvalidOperationException>(() => Swap(gameService, email)).Message);
        Assert.EndsWith("with itself.", Assert.Throws<InvalidOperationException>(() => Swap(gameService, gameService)).Message);
        device.Test.Await(email.LoginAsync());

        Swap(gameService, email);

        Assert.Equal(user, Auth.UserId);
        // Single proves both halves of the swap: the email is linked and the game service is gone.
        Assert.Equal(BackendProviderIds.Email, Assert.Single(Hosted.CurrentUser!.ProviderData).ProviderId);

        void Swap(IdentityProvider from, IdentityProvider to) => device.Test.Await(Auth.SwapIdentityProvidersAsync(from, to));
    }

    [Fact]
    public void Deleting_after_an_old_sign_in_asks_for_the_password_and_then_erases_the_player()
    {
        device.SignIn();
        var email = Email(Address, Password);
        var user = device.SignIn(email);
        // Kept so that it can be tried again once the account is gone.
        var token = Auth.Token;
        // The ampersand and the equals sign would split the name into two fields if it were sent
        // unescaped, so the row read back must hold the whole text.
        device.Test.Await(device.Get<IDrevonAuthAPIService>().DeleteUserAsync(Address, "A&name=B"));
        Assert.Equal([(Address, "A&name=B")], ReadDeletionRequests());
        // Makes the sign-in too old for a deletion, so the password has to be given again.
        device.Test.Skip(TimeSpan.FromMinutes(10));

        // No answer is queued, so the screen cancels and the account must survive.
        Assert.Equal(DeleteAccountResult.Canceled, device.Test.Await(Auth.DeleteUserAsync(email)));
        Assert.Equal(user, Auth.UserId);
        // Both answers serve one call to DeleteUserAsync: the wrong password is reported and the
        // screen is asked again, and the second answer completes the deletion.
        screen.Answers.Enqueue((Address, "wrong one"));
        screen.Answers.Enqueue((Address, Password));
        Assert.Equal(DeleteAccountResult.Success, device.Test.Await(Auth.DeleteUserAsync(email)));

        Assert.Equal([AuthErrorCodes.WrongPassword], screen.Errors);
        Assert.Equal((null, null, false), (Auth.UserId, Auth.Token, File.Exists(SignInPath)));
        Assert.Empty(ReadDeletionRequests());
        Assert.Empty(device.Test.Await(Hosted.FetchProvidersForEmailAsync(Address)));
        var client = device.Get<IVornickWebServiceClientFactory>().CreateClient(DrevonAuthAPIService.ServiceID);
        // The token was issued before the deletion, and the server must answer it with 401 now
        // that its user is gone.
        var afterwards = device.Test.Await(client.GetRaw<DefaultErrorResponse>(DrevonAuthAPIService.UserKeyEndpoint, token));
        Assert.Equal(HttpStatusCode.Unauthorized, afterwards.RawResponse.HttpStatusCode);
        // Searches for a piece of the address without special characters, so that it would be
        // found in plain and in percent-encoded text alike.
        Assert.DoesNotContain("racing", File.ReadAllText(Path.Combine(device.Services.Folder, LocalServer.LogFile)));

        List<(string, string)> ReadDeletionRequests() =>
            device.Services.Run(static context => context.Db.Query<(string, string)>($"SELECT email, name FROM deletion_requests"));
    }

    [Fact]
    public void A_password_is_reset_through_the_link_of_a_mail_which_works_once_and_signs_every_device_out()
    {
        device.SignIn();
        var user = device.SignIn(Email(Address, Password));
        device.Test.Await(Hosted.SendPasswordResetEmailAsync(Address));
        // Expects exactly one mail, whose last line is the link and nothing else.
        var link = File.ReadAllLines(Assert.Single(Directory.GetFiles(Path.Combine(device.Services.Folder, "Mail"))))[^1];

        // The order matters: the refusals come first and must not use up the link. An altered link
        // is unknown, "burnout" has seven characters, one short of the minimum, and eight spaces
        // are long enough but blank. "holeshot" has exactly eight and is accepted, after which the
        // same link counts as expired.
        Assert.Contains("expired", Choose(link + "0", "stolen one"));
        Assert.Contains("at least 8", Choose(link, "burnout"));
        Assert.Contains("enter a password", Choose(link, "        "));
        Assert.Contains("Password changed", Choose(link, "holeshot"));
        Assert.Contains("expired", Choose(link, "second try"));

        // The device still holds its session from before the reset. Its refresh must fail and sign
        // the user out in both layers.
        Assert.Equal(AuthErrorCodes.UserTokenExpired, CodeOf(() => device.Test.Await(Auth.RefreshTokenAsync())));
        Assert.Null(Hosted.CurrentUser);
        Assert.Null(Auth.UserId);
        Assert.Equal(
            AuthErrorCodes.WrongPassword,
            CodeOf(() => device.Test.Await(Hosted.SignInWithEmailAndPasswordAsync(Address, Password)))
        );
        Assert.Equal(user, device.Test.Await(Hosted.SignInWithEmailAndPasswordAsync(Address, "holeshot")).UserId);

        // Deleting the account has to remove the mail as well, since it contains the address and a
        // link.
        device.Test.Await(Hosted.CurrentUser!.DeleteAsync());
        Assert.Empty(Directory.GetFiles(Path.Combine(device.Services.Folder, "Mail")));

        // Posts the form as the page in a browser would and returns the text of the answer
        // whatever its status, because refusals are recognized by their wording.
        string Choose(string page, string password)
        {
            using var form = new FormUrlEncodedContent([new("password", password)]);
            using var answer = device.Test.Await(device.Test.World.Http.PostAsync(page, form));
            return device.Test.Await(answer.Content.ReadAsStringAsync());
        }
    }

    [Fact]
    public void A_custom_token_opens_its_account_once()
    {
        var user = device.SignIn();
        var token = device.Services.Run(context => CustomTokens.Issue(context, user));
        // Signs the device out first, so that the id below can come only from the token.
        Auth.WipeData();

        Assert.Equal(user, device.Test.Await(Hosted.SignInWithCustomTokenAsync(token)).UserId);
        Assert.Equal(AuthErrorCodes.InvalidCredential, CodeOf(() => device.Test.Await(Hosted.SignInWithCustomTokenAsync(token))));
    }

    /// <summary>
    /// ThrowsAny also accepts derived exceptions, so tests depend on the error code and not on the
    /// exact type.
    /// </summary>
    private static int CodeOf(Action failing) => Assert.ThrowsAny<BackendAuthException>(failing).ErrorCode;

    /// <summary>
    /// Fills in the credentials beforehand, so a sign-in succeeds with no answers queued. A later
    /// request for the password, as in a deletion, still goes to the screen.
    /// </summary>
    private IdentityProviderEmailPassword Email(
        string email,
        string password,
        AccessAccountMethod method = AccessAccountMethod.AddToCurrentUser
    )
    {
        var provider = new IdentityProviderEmailPassword(screen, Hosted);
        provider.SetEmailPassword(email, password, method);
        return provider;
    }

    /// <summary>
    /// Leaves an email account on the server and nobody signed in on the device, so callers sign in
    /// again before they need a current user. The inner assertion makes sure that the account took
    /// over the anonymous user's id.
    /// </summary>
    private string CreateEmailAccountAndSignOut()
    {
        var user = device.SignIn();
        Assert.Equal(user, device.SignIn(Email(Address, Password)));
        Auth.WipeData();
        return user;
    }

    /// <summary>Gives its answers in order, and cancels when it has none left.</summary>
    private sealed class SignInScreen : IEmailSignInFlow
    {
        public Queue<(string? Email, string? Password)> Answers { get; } = new();

        public List<int> Errors { get; } = [];

        public bool ShowsErrors { get; set; }

        public Task<(string? Email, string? Password, AccessAccountMethod Method)> GetSignInInfoAsync(
            IdentityProviderEmailPassword provider,
            AccessAccountMethod defaultMethod,
            string? defaultEmailAddress
        )
        {
            // On an empty queue the answer is the default pair of nulls, which the provider takes
            // as a cancellation. The result of TryDequeue can therefore be ignored.
            Answers.TryDequeue(out var answer);
            return Task.FromResult((answer.Email, answer.Password, defaultMethod));
        }

        public void ReportError(Exception exception, int code) => Errors.Add(code);

        public bool CanHandleError() => ShowsErrors;

        public void HandleError() { }

        public void HandleComplete() { }
    }

    private sealed class GameService() : IdentityProvider("games", "Games", BackendProviderIds.PlayGames)
    {
        private const string ValidCode = "0123456789abcdef0123456789abcdef";

        public string AccessCode { get; set; } = ValidCode;

        public override string Identity => "player-1";

        public override string HumanReadableIdentity => "Ann";

        public override string Token => AccessCode;

        /// <summary>
        /// The assignment both stores the valid code and returns it, so Token yields it from then
        /// on.
        /// </summary>
        public override Task<string?> RefreshTokenAsync() => Task.FromResult<string?>(AccessCode = ValidCode);

        /// <summary>
        /// Reports the end at once, as do the two methods below, so no test has to wait for a
        /// platform.
        /// </summary>
        protected override void Login() => LoginFinished();

        protected override void RestorePreviousSession() => RestorePreviousSessionFinished();

        protected override void Logout() => LogoutFinished();
    }
}
