/*
 * Checks that limits on password guesses and reset mails stop floods for one account without
 * locking its owner out or touching other accounts. Both tests sign up ada and bob, flood the
 * service on ada's behalf, and use bob to show that the limit is kept per account. A changed
 * password, set with a refresh token or a mailed link, is ada's way back in.
 */
using Lattix.Util.Net.Services.Authentication;
using PDLX.Server.Identity;
using static Lattix.Util.Net.Services.Authentication.AuthErrorCodes;
using static Lattix.Util.Net.Services.Authentication.IdentityProtocol;

namespace Tests.Services.Identity;

public sealed class IdentityServiceTests : IDisposable
{
    private const string Password = "a secret word";

    private readonly TestServer server = new(new IdentityService());

    public void Dispose() => server.Dispose();

    [Fact]
    public async Task A_few_mistyped_passwords_are_forgiven_and_endless_guesses_shut_out_nobody_who_is_signed_in()
    {
        // Kept from signing up, because it is what lets ada change the password later, while
        // signing in is refused.
        var refreshToken = (string?)(await CallAsync(SignUp, "ada", Password)).Body["refreshToken"];
        await CallAsync(SignUp, "bob", Password);
        Assert.All(await GuessAsync(5), static code => Assert.Equal(WrongPassword, code));
        Assert.Equal(None, (await CallAsync(SignIn, "ada", Password)).ErrorCode);

        var answers = await GuessAsync(50);

        // The guesses run at once. Between 30 and 49 must be refused, so at least one and at most
        // 20 are still checked against the password.
        Assert.InRange(answers.Count(static code => code == TooManyRequests), 30, 49);
        // Even the right password is refused now; otherwise a guesser could tell a hit from a miss
        // despite the limit.
        Assert.Equal(TooManyRequests, (await CallAsync(SignIn, "ada", Password)).ErrorCode);
        Assert.Equal(None, (await CallAsync(SignIn, "bob", Password)).ErrorCode);
        var change = new { refreshToken, password = "a new word" };
        Assert.Equal(None, (await server.SendAsync(HttpMethod.Post, ServiceID, UpdatePassword, player: null, change)).ErrorCode);
        // Works without any time passing, so the change of password also lifts the refusal on
        // signing in.
        Assert.Equal(None, (await CallAsync(SignIn, "ada", "a new word")).ErrorCode);

        Task<int[]> GuessAsync(int times) =>
            Task.WhenAll(Enumerable.Range(0, times).Select(async guess => (await CallAsync(SignIn, "ada", $"guess {guess}")).ErrorCode));
    }

    [Fact]
    public async Task Endless_mails_for_a_new_password_are_refused_and_keep_nobody_from_choosing_one()
    {
        await CallAsync(SignUp, "ada", Password);
        await CallAsync(SignUp, "bob", Password);
        var links = new List<string>();
        server.Environment.Mailbox.Delivered += links.Add;

        var answers = new List<int>();
        for (var mails = 0; mails < 50; mails++)
            answers.Add(await AskForMailAsync("ada"));

        // The tenth mail still goes out and the fiftieth does not; where between them the limit
        // lies is left open.
        Assert.Equal((None, TooManyRequests), (answers[9], answers[^1]));
        Assert.Equal(None, await AskForMailAsync("bob"));
        // The extra one is bob's mail. Refused requests must deliver nothing, so links and
        // successes have to match.
        Assert.Equal(answers.Count(static code => code == None) + 1, links.Count);

        // The handler belongs to the server, which is still needed after this client is disposed.
        using var browser = new HttpClient(server.Server.Handler, disposeHandler: false);
        // The form goes to the first link, which must still work although later mails were sent
        // after it.
        using var form = new FormUrlEncodedContent([new("password", "a new word")]);
        (await browser.PostAsync(links[0], form)).EnsureSuccessStatusCode();
        Assert.Equal(None, (await CallAsync(SignIn, "ada", "a new word")).ErrorCode);
        // Choosing a new password also clears the count of mails, so ada may ask again at once.
        Assert.Equal(None, await AskForMailAsync("ada"));

        async Task<int> AskForMailAsync(string name) =>
            (
                await server.SendAsync(HttpMethod.Post, ServiceID, SendPasswordReset, player: null, new { email = $"{name}@x.example" })
            ).ErrorCode;
    }

    private Task<TestServer.Answer> CallAsync(string endpoint, string name, string password) =>
        server.SendAsync(
            HttpMethod.Post,
            ServiceID,
            endpoint,
            player: null,
            new { credential = BackendCredential.ForEmail($"{name}@x.example", password) }
        );
}
