using System.Net;
using System.Net.Sockets;
using Lattix.Support;
using Lattix.Util.Logging;
using Server = Lattix.Util.Logging.VornickDebugLogStreamServer;

namespace Tests.Runtime.Util.Logging;

public sealed class LogStreamTests
{
    [Fact]
    public void Every_line_reaches_those_who_read_along()
    {
        using var test = new TestWorld();
        test.Await(Task.Run(ReadAlongAsync));
    }

    [Theory]
    [InlineData("GET", "/status", null, HttpStatusCode.NotFound)]
    [InlineData("POST", "/events", null, HttpStatusCode.BadRequest)]
    [InlineData("GET", "/events", "https://elsewhere.example", HttpStatusCode.Forbidden)]
    [InlineData("GET", "/EVENTS?x=1", "http://localhost:3000", HttpStatusCode.OK)]
    public void Others_are_turned_away(string method, string path, string? origin, HttpStatusCode expected)
    {
        using var test = new TestWorld();
        using var client = new HttpClient();
        Server.EnableLogStream(FindPort());
        var request = new HttpRequestMessage(new HttpMethod(method), new Uri(new Uri(Server.GetStreamUrl()!), path));
        request.Headers.TryAddWithoutValidation("Origin", origin);

        using var response = test.Await(client.SendAsync(request, HttpCompletionOption.ResponseHeadersRead));

        Assert.Equal(expected, response.StatusCode);
        Server.DisableLogStream();
    }

    [Fact]
    public void A_port_that_is_taken_is_reported()
    {
        using var test = new TestWorld();
        test.ExpectError("[VornickDebugLogStream] Failed to start: ");
        using var taken = new TcpListener(IPAddress.Loopback, 0);
        taken.Start();

        Server.EnableLogStream(((IPEndPoint)taken.LocalEndpoint).Port);

        Assert.False(Server.IsEnabled);
    }

    [Theory]
    [InlineData("""C:\game\Assets\Race\Lane.cs""", "Assets/Race/Lane.cs")]
    [InlineData("/build/lattix/Log.cs", "/build/lattix/Log.cs")]
    [InlineData(null, "")]
    public void Paths_begin_at_the_project(string? path, string expected) =>
        Assert.Equal(expected, Server.GetSourcePathAnchoredAtAssets(path));

    private static async Task ReadAlongAsync()
    {
        using var client = new HttpClient();
        Server.EnableLogStream(FindPort());
        Server.EnableLogStream(FindPort());
        using var reader = new StreamReader(await client.GetStreamAsync(Server.GetStreamUrl()));
        using var gone = await client.GetAsync(Server.GetStreamUrl() + "?x=1", HttpCompletionOption.ResponseHeadersRead);
        gone.Dispose();

        Assert.Equal(":", await reader.ReadLineAsync());
        IssueManager.LogIssue(IssueType.Saving, "a \"quoted\"\nline");
        Log.D("another");

        await reader.ReadLineAsync();
        Assert.Matches(
            """^data: \{"category":"Saving","message":".* - a \\"quoted\\"\\n +line\\n","timestamp":".*T.*","sourcePath":""\}$""",
            await reader.ReadLineAsync()
        );
        await reader.ReadLineAsync();
        Assert.Matches("""^data: \{"category":"DebugLogs",.*"sourcePath":".*LogStreamTests.cs"\}$""", await reader.ReadLineAsync());

        Server.DisableLogStream();
        Assert.Null(Server.GetStreamUrl());
        await Assert.ThrowsAnyAsync<Exception>(() => client.GetStringAsync(Server.GetStreamUrl()));
    }

    private static int FindPort()
    {
        using var probe = new TcpListener(IPAddress.Loopback, 0);
        probe.Start();
        return ((IPEndPoint)probe.LocalEndpoint).Port;
    }
}
