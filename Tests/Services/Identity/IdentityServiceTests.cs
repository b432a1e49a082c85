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
        var refreshToken = (string?)(await CallAsync(SignUp, "ada", Password)).Body["refreshToken"];
        await CallAsync(SignUp, "bob", Password);
        Assert.All(await GuessAsync(5), static code => Assert.Equal(WrongPassword, code));
        Assert.Equal(None, (await CallAsync(SignIn, "ada", Password)).ErrorCode);

        var answers = await GuessAsync(50);

        Assert.InRange(answers.Count(static code => code == TooManyRequests), 30, 49);
        Assert.Equal(TooManyRequests, (await CallAsync(SignIn, "ada", Password)).ErrorCode);
        Assert.Equal(None, (await CallAsync(SignIn, "bob", Password)).ErrorCode);
        var change = new { refreshToken, password = "a new word" };
        Assert.Equal(None, (await server.SendAsync(HttpMethod.Post, ServiceID, UpdatePassword, player: null, change)).ErrorCode);
        Assert.Equal(None, (await CallAsync(SignIn, "ada", "a new word")).ErrorCode);

        Task<int[]> GuessAsync(int times) =>
            Task.WhenAll(Enumerable.Range(0, times).Select(async guess => (await CallAsync(SignIn, "ada", $"guess {guess}")).ErrorCode));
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
