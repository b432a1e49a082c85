/*
 * Covers the web service client above the HTTP layer: URLs, the sorting of answers into results
 * and errors, token renewal, logging and server time. The constructor routes HTTP traffic to the
 * nested Service handler, whose Answer and Time each test sets before calling. Get turns a call
 * into one string, the car's name or the failure message, so that good and bad answers can be
 * compared alike.
 */
using System.Globalization;
using System.Net;
using Lattix.Startup;
using Lattix.Support;
using Lattix.Util.Http;
using Lattix.Util.Net.Requests;
using Lattix.Util.Net.Services;
using Lattix.Util.Time;

namespace Tests.Runtime.Util.Net;

public sealed class WebServiceClientTests : IDisposable
{
    private static readonly WebServiceSettings Settings = new() { Domain = "game.example" };

    private readonly TestWorld test = new();
    private readonly Service service = new();
    private readonly TestAccount account;
    private readonly VornickWebServiceClient client;

    public WebServiceClientTests()
    {
        var tokens = 0;
        // Tokens are numbered in the order they are issued, which lets a test tell from "2" or "3"
        // how often one was renewed.
        account = new TestAccount("driver", () => $"{++tokens}");
        test.World.Http = new HttpClient(service);
        client = CreateClient("test");
    }

    public void Dispose() => test.Dispose();

    /// <summary>
    /// Production and an empty name share the plain host; any other environment is put between
    /// service and domain.
    /// </summary>
    [Theory]
    [InlineData("", "https://cars.game.example/")]
    [InlineData("production", "https://cars.game.example/")]
    [InlineData("test", "https://cars.test.game.example/")]
    public void Each_environment_has_its_own_services(string environment, string expected) =>
        Assert.StartsWith(expected, CreateClient(environment).GetURL("list"));

    /// <summary>
    /// Only 200 with a readable body counts as success, so even 201 with a valid car is refused. A
    /// 400 gets the short message only if its body has an error code; otherwise the full response
    /// is quoted.
    /// </summary>
    [Theory]
    [InlineData(200, """{ "name": "Ember" }""", "Ember")]
    [InlineData(
        201,
        """{ "name": "Ember" }""",
        "Unexpected response status code Created while calling endpoint list. Full response: { \"name\": \"Ember\" }"
    )]
    [InlineData(400, """{ "errorCode": 7, "error": "gone" }""", "Error (7 - gone) when calling endpoint list.")]
    [InlineData(
        400,
        """{ "error": "gone" }""",
        "Unexpected response status code BadRequest while calling endpoint list. Full response: { \"error\": \"gone\" }"
    )]
    [InlineData(200, "", "Unexpected error while calling endpoint list.")]
    public void Only_a_good_answer_is_one(int status, string body, string expected)
    {
        service.Answer = _ => ((HttpStatusCode)status, body);

        Assert.Equal(expected, Get());
    }

    [Fact]
    public void A_refusal_with_a_reason_may_be_wanted()
    {
        service.Answer = _ => (HttpStatusCode.BadRequest, """{ "errorCode": 7, "name": "none" }""");

        // With this flag the same body is read twice, once as the car and once as the error, and
        // nothing is thrown.
        var (car, error) = test.Await(client.Get<Car>("list", treatErrorCodeAsNormalResponse: true));
        Assert.Equal(("none", 7), (car.name, error.ErrorCode));
    }

    [Theory]
    [InlineData("""{ "errorCode": 7, "error": "There is no such car." }""")]
    [InlineData("no JSON")]
    public void Each_refusal_is_logged_and_reported(string answer)
    {
        service.Answer = _ => (HttpStatusCode.BadRequest, answer);

        // The returned message is not needed here; the call is made for what it leaves in the log
        // and on disk.
        Get();

        // The log has to be written out as a file before it can be read.
        IssueManager.Instance.CreateDeliverableFile(IssueType.WebRequests);
        var log = File.ReadAllText(IssueManager.Instance.GetDeliverableFilePath(IssueType.WebRequests));
        Assert.Matches("Server reported Bad Request for GET request to .* Full request:\n.*cars", log);
        // One refused call must leave exactly one report, whether or not its body could be parsed.
        Assert.Single(Directory.GetFiles(Path.Combine(test.Device.PersistentDataPath, "CrashReports")));
    }

    [Fact]
    public void An_old_token_is_renewed_once()
    {
        // The first request carries token 1 and is turned away, and the repeat with token 2
        // succeeds.
        service.Answer = token =>
            token == "Bearer 2" ? (HttpStatusCode.OK, """{ "name": "Ember" }""") : (HttpStatusCode.Unauthorized, "{}");
        Assert.Equal("Ember", Get());

        service.Answer = _ => (HttpStatusCode.Unauthorized, "{}");
        Assert.Equal("User could not be authorized after second attempt when calling endpoint list.", Get());
        // Token 2 is refused, 3 is fetched and refused as well, and then the client gives up. A
        // further renewal would have made this 4.
        Assert.Equal("3", account.Token);
    }

    [Fact]
    public void The_game_takes_its_time_from_the_first_answer()
    {
        var serverTime = new DateTime(2031, 5, 6, 7, 8, 9, DateTimeKind.Utc);
        service.Time = serverTime.ToString("O", CultureInfo.InvariantCulture);
        Get();
        // The milliseconds are taken off the game's time because serverTime has none.
        Assert.Equal(
            (serverTime, serverTime),
            (client.ServerTimeOfLastResponse, TimeUtil.CurrentDate.AddMilliseconds(-TimeUtil.CurrentDate.Millisecond))
        );

        // A later answer updates the client's own record but no longer moves the game's clock,
        // which stays in 2031.
        service.Time = serverTime.AddYears(1).ToString("O", CultureInfo.InvariantCulture);
        Get();
        Assert.Equal((2032, 2031), (client.ServerTimeOfLastResponse.Year, TimeUtil.CurrentDate.Year));
    }

    private VornickWebServiceClient CreateClient(string environment) =>
        new(
            "cars",
            new TestEnvironmentInstance(environment, 'T'),
            new VornickHttpClient(new DefaultTimeSource(), new LattixWebRequestFactory()),
            account,
            Settings
        );

    /// <summary>The name of the car, or why there is none.</summary>
    private string Get()
    {
        try
        {
            return test.Await(client.Get<Car>("list")).Response.name;
        }
        catch (Exception failure) when (failure is VornickHttpClientException or AuthException)
        {
            // Only these two exception types are expected outcomes. Any other one escapes and
            // fails the test.
            return failure.Message;
        }
    }

    private sealed class Car
    {
        public string name { get; init; } = "";
    }

    private sealed class Service : HttpMessageHandler
    {
        /// <summary>
        /// The default is a valid empty object, so a test that cares only about headers gets a good
        /// answer with an empty name.
        /// </summary>
        public Func<string, (HttpStatusCode Status, string Body)> Answer { get; set; } = static _ => (HttpStatusCode.OK, "{}");

        public string? Time { get; set; }

        protected override Task<HttpResponseMessage> SendAsync(HttpRequestMessage request, CancellationToken cancellationToken)
        {
            // The function receives the whole header text, such as "Bearer 2", or an empty string
            // if there is no such header.
            var (status, body) = Answer($"{request.Headers.Authorization}");
            var response = new HttpResponseMessage(status) { Content = new StringContent(body) };
            if (Time is not null)
                response.Headers.Add("qvd-server-timestamp", Time);
            return Task.FromResult(response);
        }
    }
}
