/*
 * Starts the built program on a virtual screen and observes it from outside, through its log, exit
 * code, error output and files. The first test launches it twice on the same home folder and ends
 * it with a signal each time; the second withholds the OpenGL version that it needs. WaitUntil
 * polls for a condition, Finish bounds the wait for the end, and both use the same limit. Without
 * Linux or a screen the tests are skipped.
 */
using System.Diagnostics;
using PDLX.Desktop.Machine;

namespace Tests.Desktop;

/// <summary>The real program in its window, from an empty home folder.</summary>
public sealed class ProgramWindowTests : IDisposable
{
    /// <summary>Generous, because software rendering on a busy machine is slow.</summary>
    private static readonly TimeSpan LongestWait = TimeSpan.FromMinutes(3);

    private readonly DirectoryInfo home = Directory.CreateTempSubdirectory();

    public void Dispose() => home.Delete(recursive: true);

    [Fact]
    public void It_starts_saves_when_it_is_asked_to_end_and_starts_again()
    {
        Assert.SkipUnless(OperatingSystem.IsLinux(), "Only Linux has a virtual screen.");
        using var screen = VirtualScreen.Start(isOwn: false);
        Assert.SkipWhen(screen is null, "There is no screen: install Xvfb to run this test.");
        var data = new HomeFolder("production", home.FullName).DataPath;

        // The second launch finds what the first one saved, so it tests loading as well as a fresh
        // start.
        for (var launch = 1; launch <= 2; launch++)
        {
            var log = Path.Combine(data, "issue_raw_DebugLogs.txt");
            // The log of the first launch would otherwise satisfy the wait for the second before
            // that one has loaded.
            File.Delete(log);
            using var program = Start(screen, []);
            // An early exit ends the wait too, so a crash is not waited out for three minutes; the
            // exit code below then reveals it.
            var hasLoaded = WaitUntil(() => program.HasExited || Read(log).Contains("-loaded {"));
            Process.Start("sh", ["-c", $"kill -TERM {program.Id}"]).Dispose();

            Assert.Equal((true, 0), (hasLoaded, Finish(program)));
            // Exactly one save may exist after either launch: none means that nothing was saved,
            // two that the second launch began a save of its own.
            Assert.Single(Directory.GetFiles(data, "Main.txt", SearchOption.AllDirectories));
            Assert.Empty(Directory.GetDirectories(data, "Kept", SearchOption.AllDirectories));
        }
    }

    [Fact]
    public void Without_the_OpenGL_that_it_needs_it_says_so()
    {
        Assert.SkipUnless(OperatingSystem.IsLinux(), "Only Linux has a virtual screen.");
        using var screen = VirtualScreen.Start(isOwn: false);
        Assert.SkipWhen(screen is null, "There is no screen: install Xvfb to run this test.");

        // Mesa is told to report OpenGL 3.1, which is below the 3.3 that the message has to name.
        using var program = Start(screen, new() { ["MESA_GL_VERSION_OVERRIDE"] = "3.1" });

        Assert.Equal(1, Finish(program));
        Assert.Contains("OpenGL 3.3", program.StandardError.ReadToEnd());
    }

    private static bool WaitUntil(Func<bool> isMet)
    {
        // The pause of 100 ms is the loop's last clause, so the condition is tested at once and
        // then after each pause.
        for (var watch = Stopwatch.StartNew(); watch.Elapsed < LongestWait; Thread.Sleep(100))
        {
            if (isMet())
                return true;
        }

        return false;
    }

    private static int Finish(Process program)
    {
        if (!program.WaitForExit(LongestWait))
            program.Kill();
        // Kill does not wait, and ExitCode may be read only after the process has ended. A killed
        // program gives a code other than 0.
        program.WaitForExit();
        return program.ExitCode;
    }

    /// <summary>Reads through another program, which the game's lock on the log does not stop.</summary>
    private static string Read(string log)
    {
        // While the log does not exist yet, cat writes only to its error stream and the result is
        // an empty text, so polling simply goes on.
        using var reader = Process.Start(
            new ProcessStartInfo("cat", [log]) { RedirectStandardOutput = true, RedirectStandardError = true }
        )!;
        return reader.StandardOutput.ReadToEnd();
    }

    private Process Start(VirtualScreen screen, Dictionary<string, string> variables)
    {
        var start = new ProcessStartInfo(
            Path.Combine(AppContext.BaseDirectory, "EmberFlats"),
            ["--home", home.FullName, "--size", "640x360"]
        )
        {
            RedirectStandardError = true,
            Environment = { ["DISPLAY"] = screen.Name },
        };
        // These come last, so a test can override a variable that is set above.
        foreach (var (name, value) in variables)
            start.Environment[name] = value;
        return Process.Start(start)!;
    }
}
