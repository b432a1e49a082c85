using System.Runtime.InteropServices;

namespace PDLX.Desktop;

/// <summary>Turns Ctrl+C, a closed terminal and the system's requests to end into an orderly quit, so that progress is saved.</summary>
internal sealed class QuitSignals(Action quit) : IDisposable
{
    private static readonly PosixSignal[] Signals = [PosixSignal.SIGTERM, PosixSignal.SIGINT, PosixSignal.SIGQUIT, PosixSignal.SIGHUP];

    private readonly PosixSignalRegistration[] registrations = Array.ConvertAll(
        Signals,
        signal =>
            PosixSignalRegistration.Create(
                signal,
                context =>
                {
                    context.Cancel = true;
                    quit();

                    // Windows kills the process when this returns for a closed console, so the game has to end first.
                    if (OperatingSystem.IsWindows() && context.Signal is (PosixSignal.SIGHUP or PosixSignal.SIGTERM))
                        Thread.Sleep(Timeout.Infinite);
                }
            )
    );

    public void Dispose() => Array.ForEach(registrations, static registration => registration.Dispose());
}
