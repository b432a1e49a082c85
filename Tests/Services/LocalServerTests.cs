/*
 * Drives a local server end to end over HTTP and web sockets, and checks status codes, answers,
 * pushed messages and the files left on disk. xUnit builds the class anew for each test case, so
 * each case has its own NotesService and TestServer, which Dispose ends. AddAsync and ReadAsync go
 * through the notes endpoints as a given player, while ReadTicksAsync queries the database through
 * RunAsync. Tests steer the service by SlowWork and HasSecondVersion, and time by the server's
 * Clock; what must change between two runs of the server is passed to Restart.
 */
using System.IO.Compression;
using System.Net;
using System.Net.WebSockets;
using System.Text;
using Lattix.Util.Encodings;
using Lattix.Util.Http;
using Lattix.Util.Net.Services.Authentication;
using Lattix.Util.Net.WebSocket;
using PDLX.Server;
using PDLX.Server.Hosting;

namespace Tests.Services;

public sealed class LocalServerTests : IDisposable
{
    /// <summary>
    /// The same instance is configured again after a Restart, so properties set on it in between
    /// decide what the next start registers.
    /// </summary>
    private readonly NotesService notes = new();
    private readonly TestServer server;

    public LocalServerTests() => server = new TestServer(notes);

    public void Dispose() => server.Dispose();

    [Fact]
    public async Task Players_see_their_own_rows_and_a_refusal_leaves_none()
    {
        // This text would end a string literal and drop the table if it were joined into the SQL,
        // so it has to come back unchanged.
        await AddAsync("ann", "'); DROP TABLE notes; --");
        await AddAsync("bob", "mine");
        // NotesService.Add inserts the row before it throws on this word, so ann keeps a single
        // row only if the refusal undoes the insert.
        var refused = await AddAsync("ann", "forbidden");

        Assert.Equal((HttpStatusCode.BadRequest, NotesService.ForbiddenWord), (refused.Status, refused.ErrorCode));
        Assert.Equal(["'); DROP TABLE notes; --"], await ReadAsync("ann"));
    }

    /// <summary>
    /// The POST bodies fail in turn as broken JSON, as empty, and by a text that is missing, null
    /// or a number. Then come a limit that is no integer, an unknown endpoint, an unknown service
    /// and a method that is not registered. The last case queries a table that does not exist,
    /// which is no mistake of the caller and so gives 500.
    /// </summary>
    [Theory]
    [InlineData("POST", "notes", "notes", "{", 400)]
    [InlineData("POST", "notes", "notes", "", 400)]
    [InlineData("POST", "notes", "notes", "{}", 400)]
    [InlineData("POST", "notes", "notes", """{"text":null}""", 400)]
    [InlineData("POST", "notes", "notes", """{"text":5}""", 400)]
    [InlineData("GET", "notes", "notes?limit=many", null, 400)]
    [InlineData("GET", "notes", "unknown", null, 404)]
    [InlineData("GET", "elsewhere", "notes", null, 404)]
    [InlineData("PUT", "notes", "notes", "{}", 404)]
    [InlineData("GET", "notes", "failure", null, 500)]
    public async Task Whatever_goes_wrong_is_answered_with_a_reason(
        string method,
        string service,
        string endpoint,
        string? body,
        int status
    )
    {
        var answer = await server.SendAsync(new HttpMethod(method), service, endpoint, "ann", body);

        Assert.Equal(status, (int)answer.Status);
        // A missing error field casts to null, which NotEmpty rejects as well.
        Assert.NotEmpty((string)answer.Body["error"]!);
    }

