using System.Diagnostics;

namespace Tests.Desktop;

/// <summary>A screen in memory for tests under Linux. It ends with the tests.</summary>
internal sealed class VirtualScreen : IDisposable
{
    private readonly Process server;

    private VirtualScreen(Process server, string name)
    {
        this.server = server;
        Name = name;
    }

    /// <summary>The value for the variable DISPLAY.</summary>
    public string Name { get; }

    /// <summary>Starts the screen; null when the machine has no Xvfb.</summary>
    /// <param name="isOwn">Makes it this process' own screen; false leaves it to a program that the test starts.</param>
    public static VirtualScreen? Start(bool isOwn = true)
    {
        // Without "noreset" the server starts over when its last window closes, and the next window ends the process.
        var start = new ProcessStartInfo("Xvfb", "-displayfd 1 -screen 0 1280x720x24 -noreset -nolisten tcp")
        {
            RedirectStandardOutput = true,
            RedirectStandardError = true,
        };
        try
        {
            var server = Process.Start(start)!;
            server.BeginErrorReadLine();
            var number = server.StandardOutput.ReadLine();
            Assert.False(string.IsNullOrEmpty(number), "Xvfb is installed, but does not start.");

            if (isOwn)
                NativeEnvironment.Set("DISPLAY", $":{number}");
            return new VirtualScreen(server, $":{number}");
        }
        catch (System.ComponentModel.Win32Exception)
        {
            return null;
        }
    }

    public void Dispose()
    {
        server.Kill();
        server.Dispose();
    }
}
