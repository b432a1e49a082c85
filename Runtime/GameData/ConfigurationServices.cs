/*
 * Registers the constants, the default settings and the services of remote configuration, so that
 * each can be resolved from the container.
 */
using Engine.Injection;
using Lattix.Startup;

namespace Lattix.GameData;

internal static class ConfigurationServices
{
    public static void Add(Container container)
    {
        container.AddShared<GameplayConfigurationConstantsManager>();
        container.AddShared<ConfigManager>();

        // The defaults, until a configuration holder installs the game's values.
        container.AddShared<LattixConfiguration>();
        // Needs a factory because the values are read from their section of the deployment
        // settings.
        container.AddFactory(static _ => DeploymentSettings.Read<RemoteConfigSettings>(RemoteConfigSettings.Section));
        container.AddShared<IBackendRemoteConfig, BackendRemoteConfig>();
        container.AddShared<IRemoteConfigFetcher, RemoteConfigFetcher>();
        container.AddShared<LattixConfigDownloader>();
    }
}
