using System.Runtime.InteropServices;

namespace PDLX.Desktop;

/// <summary>Turns Ctrl+C and the system's requests to end into an orderly quit, so that progress is saved.</summary>
internal sealed class QuitSignals(Action quit) : IDisposable
{
    private static readonly PosixSignal[] Signals = [PosixSignal.SIGTERM, PosixSignal.SIGINT, PosixSignal.SIGQUIT];

    private readonly PosixSignalRegistration[] registrations = Array.ConvertAll(
        Signals,
        signal =>
            PosixSignalRegistration.Create(
                signal,
                context =>
                {
                    context.Cancel = true;
                    quit();
                }
            )
    );

    public void Dispose() => Array.ForEach(registrations, static registration => registration.Dispose());
}
