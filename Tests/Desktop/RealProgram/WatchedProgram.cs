using System.Diagnostics;
using System.IO.Pipes;
using System.Text.Json;

namespace Tests.Desktop.RealProgram;

/// <summary>The real program in a process of its own, played frame by frame with the mouse of its screen.</summary>
internal sealed class WatchedProgram : IDisposable
{
    /// <summary>Half a minute of game time or more.</summary>
    private const int LongestWaitFrames = 2_000;

    /// <summary>Only a program that hangs takes this long for a frame.</summary>
    private static readonly TimeSpan LongestSilence = TimeSpan.FromMinutes(2);

    private readonly NamedPipeServerStream pipe;
    private readonly StreamReader reports;
    private readonly Process process;
    private readonly Task<string> errors;
    private readonly ScreenHand hand;
    private bool isPressed;

    public WatchedProgram(VirtualScreen screen, string home)
    {
        var pipeName = Path.GetRandomFileName();
        pipe = new NamedPipeServerStream(pipeName, PipeDirection.InOut, 1, PipeTransmissionMode.Byte, PipeOptions.Asynchronous);
        reports = new StreamReader(pipe);
        hand = new ScreenHand(screen.Name);
        process = Start(screen, home, ("DOTNET_STARTUP_HOOKS", typeof(Watcher).Assembly.Location), (Watcher.PipeVariable, pipeName));
        errors = process.StandardError.ReadToEndAsync();
        Assert.True(pipe.WaitForConnectionAsync().Wait(LongestSilence), "The program does not start.");
        Sight = ReadReport() ?? throw Ended();
    }

    public Sight Sight { get; private set; }

    /// <summary>Starts the program without a watcher, in a small window, which software rendering fills fastest.</summary>
    public static Process Start(VirtualScreen screen, string home, params (string Name, string Value)[] variables)
    {
        var start = new ProcessStartInfo(Path.Combine(AppContext.BaseDirectory, "EmberFlats"), ["--home", home, "--size", "640x360"])
        {
            RedirectStandardError = true,
            Environment = { ["DISPLAY"] = screen.Name },
        };
        foreach (var (name, value) in variables)
            start.Environment[name] = value;
        return Process.Start(start)!;
    }

    public bool CanPress(string title) => Find(title) is not null;

    /// <summary>Presses the first of these controls that can be pressed; waits a frame when there is none.</summary>
    public void PressAny(params string[] titles)
    {
        if (titles.Select(Find).FirstOrDefault(static control => control is not null) is { } found)
        {
            Point(found.Place with { IsPressed = true });
            Point(found.Place);
        }

        RunFrame();
    }

    public void Move(Mouse to)
    {
        Point(to);
        RunFrame();
    }

    /// <summary>Repeats a step that runs at least one frame until the goal is reached.</summary>
    public void Repeat(Action step, Func<bool> until, string goal)
    {
        for (var steps = 0; !until(); steps++)
        {
            Assert.True(steps < LongestWaitFrames, $"Never reached {goal}. On the screen: {string.Join(" | ", Sight.Texts)}");
            step();
        }
    }

    /// <summary>Closes the window, and fails unless the program ends well and has logged no error.</summary>
    public void Close()
    {
        hand.CloseWindow();
        Finish();
    }

    /// <summary>Sends the signal with which the system asks a program to end, and expects the same as <see cref="Close"/>.</summary>
    public void Terminate()
    {
        Process.Start("sh", ["-c", $"kill -TERM {process.Id}"]).Dispose();
        Finish();
    }

    public void Dispose()
    {
        process.Kill();
        process.WaitForExit();
        process.Dispose();
        reports.Dispose();
        hand.Dispose();
    }

    private SeenControl? Find(string title) => Sight.Controls.LastOrDefault(control => control.Titles.Contains(title));

    private void Point(Mouse to)
    {
        hand.MoveTo(to.X, to.Y);
        if (to.IsPressed && !isPressed)
            hand.Press();
        else if (isPressed && !to.IsPressed)
            hand.Release();
        isPressed = to.IsPressed;
        hand.Finish();
    }

    private void Finish()
    {
        do pipe.WriteByte(0);
        while (ReadReport() is not null);

        Assert.True(process.WaitForExit(LongestSilence), "The program does not end.");
        Assert.True(process.ExitCode == 0 && errors.Result.Length == 0, $"The program ended with {process.ExitCode}: {errors.Result}");
    }

    private void RunFrame()
    {
        pipe.WriteByte(0);
        Sight = ReadReport() ?? throw Ended();
    }

    /// <summary>Null when the program has ended.</summary>
    private Sight? ReadReport() =>
        reports.ReadLineAsync().WaitAsync(LongestSilence).Result is { } line ? JsonSerializer.Deserialize<Sight>(line) : null;

    private InvalidOperationException Ended() => new($"The program has ended: {errors.Result}");
}
