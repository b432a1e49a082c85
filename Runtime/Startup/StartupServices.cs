/*
 * Registers the clock and, as shared services, the backend app, its initialization and the test
 * environment with the container.
 */
using Engine.Injection;

namespace Lattix.Startup;

internal static class StartupServices
{
    public static void Add(Container container)
    {
        container.AddInstance(World.Time);
        container.AddShared<IBackendApp, BackendApp>();
        container.AddShared<IBackendInitialization, BackendInitialization>();
        container.AddShared<TestEnvironmentInstance>();
    }
}
