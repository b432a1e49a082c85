using Engine.Injection;

namespace Lattix.GameData;

internal static class ConfigurationServices
{
    public static void Add(Container container)
    {
        container.AddShared<GameplayConfigurationConstantsManager>();
        container.AddShared<ConfigManager>();
    }
}
