/*
 * Checks that a support request may attach a stored file, but not by repeating its key without
 * limit. The file is put into the store directly, then a signed request naming its key is sent to
 * the support service's own address. Signature, timestamp and body have to agree, or the request
 * would fail for another reason than the one tested.
 */
using System.Net;
using Lattix.Support;
using Lattix.Util.Http;
using PDLX.Server.Routing;
using PDLX.Server.Support;

namespace Tests.Services.Support;

public sealed class SupportServiceTests : IDisposable
{
    /// <summary>
    /// The service and the test share these settings, so both sign with the same key.
    /// </summary>
    private static readonly SupportSettings Settings = new()
    {
        ApiAddress = new Uri("https://support.game.example"),
        SigningKey = "0123456789abcdefghijklmnopqrstuv",
        PlaceholderEmail = "nobody@game.example",
        SupportEmail = "support@game.example",
        Website = new Uri("https://www.game.example"),
    };

    private readonly TestServer server = new(new SupportService(Settings));

    public void Dispose() => server.Dispose();

    [Theory]
    [InlineData(1, HttpStatusCode.OK)]
    [InlineData(1000, HttpStatusCode.BadRequest)]
    public async Task A_request_names_a_file_only_a_few_times(int times, HttpStatusCode status)
    {
        // Reserve returns a key and a ticket, and the file is accepted only with the two together.
        // Requests then name it by the key alone.
        var key = await server.Server.RunAsync(static context =>
        {
            var store = new SupportStore(context);
            var (key, ticket) = store.Reserve("log.txt");
            Assert.True(store.TryAddFile(key, ticket, [1, 2, 3]));
            return key;
        });
        var body = ServiceJson.Write(
            new
            {
                email = "driver@x.example",
                game = "game",
                platform = "Android",
                appVersion = "1",
                device = "desk",
                osVersion = "1",
                subject = "Hi",
                message = "Hello",
                attachments = Enumerable.Repeat(key, times),
            }
        );
        // The time comes from the server's fake clock, since the wall clock could lie far from
        // what the server takes for now.
        var timestamp = $"{server.Clock.GetUtcNow().ToUnixTimeMilliseconds()}";
        using var request = new HttpRequestMessage(HttpMethod.Post, new Uri(Settings.ApiAddress, "/appsupport/submitRequest"));
        request.Content = new StringContent(body);
        request.Headers.Add(VornickV1AuthMethod.TimestampHeader, timestamp);
        // The hash covers the very text that is sent. Writing the body a second time, or changing
        // it after this step, could break the signature.
        request.Headers.Add(VornickV1AuthMethod.HashHeader, VornickV1AuthMethod.Sign(body, timestamp, Settings.SigningKey));

        Assert.Equal(status, (await server.SendAsync(request)).Status);
    }
}
