/*
 * Tests how the HTTP client talks to a platform plugin that exchanges JSON strings. Send builds a
 * client whose factory creates an AndroidWebRequest on the nested Plugin, which records the
 * request and returns the prepared Answer. The tests set Answer first, then check the recorded
 * JSON, the decoded response or the exception.
 */
using System.Net;
using Lattix.Util.Http;
using Lattix.Util.Net.Requests;
using Lattix.Util.Time;

namespace Tests.Runtime.Util.Net;

public sealed class WebRequestTests : IDisposable
{
    private readonly TestWorld test = new();
    private readonly Plugin plugin = new();

    public void Dispose() => test.Dispose();

    [Fact]
    public void The_plugin_gets_the_whole_request_and_logs_get_neither_the_token_nor_personal_data()
    {
        var request = new VornickDeleteRequest { BaseUrl = "https://x.example/user", Body = "hi" };
        request.AddPrivateParameter("email", "a+b@x.example");
        // The body travels as Base64. The two header names differ only in case, so they are joined
        // under one key, and the one without a value contributes the text "value".
        plugin.Answer = """{"statusCode":201,"body":"e30=","headers":[{"key":"A","value":"1"},{"key":"a"}]}""";

        var response = Send(request, new VornickBackendAuthMethod("secret", "", "", "", "", "", "", 1, ""));

        // The plus and the at sign of the address must be escaped, or the query would be read
        // differently.
        Assert.StartsWith("""{"uri":"https://x.example/user?email=a%2Bb%40x.example","method":"DELETE",""", plugin.Request);
        Assert.EndsWith("""{"key":"Authorization","value":"Bearer secret"}],"body":"aGk=","contentLength":2}""", plugin.Request);
        Assert.Equal(
            (HttpStatusCode.Created, "{}", "1,value"),
            (response.HttpStatusCode, response.GetText(), response.ResponseHeaders["a"])
        );
        // The description meant for logs may hold neither the token nor the escaped address.
        Assert.DoesNotMatch("secret|%2Bb", response.GetOriginatingRequest());
    }

    /// <summary>
    /// Known error classes map to a status of their own, and text that is not JSON is quoted in the
    /// message. The null row ends only through the timeout given in Send.
    /// </summary>
    [Theory]
    [InlineData("""{"errorClass":"java.net.UnknownHostException"}""", WebExceptionStatus.NameResolutionFailure, "Unable to resolve host")]
    [InlineData("""{"errorClass":"java.net.ConnectException","error":"refused"}""", WebExceptionStatus.ConnectFailure, "refused")]
    [InlineData("<html>", WebExceptionStatus.UnknownError, "Unable to parse JSON response from plugin: <html>")]
    [InlineData(null, WebExceptionStatus.Timeout, "Native connection failed to disconnect")]
    public void Failures_of_the_plugin_become_web_errors(string? answer, WebExceptionStatus status, string message)
    {
        plugin.Answer = answer;

        var failure = Assert.Throws<VornickHttpClientException>(() => Send(new VornickGetRequest { BaseUrl = "https://x.example/" }));

        var cause = Assert.IsType<WebException>(failure.InnerException);
        Assert.Equal((status, message), (cause.Status, cause.Message));
    }

    [Fact]
    public void An_error_of_an_unknown_class_fails_even_with_status_200()
    {
        test.ExpectError("Error during GET call");
        // The error class outweighs the status: the call fails, but 200 and the text "odd" both
        // stay readable in the exception.
        plugin.Answer = """{"statusCode":200,"error":"odd","errorClass":"other"}""";

        var failure = Assert.Throws<VornickHttpClientException>(() => Send(new VornickGetRequest { BaseUrl = "https://x.example/" }));

        Assert.Equal((200, "odd"), (failure.HttpStatusCode, failure.InnerException!.Message));
    }

    private VornickResponse Send(VornickHttpRequest request, IAuthMethod? auth = null) =>
        test.Await(new VornickHttpClient(new DefaultTimeSource(), plugin).SendAsync(request, auth, timeout: TimeSpan.FromSeconds(2)));

    /// <summary>
    /// It is both the factory and the plugin, so each request it creates reports back to the same
    /// object.
    /// </summary>
    private sealed class Plugin : IWebRequestPlugin, ILattixWebRequestFactory
    {
        /// <summary>Null never answers.</summary>
        public string? Answer { get; set; }

        public string Request { get; private set; } = "";

        public LattixWebRequest Create(string requestUri) => new AndroidWebRequest(requestUri, this);

        public Task<string?> SendAsync(string requestJson, CancellationToken cancellationToken)
        {
            Request = requestJson;
            // The unfinished task ignores the cancellation token too, so the request itself has to
            // give up waiting.
            return Answer is null ? new TaskCompletionSource<string?>().Task : Task.FromResult<string?>(Answer);
        }
    }
}
