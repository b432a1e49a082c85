/*
 * Registers the toggler, the factory for its gesture listener and the main screen, so that a
 * container can build the console.
 */
using Engine.Injection;

namespace Lattix.DesignConsole;

internal static class DesignConsoleServices
{
    public static void Add(Container container)
    {
        container.AddShared<DesignConsoleToggler>();
        container.AddFactory(DesignConsoleToggler.ConsoleDisplayListener.CreateDefaultConsoleDisplayListener);
        container.AddShared<IDesignConsoleMainScreen, DesignConsoleMainScreen>();
    }
}