    [Fact]
    public async Task Only_a_fresh_token_of_this_server_is_accepted()
    {
        // Hosts the same service, so a token it issues for ann differs from a good one only in the
        // server that made it.
        using var other = new TestServer(notes);
        var token = await server.IssueTokenAsync("ann");
        // Joins the first two parts of bob's token to the last part of ann's, so each part is
        // genuine but they do not belong together.
        var forged = string.Join('.', (await server.IssueTokenAsync("bob")).Split('.')[..2].Append(token.Split('.')[2]));
        foreach (var wrong in (string?[])[null, "ann", forged, await other.IssueTokenAsync("ann")])
            Assert.Equal(HttpStatusCode.Unauthorized, await GetStatusAsync(wrong));

        // At 59 minutes the token still works, even across a restart. Two more minutes make 61,
        // and it is refused, so its life ends between those two points.
        server.Restart(() => server.Clock.Advance(TimeSpan.FromMinutes(59)));
        Assert.Equal(HttpStatusCode.OK, await GetStatusAsync(token));
        server.Clock.Advance(TimeSpan.FromMinutes(2));
        Assert.Equal(HttpStatusCode.Unauthorized, await GetStatusAsync(token));

        async Task<HttpStatusCode> GetStatusAsync(string? sent) =>
            (await server.SendAsync(server.CreateRequest(HttpMethod.Get, "notes", "notes", sent))).Status;
    }

    [Fact]
    public async Task Gzip_bodies_are_unpacked_up_to_the_limit()
    {
        Assert.Equal(HttpStatusCode.OK, await PostAsync(Compress("""{"text":"packed"}""")));
        Assert.Equal(HttpStatusCode.BadRequest, await PostAsync("not packed at all"u8.ToArray()));
        // Spaces pack to far less than the limit, so this answer shows that the unpacked bytes are
        // counted and not those sent.
        Assert.Equal(HttpStatusCode.RequestEntityTooLarge, await PostAsync(Compress(new string(' ', LocalServer.MaxBodyBytes + 1))));
        Assert.Equal(["packed"], await ReadAsync("ann"));

        async Task<HttpStatusCode> PostAsync(byte[] body) =>
            (
                await server.SendAsync(
                    HttpMethod.Post,
                    "notes",
                    "notes",
                    "ann",
                    new ByteArrayContent(body) { Headers = { ContentEncoding = { "gzip" } } }
                )
            ).Status;

        static byte[] Compress(string text)
        {
            using var packed = new MemoryStream();
            // The packer must be closed before ToArray, because GZipStream writes its last block
            // and trailer only then. ToArray still works on the MemoryStream that is closed along
            // with it.
            using (var packer = new GZipStream(packed, CompressionLevel.Fastest))
                packer.Write(Encoding.UTF8.GetBytes(text));
            return packed.ToArray();
        }
    }

    [Theory]
    [InlineData("savedata.test", "/game/data", 3_000_000)]
    [InlineData("support.test", "/storage", 3_000_000)]
    [InlineData("globaldata", "/game/save?dataset=any", 1_000_000)]
    public async Task A_route_takes_little_more_than_the_game_sends(string service, string endpoint, int bytes)
    {
        // Created without the notes service, since the routes under test belong to other services.
        using var own = new TestServer();
        // The service and endpoint given here are placeholders: the next statement replaces the
        // whole address, as these routes have hosts and paths of their own.
        using var request = own.CreateRequest(HttpMethod.Post, "any", "", await own.IssueTokenAsync("ann"), new string(' ', bytes));
        request.RequestUri = new Uri($"https://{service}.{own.Environment.Domain}{endpoint}");

        Assert.Equal(HttpStatusCode.RequestEntityTooLarge, (await own.SendAsync(request)).Status);
    }

    [Fact]
    public async Task Nobody_without_a_token_makes_the_server_unpack_a_body()
    {
        // With a token this body is answered with 400, as the gzip test shows, so 401 means that
        // the token was judged before the body was unpacked.
        var body = new ByteArrayContent("not packed at all"u8.ToArray()) { Headers = { ContentEncoding = { "gzip" } } };

        Assert.Equal(HttpStatusCode.Unauthorized, (await server.SendAsync(HttpMethod.Post, "notes", "notes", player: null, body)).Status);
    }

    [Fact]
    public async Task Slow_work_keeps_nobody_else_waiting()
    {
        // The first source tells that the slow work has begun, the second that bob's request was
        // answered meanwhile.
        var (started, noted) = (new TaskCompletionSource(), new TaskCompletionSource());
        notes.SlowWork = () =>
        {
            started.SetResult();
            // Holds its thread until bob's note is stored. If that request had to queue behind
            // this work, the wait would run out after 30 seconds and return the other text, so a
            // blocked server fails the assertion instead of hanging the test.
            return noted.Task.Wait(TimeSpan.FromSeconds(30)) ? "done" : "nobody else had a turn";
        };
        var slow = server.SendAsync(HttpMethod.Get, "notes", "slow", "ann");
        // Without this wait bob's request could finish before the slow work starts, and the test
        // would prove nothing.
        await started.Task;

        await AddAsync("bob", "meanwhile");
        noted.SetResult();

        Assert.Equal("done", (string?)(await slow).Body["result"]);
    }

