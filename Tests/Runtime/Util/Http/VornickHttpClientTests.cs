using System.IO.Compression;
using System.Net;
using Lattix.Util.Encodings;
using Lattix.Util.Http;
using Lattix.Util.Net.Requests;
using Lattix.Util.Time;

namespace Tests.Runtime.Util.Http;

public sealed class VornickHttpClientTests : IDisposable
{
    private const string Key = "0123456789abcdefghijklmnopqrstuv";

    private readonly TestWorld test = new();
    private readonly FakeTimeSource clock = new() { Now = DateTime.UnixEpoch.AddSeconds(1.5) };
    private readonly Network network = new();
    private readonly VornickHttpClient client;

    public VornickHttpClientTests()
    {
        test.World.Http = new HttpClient(network);
        client = new VornickHttpClient(clock, new LattixWebRequestFactory());
    }

    public void Dispose() => test.Dispose();

    [Fact]
    public void Parameters_go_out_in_order_and_are_signed_so()
    {
        var request = new VornickGetRequest { BaseUrl = "https://x.example/list" };
        request.AddParameter("z", 1.5f);
        request.AddParameter("a", 2);

        var response = test.Await(
            client.SendAsync(request, new VornickV1AuthMethod("1.0", "game_generic_lite", Key, "d", "g", "model", "6.1", 7, "US"))
        );

        Assert.Equal("https://x.example/list?a=2&z=1.5", network.Address);
        Assert.Equal(HashUtil.MakeHMAC("a=2&z=1.5&timestamp=1500", Key), network.Headers["qvd-verification-hash"]);
        Assert.Equal(
            ("7", "US", "1500"),
            (network.Headers["qvd-app-build-number"], network.Headers["qvd-country-code"], network.Headers["qvd-verification-timestamp"])
        );
        Assert.Equal(HttpStatusCode.NotFound, response.HttpStatusCode);
        Assert.Equal(3L, response.GetJSONObject()!["code"]);
        Assert.Equal("yes", response.ResponseHeaders["X-SEEN"]);
    }

    [Fact]
    public void A_body_can_be_compressed_and_a_token_is_carried()
    {
        var request = new VornickPostRequest
        {
            BaseUrl = "https://x.example/",
            Body = "{\"a\":\"\u00fc\"}",
            AutomaticallyGzipContent = true,
        };

        test.Await(client.SendAsync(request, new VornickBackendAuthMethod("token", "", "", "", "", "", "", 1, "")));

        using var body = new StreamReader(new GZipStream(new MemoryStream(network.Body), CompressionMode.Decompress));
        Assert.Equal(request.Body, body.ReadToEnd());
        Assert.Equal("Bearer token", network.Headers["Authorization"]);
    }

    [Fact]
    public void Without_an_answer_it_fails_in_one_way()
    {
        var request = new VornickGetRequest { BaseUrl = "https://x.example/" };
        network.Failure = new HttpRequestException("no network");
        Assert.Equal(WebExceptionStatus.ConnectFailure, Assert.IsType<WebException>(Send().InnerException).Status);

        network.Failure = null;
        network.Delay = TimeSpan.FromSeconds(30);
        Assert.Equal(WebExceptionStatus.Timeout, Assert.IsType<WebException>(Send().InnerException).Status);

        VornickHttpClientException Send() =>
            Assert.Throws<VornickHttpClientException>(() =>
                test.Await(client.SendAsync(request, null, timeout: TimeSpan.FromMilliseconds(50)))
            );
    }

    private sealed class Network : HttpMessageHandler
    {
        public string Address { get; private set; } = "";

        public Dictionary<string, string> Headers { get; private set; } = [];

        public byte[] Body { get; private set; } = [];

        public Exception? Failure { get; set; }

        public TimeSpan Delay { get; set; }

        protected override async Task<HttpResponseMessage> SendAsync(HttpRequestMessage request, CancellationToken cancellationToken)
        {
            await Task.Delay(Delay, cancellationToken);
            if (Failure is not null)
                throw Failure;

            Address = request.RequestUri!.AbsoluteUri;
            Headers = request.Headers.ToDictionary(header => header.Key, header => string.Join(",", header.Value));
            if (request.Content is not null)
                Body = await request.Content.ReadAsByteArrayAsync(cancellationToken);
            var response = new HttpResponseMessage(HttpStatusCode.NotFound) { Content = new StringContent("""{"code":3}""") };
            response.Headers.Add("x-seen", "yes");
            return response;
        }
    }
}
