/*
 * Runs a real server on a temporary folder and a fake clock, and offers the requests that tests
 * need to talk to it. The constructor builds the environment, keeps a recipe for starting the
 * server and runs it once; Restart runs it again on the same folder and clock. SendAsync issues a
 * token for the player, builds the request and checks the form of the answer before returning it.
 * ConnectAsync opens a web socket through the same handler. Dispose ends the server and removes
 * its folder.
 */
using System.Net;
using System.Net.Http.Headers;
using System.Net.WebSockets;
using System.Text;
using System.Text.Json;
using System.Text.Json.Nodes;
using Microsoft.Extensions.Time.Testing;
using PDLX.Server;
using PDLX.Server.Hosting;
using PDLX.Server.Routing;
using Tests.Play.Network;

namespace Tests.Services;

/// <summary>A server without a game, for tests that speak the services' protocols themselves.</summary>
public sealed class TestServer : IDisposable
{
    private readonly DirectoryInfo folder = Directory.CreateTempSubdirectory();
    private readonly Func<LocalServer> start;

    /// <param name="services">None starts all services of the game.</param>
    public TestServer(params ILocalService[] services)
        : this(usesPort: false, services) { }

    public TestServer(bool usesPort, params ILocalService[] services)
    {
        // The folder and the clock are set by initialisers, which run before this body, so both
        // are ready here.
        Environment = new ServiceEnvironment(TestNetwork.SettingsFolder, folder.FullName, Clock);
        // Services passed in are the same instances after a restart, while ServiceList.Create is
        // asked anew each time.
        LocalServer.ServiceFactory create = services.Length > 0 ? _ => services : ServiceList.Create;
        start = () => usesPort ? LocalServer.Start(Environment, create) : LocalServer.StartInMemory(Environment, create);
        Server = start();
    }

    public FakeTimeProvider Clock { get; } = TestWorld.CreateClock();

    public ServiceEnvironment Environment { get; }

    /// <summary>
    /// Restart replaces this object, so a reference kept from before it points to a disposed
    /// server.
    /// </summary>
    public LocalServer Server { get; private set; }

    /// <summary>
    /// The token is issued inside the server, so a test can act as any player without logging in
    /// first.
    /// </summary>
    public Task<string> IssueTokenAsync(string player) => Server.RunAsync(context => PlayerTokens.Issue(context, player));

    public HttpRequestMessage CreateRequest(HttpMethod method, string serviceID, string endpoint, string? token, object? body = null) =>
        new(method, $"https://{Environment.GetHost(serviceID)}/game/{endpoint}")
        {
            Headers = { Authorization = token is null ? null : new AuthenticationHeaderValue("Bearer", token) },
            Content = body switch
            {
                null => null,
                HttpContent content => content,
                _ => new StringContent(body as string ?? ServiceJson.Write(body)),
            },
        };

    /// <summary>Fails unless the answer is a JSON object with the time header.</summary>
    public async Task<Answer> SendAsync(HttpRequestMessage request)
    {
        // The handler belongs to the server and serves later requests too, so the client must not
        // dispose it.
        using var client = new HttpClient(Server.Handler, disposeHandler: false);
        using var response = await client.SendAsync(request);
        Assert.True(response.Headers.Contains("qvd-server-timestamp"));
        // The default limit of 64 levels would reject answers that carry deeply nested stored
        // objects, hence 512.
        var body = JsonNode.Parse(await response.Content.ReadAsStringAsync(), documentOptions: new JsonDocumentOptions { MaxDepth = 512 });
        return new Answer(response.StatusCode, body!.AsObject());
    }

    /// <param name="player">Null sends no token.</param>
    /// <param name="body">A text or an <see cref="HttpContent"/> is sent as it is, anything else as JSON.</param>
    public async Task<Answer> SendAsync(HttpMethod method, string serviceID, string endpoint, string? player, object? body = null) =>
        await SendAsync(CreateRequest(method, serviceID, endpoint, player is null ? null : await IssueTokenAsync(player), body));

    public async Task<Socket> ConnectAsync()
    {
        var socket = new ClientWebSocket();
        using var client = new HttpClient(Server.Handler, disposeHandler: false);
        // The socket connects through the given client, so this also works for a server in memory
        // that has no port.
        await socket.ConnectAsync(new Uri($"wss://game.{Environment.GetHost("websocket")}/"), client, CancellationToken.None);
        return new Socket(socket);
    }

    public void Restart(Action? whileStopped = null)
    {
        // The server is stopped before the callback runs, so that the callback can work on the
        // stored data while no server uses it.
        Server.Dispose();
        whileStopped?.Invoke();
        Server = start();
    }

    public void Dispose()
    {
        // The server goes first because files it still holds open could keep the folder from being
        // deleted.
        Server.Dispose();
        folder.Delete(recursive: true);
    }

    public sealed record Answer(HttpStatusCode Status, JsonObject Body)
    {
        /// <summary>
        /// An answer without an error code counts as 0, so tests can compare the number without a
        /// null check.
        /// </summary>
        public int ErrorCode => (int?)Body["errorCode"] ?? 0;
    }

    public sealed class Socket(ClientWebSocket socket) : IDisposable
    {
        /// <summary>
        /// Bounds each wait, so a message that never comes ends in a cancellation instead of a
        /// hanging test run.
        /// </summary>
        private static readonly TimeSpan Patience = TimeSpan.FromSeconds(30);

        public Task SendAsync(string action, object content) =>
            socket.SendAsync(
                Encoding.UTF8.GetBytes(ServiceJson.Write(new { action, content })),
                WebSocketMessageType.Text,
                true,
                CancellationToken.None
            );

        /// <returns>The next envelope; null when the server has closed the connection.</returns>
        public async Task<JsonNode?> ReceiveAsync()
        {
            using var limit = new CancellationTokenSource(Patience);
            // One receive is taken as one whole envelope: it must arrive in a single piece of at
            // most 65,536 bytes. Of its messages only the first is returned.
            var buffer = new byte[64 * 1024];
            var frame = await socket.ReceiveAsync(buffer, limit.Token);
            return frame.MessageType == WebSocketMessageType.Close ? null : JsonNode.Parse(buffer.AsSpan(0, frame.Count))!["messages"]![0];
        }

        public void Dispose() => socket.Dispose();
    }
}
