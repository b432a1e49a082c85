/*
 * Sends support requests from a form through the client to a test service, and checks both what
 * the player sees and what is stored. The constructor builds the world, the service on it, the
 * status message and the form; a test then fills in the form, calls Submit and reads Requests.
 * Files are announced at generateAttachmentURL and uploaded to storage before the request itself
 * is submitted. Faults come from services.Connection.Intercept, which can answer instead of the
 * service, from FailingAnnouncements in front of the HTTP client, or from SlowClient in place of
 * the form's client.
 */
using System.Net;
using System.Text;
using Engine.Json;
using Lattix.MessageQueue;
using Lattix.Support;
using Lattix.Util.Http;
using Lattix.Util.Net.Requests;
using Lattix.Util.Notifications;
using Lattix.Util.Threading;
using Lattix.Util.Time;
using PDLX.Server.Support;
using Tests.Runtime.Saving;

namespace Tests.Runtime.Support;

public sealed class SupportTests : IDisposable
{
    /// <summary>
    /// Shared by client and service, so that both sign with the same key; with different keys the
    /// service would refuse the form's requests.
    /// </summary>
    private static readonly SupportSettings Settings = new()
    {
        ApiAddress = new Uri("https://support.game.example"),
        SigningKey = "0123456789abcdefghijklmnopqrstuv",
        PlaceholderEmail = "nobody@game.example",
        SupportEmail = "support@game.example",
        Website = new Uri("https://www.game.example"),
    };

    private readonly TestWorld test = new();
    private readonly TestServices services;
    private readonly Message status;
    private readonly Form form;

    public SupportTests()
    {
        services = new TestServices(test, new SupportService(Settings));
        status = test.Scene.Create("status").AddComponent<Message>();
        form = test
            .Scene.Create("form")
            .AddComponent(
                new Form
                {
                    Status = status,
                    AppSupportClient = new AppSupportClient(
                        new VornickHttpClient(new DefaultTimeSource(), new LattixWebRequestFactory()),
                        Settings
                    ),
                    Settings = Settings,
                    Strings = new DefaultStringFetcher(),
                    ThreadingUtil = ThreadingUtil.Instance,
                    AuthService = new TestAccount("user-1"),
                    IdentityProviders =
                    [
                        new TestIdentityProvider("mail", "me@x.example").SignedIn(),
                        new TestIdentityProvider("device", "7", isAnonymous: true),
                    ],
                    MessageValue = "The lights never turn green.",
                }
            );
        // Opens the log session whose header is later looked for in the attached log.
        IssueManager.Instance.Initialize();
    }

    /// <summary>
    /// Reads the store anew on each access, so the result shows what has arrived up to that moment.
    /// </summary>
    private IReadOnlyList<JsonMap> Requests => services.Run(static context => new SupportStore(context).GetRequests());

    public void Dispose()
    {
        // The services go first because they were built on the world.
        services.Dispose();
        test.Dispose();
    }

    [Theory]
    [InlineData(HttpStatusCode.BadGateway)]
    [InlineData(HttpStatusCode.ServiceUnavailable)]
    public void A_failed_announcement_of_the_files_costs_only_the_files_and_is_reported(HttpStatusCode status)
    {
        // Puts the failing handler in front of the current client. The form's own client, though
        // already built, sends through it, as the error in the stored request shows.
        test.World.Http = new HttpClient(new FailingAnnouncements(test.World.Http, status));
        form.EmailValue = "driver@x.example";
        form.Attach = request => request.AddAttachmentFile(Write("replay.bin", [1]));

        Submit("Thank you for your feedback");

        // The request is stored once in spite of the failure, with an errors entry that tells of
        // the lost file.
        Assert.Contains("errors", Assert.Single(Requests).Keys);
    }

