/*
 * Starts the built program as a separate process and judges it by its exit code, its output and
 * what it leaves in the home folder. Start points the process at a temporary home, and Finish
 * waits for its end, checks the code and returns the text. Some tests first put an obstacle in the
 * way, such as a file, a lock or an occupied port. The link tests play the running game themselves
 * by holding its lock or opening a LinkInbox.
 */
using System.Diagnostics;
using System.Net;
using System.Net.Sockets;
using System.Threading.Channels;
using PDLX.Desktop;
using PDLX.Desktop.Machine;

namespace Tests.Desktop;

/// <summary>The real program, started as a user would start it.</summary>
public sealed class ProgramTests : IDisposable
{
    private readonly DirectoryInfo home = Directory.CreateTempSubdirectory();

    public void Dispose() => home.Delete(recursive: true);

    [Theory]
    [InlineData("--help", 0, "--environment")]
    [InlineData("--size -5x-5", 1, "is no size")]
    [InlineData("--environment ../../x", 1, "There is no environment")]
    [InlineData("--services http://example.org", 1, "no address on this machine")]
    public void A_command_line_that_starts_nothing_says_why_and_creates_nothing(string arguments, int exitCode, string answer)
    {
        using var program = Start(arguments);

        Assert.Contains(answer, Finish(program, exitCode));
        // The home folder must still be empty, so a refused command line may not even create the
        // environment's folder.
        Assert.Empty(home.GetFileSystemInfos());
    }

    [Fact]
    public void A_folder_that_cannot_be_used_is_named_without_a_stack_trace()
    {
        // A file that bears the environment's name makes it impossible to create a folder there.
        File.WriteAllText(Path.Combine(home.FullName, "test"), "in the way");
        using var blocked = Start("--environment test");
        Assert.StartsWith("The game cannot create its folder", Finish(blocked, 1));

        // The test holds the lock that a running game would hold. The program started without
        // arguments uses the production environment and meets it.
        using var taken = HomeFolder.Lock(new HomeFolder("production", home.FullName).DataPath);
        using var second = Start("");
        Assert.StartsWith("The game is already running", Finish(second, 1));
    }

    [Fact]
    public void Services_that_cannot_start_name_the_reason()
    {
        Assert.SkipWhen(OperatingSystem.IsWindows(), "Windows lets only some users create links.");
        // Port 0 lets the system choose a free port, and listening on it makes it occupied for the
        // program.
        using var other = new TcpListener(IPAddress.Loopback, port: 0);
        other.Start();
        using var taken = Start($"--serve {((IPEndPoint)other.LocalEndpoint).Port}");
        Assert.StartsWith("The services cannot start: Failed to bind", Finish(taken, 1));

        // A link to itself fails as a disk does that is full or cannot be written.
        var file = $"{new HomeFolder("test", home.FullName).ServicesPath}.lock";
        File.CreateSymbolicLink(file, file);
        using var blocked = Start("--environment test --serve 0");
        Assert.StartsWith("The game cannot write to its folder", Finish(blocked, 1));
    }

    [Fact]
    public async Task A_link_reaches_the_running_game()
    {
        var folder = new HomeFolder("production", home.FullName).DataPath;
        // With the lock taken, the started program finds a game running, passes its link on and
        // ends with 0.
        using var running = HomeFolder.Lock(folder);
        var received = Channel.CreateUnbounded<string>();
        using var inbox = new LinkInbox(folder, link => received.Writer.TryWrite(link));

        // Two rounds show that the inbox goes on listening after its first link.
        foreach (var code in (string[])["first", "second"])
        {
            using var second = Start($"--link vkpdlx://codes?{code}");
            Finish(second, 0);
            Assert.Equal($"vkpdlx://codes?{code}", await received.Reader.ReadAsync());
        }
    }

    [Fact]
    public async Task The_inbox_for_links_outlives_whatever_else_is_sent_to_it()
    {
        var received = Channel.CreateUnbounded<string>();
        using var inbox = new LinkInbox(home.FullName, link => received.Writer.TryWrite(link));

        // Sending may fail only for the very long text; the others must be accepted, even those
        // that are no link.
        foreach (var text in (string[])["", "two\nlines", new string('x', 100_000), "vkpdlx://codes?é"])
            Assert.True(LinkInbox.TrySend(home.FullName, text) || text.Length > 10_000);

        // The first thing received must be the last one sent, so none of the earlier texts may
        // have been handed on as a link.
        Assert.Equal("vkpdlx://codes?é", await received.Reader.ReadAsync());
    }

    [Theory]
    [InlineData("TERM")]
    [InlineData("QUIT")]
    [InlineData("HUP")]
    public async Task The_services_run_without_a_window_until_they_are_asked_to_end(string signal)
    {
        Assert.SkipWhen(OperatingSystem.IsWindows(), "Windows has no kill command.");
        using var program = Start("--serve 0");
        // ReadLine waits until the services announce themselves, so the request is not sent too
        // early. The address is the last word of that line.
        var address = program.StandardOutput.ReadLine()!.Split(' ')[^1];

        using var http = new HttpClient();
        using var answer = await http.GetAsync(address);
        Process.Start("sh", ["-c", $"kill -{signal} {program.Id}"]).Dispose();

        Assert.True(answer.Headers.Contains("qvd-server-timestamp"));
        Finish(program, 0);
    }

    private static string Finish(Process program, int exitCode)
    {
        // A program that hangs is killed after a minute. Its exit code then fails the check below,
        // and the message carries what it had printed.
        if (!program.WaitForExit(TimeSpan.FromMinutes(1)))
        {
            program.Kill();
            program.WaitForExit();
        }

        var output = program.StandardOutput.ReadToEnd() + program.StandardError.ReadToEnd();
        Assert.True(exitCode == program.ExitCode, $"It ended with {program.ExitCode}: {output}");
        return output;
    }

    private Process Start(string arguments)
    {
        // The arguments are one string split at spaces, so "--environment test" arrives as two;
        // the home path is quoted to stay whole.
        var start = new ProcessStartInfo(Path.Combine(AppContext.BaseDirectory, "EmberFlats"), $"--home \"{home.FullName}\" {arguments}")
        {
            RedirectStandardOutput = true,
            RedirectStandardError = true,
        };

        // Tests that run as a shell's background job ignore SIGQUIT, those under nohup SIGHUP, and the program would inherit that.
        if (OperatingSystem.IsLinux())
            (start.FileName, start.Arguments) = ("env", $"--default-signal=QUIT,HUP \"{start.FileName}\" {start.Arguments}");
        return Process.Start(start)!;
    }
}