    [Fact]
    public async Task Slow_work_of_many_takes_one_thread_of_those_that_serve()
    {
        var (running, most) = (0, 0);
        notes.SlowWork = () =>
        {
            // Counts the runs inside the work at this moment. The sleep of 20 ms keeps each run
            // inside long enough that a second one at the same time would raise the maximum to 2.
            most = Math.Max(most, Interlocked.Increment(ref running));
            Thread.Sleep(20);
            Interlocked.Decrement(ref running);
            return "done";
        };

        await Task.WhenAll(Enumerable.Range(0, 20).Select(_ => server.SendAsync(HttpMethod.Get, "notes", "slow", "ann")));

        Assert.Equal(1, most);
    }

    [Fact]
    public async Task Long_refused_input_leaves_the_log_and_the_answer_short()
    {
        var path = Path.Combine(server.Environment.DataFolder, LocalServer.LogFile);
        using var socket = await server.ConnectAsync();
        // The first message is the configuration sent on connecting; it has to be read before the
        // refusal can be.
        await socket.ReceiveAsync();

        await socket.SendAsync(new string('x', 50_000), new { });
        var refusal = (string)(await socket.ReceiveAsync())!["content"]!["error"]!;
        await server.SendAsync(HttpMethod.Get, "notes", new string('x', 5000), "ann");

        // The lower bound proves that there is a message at all, the upper one that the 50,000
        // characters sent were not echoed in full.
        Assert.InRange(refusal.Length, 20, 1000);
        // The log covers both refusals, so about 55,000 characters of input may leave at most
        // 3,000 bytes.
        Assert.InRange(new FileInfo(path).Length, 20, 3000);
    }

    [Fact]
    public async Task Each_version_of_a_schema_runs_once()
    {
        await AddAsync("ann", "old");

        server.Restart(() => notes.HasSecondVersion = true);
        await AddAsync("ann", "new");
        server.Restart();

        // The second migration adds "!" to the rows present when it runs, so only "old" has one.
        // Had it run again at the last start, the rows would read "old!!" and "new!".
        Assert.Equal(["old!", "new"], await ReadAsync("ann"));
    }

    [Fact]
    public async Task A_damaged_database_is_set_aside_and_the_services_start_anew()
    {
        await AddAsync("ann", "lost");
        var folder = server.Environment.DataFolder;

        // Overwrites the database with 5,000 bytes that are no database; the size later identifies
        // the file set aside as this one.
        server.Restart(() => File.WriteAllText(Path.Combine(folder, LocalServer.DatabaseFile), new string('x', 5000)));

        Assert.Empty(await ReadAsync("ann"));
        Assert.Equal(5000, new FileInfo(Assert.Single(Directory.GetFiles(folder, "*.damaged"))).Length);
        Assert.Contains("damaged", await File.ReadAllTextAsync(Path.Combine(folder, LocalServer.LogFile)));
    }

    [Fact]
    public async Task Other_users_of_the_machine_can_read_neither_database_nor_mails()
    {
        using var own = new TestServer();
        var folder = own.Environment.DataFolder;
        var database = Path.Combine(folder, LocalServer.DatabaseFile);
        // Puts an empty file with default permissions in place before the start, so the server has
        // to restrict a file that exists and not just those it creates.
        own.Restart(() => File.Create(database).Dispose());
        var credential = BackendCredential.ForEmail("ada@example.org", "a secret word");
        await own.SendAsync(HttpMethod.Post, IdentityProtocol.ServiceID, IdentityProtocol.SignUp, player: null, new { credential });
        // Asking for a reset puts a mail for the new account into the mailbox folder, whose
        // permissions are checked below.
        await own.SendAsync(
            HttpMethod.Post,
            IdentityProtocol.ServiceID,
            IdentityProtocol.SendPasswordReset,
            null,
            new { credential.Email }
        );

        // One mail is expected besides the database and the two files that SQLite keeps next to it
        // in WAL mode, which makes four.
        string[] files = [database, $"{database}-wal", $"{database}-shm", .. Directory.GetFiles(own.Environment.Mailbox.Folder)];
        Assert.Equal(4, files.Length);
        foreach (var file in files)
        {
            // File modes exist only on Unix, and GetUnixFileMode throws on Windows. The file name
            // is part of both tuples so that a failure tells which file it was.
            if (!OperatingSystem.IsWindows())
                Assert.Equal((file, UnixFileMode.UserRead | UnixFileMode.UserWrite), (file, File.GetUnixFileMode(file)));
        }
    }