    [Fact]
    public void A_request_arrives_with_its_files_whole()
    {
        form.EmailValue = "driver@x.example";
        form.Attach = request =>
        {
            SupportManager.AttachIssueLogs(request);
            SupportManager.AttachIDsFile(request, new TestAccount("user-1"), customIds: new Dictionary<string, string> { ["extra"] = "1" });
            request.AddAttachmentFile(Write("replay.bin", [0, 255, 13, 10, 200]));
            // Has the same file name as the one before: the first is kept and this one dropped.
            // The empty and the missing file below are left out too, without an entry under
            // errors.
            request.AddAttachmentFile(Write("other/replay.bin", [1]));
            request.AddAttachmentFile(Write("empty.txt", []));
            request.AddAttachmentFile("/no/such/file");
        };

        Submit("Thank you for your feedback");

        var stored = Assert.Single(Requests);
        Assert.Equal("driver@x.example", stored["email"]);
        Assert.Equal("user-1", stored["backendAuthID"]);
        Assert.Equal("mailme@x.example", stored["loginID"]);
        Assert.DoesNotContain("errors", stored.Keys);
        // A storage key is a prefix, a dash and the file name. Splitting into at most two parts
        // keeps a dash within the name, and ToDictionary would throw if a name came twice.
        var files = ((List<object?>)stored["attachments"]!)
            .Cast<string>()
            .ToDictionary(key => key.Split('-', 2)[1], key => services.Run(context => new SupportStore(context).FindFile(key)!));
        Assert.Equal([0, 255, 13, 10, 200], files["replay.bin"]);
        Assert.Contains("Starting Session", Encoding.UTF8.GetString(files["issue_DebugLogs.txt"]));
        // In this file loginID is the account's id, unlike the field of the same name in the
        // request.
        Assert.Matches("(?s)^androidID:.*\nextra:1\nloginID:user-1$", Encoding.UTF8.GetString(files["ids.txt"]));
        // One log for each default category, plus ids.txt and the first replay.bin.
        Assert.Equal(IssueType.DefaultIssueTypes.Count + 2, files.Count);

        var isPosted = new Flag();
        // The notification is sent when the player dismisses the thanks, so registering after the
        // submission is early enough. Dismissing also empties the message and hides the form.
        NotificationCenter.DefaultCenter.AddObserver(isPosted.Set, SupportManager.SubmissionSuccessfulNotification, form);
        status.Dismiss();
        Assert.Equal((true, "", false), (isPosted.IsSet, form.MessageValue, form.SceneObject.IsActive));
    }

    /// <summary>
    /// An address may be left out but not be malformed, the message may not be empty, and a name
    /// may have up to 250 characters.
    /// </summary>
    [Theory]
    [InlineData("no address", "x", "", "Hi", "Invalid email")]
    [InlineData("", "x", "", "", "Empty message")]
    [InlineData("", "x", "long", "Hi", "Name too long")]
    public void Mistakes_are_shown_and_nothing_is_sent(string email, string name, string nameLength, string message, string title)
    {
        form.EmailValue = email;
        form.NameValue = nameLength == "long" ? new string('x', 251) : name;
        form.MessageValue = message;

        form.SubmitClicked();

        Assert.Equal(title, status.Title);
        Assert.Empty(Requests);
        // Brings the form back within the rules: 250 characters pass where 251 did not. The empty
        // address is replaced by the placeholder from Settings in the stored request.
        form.NameValue = new string('x', 250);
        (form.EmailValue, form.MessageValue) = ("", "Hi");
        Submit("Thank you for your feedback");
        Assert.Equal("nobody@game.example", Requests.Single()["email"]);
    }

    [Fact]
    public void A_file_that_cannot_be_sent_is_named_in_the_request()
    {
        form.Attach = request => request.AddAttachmentFile(Write("a.txt", [65]));
        // Null lets a request through to the service, so just the upload fails; announcing and
        // submitting still work.
        services.Connection.Intercept = request =>
            request.RequestUri!.AbsolutePath == "/storage" ? new HttpResponseMessage(HttpStatusCode.InsufficientStorage) : null;

        Submit("Thank you for your feedback");

        var stored = Assert.Single(Requests);
        Assert.Empty((List<object?>)stored["attachments"]!);
        Assert.Contains("Error uploading attachment a.txt", (string)Assert.Single((List<object?>)stored["errors"]!)!);
    }

