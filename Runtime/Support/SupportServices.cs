/*
 * Registers a shared support client and a factory that reads the support settings when the
 * container runs it.
 */
using Engine.Injection;
using Lattix.Startup;

namespace Lattix.Support;

internal static class SupportServices
{
    public static void Add(Container container)
    {
        container.AddFactory(static _ => DeploymentSettings.Read<SupportSettings>(SupportSettings.Section));
        container.AddShared<IAppSupportClient, AppSupportClient>();
    }
}