    [Fact]
    public async Task Timed_work_makes_up_for_the_latest_runs_it_missed()
    {
        // A new server runs the job once at its start, and the later ticks are measured from that
        // run.
        var start = Assert.Single(await ReadTicksAsync());

        server.Clock.Advance(TimeSpan.FromHours(2.5));
        // The runs at hours 1 and 2 have to be recorded before the restart, or they would count
        // among the missed ones.
        await ReadTicksAsync();
        server.Restart(() => server.Clock.Advance(TimeSpan.FromHours(20)));

        // After the restart the clock stands at 22.5 hours, so the runs from 3 to 22 were missed.
        // The catchUpLimit of 5 in NotesService leaves the latest five, 18 to 22.
        Assert.Equal([0, 1, 2, 18, 19, 20, 21, 22], (await ReadTicksAsync()).Select(tick => (tick - start).TotalHours));
    }

    [Fact]
    public async Task Timed_work_goes_on_after_the_clock_was_ahead()
    {
        var start = server.Clock.GetUtcNow();
        server.Clock.Advance(TimeSpan.FromDays(400));
        await ReadTicksAsync();

        // Sets the clock back by 400 days. A schedule that only counted on from the latest
        // recorded run would now stand still for that long.
        server.Clock.AdjustTime(start);
        for (var hours = 0; hours < 3; hours++)
        {
            await ReadTicksAsync();
            server.Clock.Advance(TimeSpan.FromHours(1));
        }

        // TakeLast leaves out the ticks from before the clock was set back and any made right
        // after it, before the first full hour.
        Assert.Equal([1, 2, 3], (await ReadTicksAsync()).TakeLast(3).Select(tick => (tick - start).TotalHours));
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public async Task A_socket_is_configured_authenticated_and_gets_its_players_pushes(bool usesPort)
    {
        using var own = new TestServer(usesPort, notes);
        using var socket = await own.ConnectAsync();
        Assert.Equal("hello", (string)(await socket.ReceiveAsync())!["content"]!["configs"]!["notes"]!["greeting"]!);

        // Sent before the socket is authenticated, so it has to be kept until the player is known.
        // Its push arrives only after the success message and the player's configuration.
        await socket.SendAsync("sendMessage", new { moduleId = "notes", message = new { text = "early" } });
        await socket.SendAsync("authenticate", new { token = await own.IssueTokenAsync("ann") });
        Assert.Equal("authenticationSuccessful", (string)(await socket.ReceiveAsync())!["action"]!);
        // The list is still empty here because the early message is handled after this
        // configuration is made.
        Assert.Empty((await socket.ReceiveAsync())!["content"]!["configs"]!["notes"]!["notes"]!.AsArray());
        Assert.Equal("early", await ReceiveTextAsync());

        // The first text belongs to another player, and Add pushes the second before it refuses
        // it. As "pushed" is the next text received, neither of them reached this socket.
        foreach (var (player, text) in new[] { ("bob", "other"), ("ann", "forbidden"), ("ann", "pushed") })
            await own.SendAsync(HttpMethod.Post, "notes", "notes", player, new { text });
        Assert.Equal("pushed", await ReceiveTextAsync());

        async Task<string> ReceiveTextAsync() => (string)(await socket.ReceiveAsync())!["content"]!["message"]!["text"]!;
    }

    [Fact]
    public async Task A_socket_with_a_wrong_token_is_told_so_and_closed()
    {
        using var socket = await server.ConnectAsync();
        await socket.ReceiveAsync();

        await socket.SendAsync("authenticate", new { token = "forged" });

        Assert.Equal(23, (int)(await socket.ReceiveAsync())!["content"]!["errorCode"]!);
        Assert.Equal("reconnect", (string)(await socket.ReceiveAsync())!["action"]!);
        // A null message means that the socket has been closed.
        Assert.Null(await socket.ReceiveAsync());
    }

    [Fact]
    public async Task A_player_who_reads_nothing_is_dropped()
    {
        using var own = new TestServer(usesPort: true, notes);
        using var socket = await own.ConnectAsync();
        await socket.ReceiveAsync();
        await socket.SendAsync("authenticate", new { token = await own.IssueTokenAsync("ann") });
        Assert.Equal("authenticationSuccessful", (string)(await socket.ReceiveAsync())!["action"]!);

        var text = new string('x', 16_000);
        // In all, 200 rounds of 20 frames with 16,000 characters make 64 million characters, more
        // than the buffers between server and client are expected to hold for a player who stops
        // reading.
        for (var pushes = 0; pushes < 200; pushes++)
            await own.Server.RunAsync(context =>
            {
                for (var frames = 0; frames < 20; frames++)
                    context.Push("ann", "notes", new { text });
                return true;
            });

        // The connection is dropped at some later moment, so this asks up to 100 times, 100 ms
        // apart. The loop also ends when the tries run out, which is why the assertion asks once
        // more.
        for (var tries = 0; tries < 100 && await own.Server.RunAsync(static context => context.IsConnected("ann")); tries++)
            await Task.Delay(100);
        Assert.False(await own.Server.RunAsync(static context => context.IsConnected("ann")));
    }

    [Theory]
    [InlineData("production")]
    [InlineData("test")]
    public async Task Each_environment_ships_the_settings_of_its_services(string name)
    {
        var folder = Path.Combine(server.Environment.DataFolder, name);
        var environment = new ServiceEnvironment(Path.Combine(AppContext.BaseDirectory, "Environments", name), folder, server.Clock);
        using var all = LocalServer.StartInMemory(environment, ServiceList.Create);

        // The start itself is the main check, as the services are built with the shipped settings.
        // The query then confirms that at least one schema version was recorded.
        Assert.True(await all.RunAsync(static context => context.Db.Exists($"SELECT 1 FROM schema_versions")));
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public async Task In_production_only_a_signed_handshake_is_accepted(bool isSigned)
    {
        var settings = Path.Combine(AppContext.BaseDirectory, "Environments", "production");
        var environment = new ServiceEnvironment(settings, Path.Combine(server.Environment.DataFolder, "production"), server.Clock);
        // Read from the same settings as the server uses, so a hash made with it is one the server
        // can confirm.
        var secret = environment.ReadSettings<LumiskSecretKeyHandler>(LumiskSecretKeyHandler.Section).GetLumiskSecretKey()!;
        using var production = LocalServer.StartInMemory(environment, _ => [notes]);
        // The handler belongs to the production server, so disposing the client must not dispose
        // it.
        using var client = new HttpClient(production.Handler, disposeHandler: false);
        using var socket = new ClientWebSocket();
        socket.Options.SetRequestHeader(VornickV1AuthMethod.TimestampHeader, "7");
        socket.Options.SetRequestHeader(VornickV1AuthMethod.HashHeader, HashUtil.MakeHMAC("7", isSigned ? secret : "guess"));

        // A refused handshake makes ConnectAsync throw. The exception is dropped on purpose, and
        // the state of the socket decides for both cases.
        await Record.ExceptionAsync(() =>
            socket.ConnectAsync(new Uri($"wss://game.websocket.{environment.Domain}/"), client, CancellationToken.None)
        );

        Assert.Equal(isSigned, socket.State == WebSocketState.Open);
    }

    private Task<TestServer.Answer> AddAsync(string player, string text) =>
        server.SendAsync(HttpMethod.Post, "notes", "notes", player, new { text });

    /// <summary>
    /// The tests count on all work that is due having run by the time this returns.
    /// </summary>
    private Task<List<DateTime>> ReadTicksAsync() =>
        server.Server.RunAsync(static context => context.Db.Query<DateTime>($"SELECT at FROM ticks"));

    private async Task<IEnumerable<string>> ReadAsync(string player) =>
        (await server.SendAsync(HttpMethod.Get, "notes", "notes", player)).Body["notes"]!.AsArray().Select(static note => (string)note!);
}