    [Fact]
    public void A_garbled_answer_costs_the_files_and_not_the_request()
    {
        form.Attach = request => request.AddAttachmentFile(Write("a.txt", [65]));
        // The answer is a failure and not even JSON. Reading it may cost the file, but must not
        // keep the request from being submitted.
        services.Connection.Intercept = request =>
            request.RequestUri!.AbsolutePath == "/appsupport/generateAttachmentURL"
                ? new HttpResponseMessage(HttpStatusCode.BadGateway) { Content = new StringContent("<html>") }
                : null;

        Submit("Thank you for your feedback");

        Assert.Empty((List<object?>)Assert.Single(Requests)["attachments"]!);
    }

    [Fact]
    public void Failures_are_explained_and_the_player_can_try_again()
    {
        test.ExpectError("AppSupport");
        // Without any answer the player is told to check the connection.
        services.Connection.Intercept = _ => throw new HttpRequestException("no network");
        Submit("Submission Error");
        Assert.Contains("check your internet connection", status.Body);

        // Here the service gives a reason. The part in front of the colon is dropped, so "param:
        // too rude" is shown as "too rude".
        services.Connection.Intercept = _ => new HttpResponseMessage(HttpStatusCode.BadRequest)
        {
            Content = new StringContent("""{"error":"param: too rude"}"""),
        };
        Submit("Submission Error");
        Assert.EndsWith("Details: too rude", status.Body);

        // The form stays usable after both failures, and just this last attempt leaves a stored
        // request.
        services.Connection.Intercept = null;
        Submit("Thank you for your feedback");
        Assert.Single(Requests);
    }

    [Fact]
    public void A_cancelled_request_says_nothing_and_spares_the_next_one()
    {
        var client = new SlowClient();
        form.AppSupportClient = client;
        form.SubmitClicked();
        // A second click while a request is under way sends nothing; after the dismissal the next
        // click does, which makes two sent requests for three clicks.
        form.SubmitClicked();
        Assert.Equal("Sending Request", status.Title);
        status.Dismiss();
        form.SubmitClicked();
        Assert.Equal(2, client.Sent.Count);

        // The cancelled request finishes late. It must not overwrite the status of the second one,
        // which is still waiting; completing Sent[1] is what brings the thanks.
        client.Sent[0].SetResult();
        test.AdvanceFrames(2);
        Assert.Equal("Sending Request", status.Title);
        client.Sent[1].SetResult();
        test.AdvanceFrames(2);
        Assert.Equal("Thank you for your feedback", status.Title);
    }

    [Theory]
    [InlineData("a wrong signature", "/appsupport/submitRequest", "wrong", 0, 401)]
    [InlineData("an old request", "/appsupport/submitRequest", null, -20, 401)]
    [InlineData("missing fields", "/appsupport/submitRequest", null, 0, 400)]
    [InlineData("a path in place of a name", "/appsupport/generateAttachmentURL", null, 0, 400)]
    [InlineData("an upload that is no form", "/storage", null, 0, 400)]
    public void The_service_refuses(string what, string path, string? signature, int minutes, int status)
    {
        // One body serves the whole table: it lacks the fields of a request, gives a path as a
        // file name and is no form upload.
        const string Body = """{"attachments":["../../x"]}""";
        var timestamp = $"{World.Time.GetUtcNow().AddMinutes(minutes).ToUnixTimeMilliseconds()}";
        var request = new HttpRequestMessage(HttpMethod.Post, new Uri(Settings.ApiAddress, path)) { Content = new StringContent(Body) };
        request.Headers.Add(VornickV1AuthMethod.TimestampHeader, timestamp);
        // The signature covers the shifted time, so the old request is correctly signed and
        // refused for its 20 minutes alone.
        request.Headers.Add(VornickV1AuthMethod.HashHeader, signature ?? VornickV1AuthMethod.Sign(Body, timestamp, Settings.SigningKey));

        var response = test.Await(test.World.Http.SendAsync(request));

        // The message carries the row's description, which a plain comparison of numbers would
        // leave out.
        Assert.True(status == (int)response.StatusCode, $"{what}: {response.StatusCode}");
    }

