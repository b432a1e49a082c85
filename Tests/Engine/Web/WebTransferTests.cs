/*
 * Runs WebTransfer against an in-memory HTTP handler and a local file, and checks the outcome,
 * text, byte count, error and headers it reports. The theory gives the world an HttpClient over
 * Server, which picks its behaviour from the request's host and path, so no real server is needed.
 * The file test sets no client and reads from disk.
 */
using System.Net;
using System.Text;
using Engine.Web;

namespace Tests.Engine.Web;

public class WebTransferTests
{
    [Theory]
    [InlineData("http://server/echo", WebResult.Success, "POST text/plain yes: hello")]
    [InlineData("http://server/missing", WebResult.ProtocolError, "nothing here")]
    [InlineData("http://nowhere/", WebResult.ConnectionError, "")]
    [InlineData("http://slow/", WebResult.ConnectionError, "")]
    [InlineData("no address", WebResult.ConnectionError, "")]
    [InlineData("file:///", WebResult.ConnectionError, "")]
    public void A_transfer_tells_how_it_went(string address, WebResult expected, string text)
    {
        using var test = new TestWorld();
        test.World.Http = new HttpClient(new Server());
        using var transfer = new WebTransfer(address, "POST") { Body = Encoding.UTF8.GetBytes("hello"), TimeoutSeconds = 1 };
        transfer.SetHeader("Content-Type", "text/plain");
        transfer.SetHeader("x-asked", "yes");

        test.Await(transfer.Send());

        Assert.Equal((expected, text), (transfer.Result, transfer.Text));
        Assert.Equal(expected == WebResult.Success, transfer.Error is null);
        Assert.Equal(Encoding.UTF8.GetByteCount(text), transfer.DownloadedBytes);
        // Only the echo answer carries Age, and it is asked for in lower case, so the lookup must
        // ignore case.
        Assert.Equal(expected == WebResult.Success ? "7" : null, transfer.GetHeader("age"));
    }

    [Fact]
    public void A_file_is_read_by_its_address()
    {
        using var test = new TestWorld();
        // The space becomes %20 in the address, so the transfer has to unescape it to find the
        // file.
        var path = Path.Combine(test.Device.TemporaryCachePath, "a b.txt");
        File.WriteAllText(path, "kept");
        using var transfer = new WebTransfer(new Uri(path).AbsoluteUri);

        test.Await(transfer.Send());

        Assert.Equal((WebResult.Success, "kept"), (transfer.Result, transfer.Text));
    }

    private sealed class Server : HttpMessageHandler
    {
        protected override async Task<HttpResponseMessage> SendAsync(HttpRequestMessage request, CancellationToken cancellationToken)
        {
            if (request.RequestUri!.Host == "nowhere")
                throw new HttpRequestException("no way there");
            // This wait ends only when the token is cancelled, which the transfer's one-second
            // timeout has to bring about; the test expects a ConnectionError from it.
            if (request.RequestUri.Host == "slow")
                await Task.Delay(Timeout.Infinite, cancellationToken);
            if (request.RequestUri.AbsolutePath == "/missing")
                return new HttpResponseMessage(HttpStatusCode.NotFound) { Content = new StringContent("nothing here") };

            // Content-Type is read from the content's headers and x-asked from the request's, so
            // the echo shows that each was put where it belongs. GetValues throws when x-asked is
            // missing.
            var body = await request.Content!.ReadAsStringAsync(cancellationToken);
            var answer = new HttpResponseMessage
            {
                Content = new StringContent(
                    $"{request.Method} {request.Content.Headers.ContentType} {request.Headers.GetValues("x-asked").Single()}: {body}"
                ),
            };
            answer.Headers.Add("Age", "7");
            return answer;
        }
    }
}