    [Fact]
    public void A_long_subject_ends_after_a_word()
    {
        var words = string.Concat(Enumerable.Repeat("word ", 30));

        // "word " has 5 characters, so 24 words fill the limit of 120 and lose the final space,
        // which leaves 119. A text with no space to cut at is cut at exactly 120.
        Assert.Equal(119, new AppSupportSubmitRequest().WithSubject(words).Subject!.Length);
        Assert.Equal(120, new AppSupportSubmitRequest().WithSubject("\n" + new string('x', 150)).Subject!.Length);
        Assert.Equal("short", new AppSupportSubmitRequest().WithSubject(" short ").Subject);
    }

    private void Submit(string expectedTitle)
    {
        form.SubmitClicked();
        // Relies on SubmitClicked having set "Sending Request" before it returns; otherwise the
        // title of an earlier answer would end the wait at once.
        test.AdvanceUntil(() => status.Title != "Sending Request", "an answer");
        Assert.Equal(expectedTitle, status.Title);
    }

    private string Write(string name, byte[] content)
    {
        var path = Path.Combine(test.Device.PersistentDataPath, name);
        // Needed for names with a folder, such as other/replay.bin; an existing folder is left as
        // it is.
        Directory.CreateDirectory(Path.GetDirectoryName(path)!);
        File.WriteAllBytes(path, content);
        return path;
    }

    /// <summary>
    /// Lets a test decide through Attach what goes into a request; by default nothing is attached.
    /// </summary>
    private sealed class Form : SupportManager
    {
        public Action<AppSupportSubmitRequest> Attach { get; set; } = _ => { };

        protected override void SetAppSpecificValues() => (Game, AppID) = ("The Game", "game");

        protected override AppSupportSubmitRequest CreateAndAttachFilesToRequest(AppSupportSubmitRequest request)
        {
            Attach(request);
            return request;
        }
    }

    private sealed class Message : AbstractSupportStatusMessage
    {
        public string Title { get; private set; } = "";

        public string Body { get; private set; } = "";

        public override void Show() => SceneObject.IsActive = true;

        public override void Hide() => SceneObject.IsActive = false;

        protected override void SetContentsInternal(string msgTitle, string msgBody, string confirmButtonText, bool useAffirmativeButton) =>
            (Title, Body) = (msgTitle, msgBody);
    }

    /// <summary>
    /// Answers when a test completes an entry in Sent and pays no heed to the cancellation token,
    /// so a cancelled request can still finish afterwards.
    /// </summary>
    private sealed class SlowClient : IAppSupportClient
    {
        public List<TaskCompletionSource> Sent { get; } = [];

        public Task SubmitRequestAsync(AppSupportSubmitRequest request, string appID, CancellationToken cancellationToken = default)
        {
            Sent.Add(new TaskCompletionSource());
            return Sent[^1].Task;
        }
    }

    private sealed class Flag
    {
        public bool IsSet { get; private set; }

        public void Set(Notification notification) => IsSet = true;
    }

    private sealed class FailingAnnouncements(HttpClient service, HttpStatusCode status) : HttpMessageHandler
    {
        protected override Task<HttpResponseMessage> SendAsync(HttpRequestMessage request, CancellationToken cancellationToken)
        {
            if (request.RequestUri!.AbsolutePath.EndsWith("generateAttachmentURL", StringComparison.Ordinal))
                return Task.FromResult(new HttpResponseMessage(status) { Content = new StringContent("{}") });

            // HttpClient refuses to send the same message twice, and this one is already under way
            // in the outer client. The copy shares the content, whose own headers travel with it;
            // the request's headers are added without validation so that their values pass
            // unchanged.
            var copy = new HttpRequestMessage(request.Method, request.RequestUri) { Content = request.Content };
            foreach (var (name, values) in request.Headers)
                copy.Headers.TryAddWithoutValidation(name, values);
            return service.SendAsync(copy, cancellationToken);
        }
    }
}
