using Engine.Injection;
using Lattix.DependencyInjection;

namespace Lattix.GameData;

/// <summary>Installs a configuration during start-up. It sits on the start-up script's object and receives its messages.</summary>
public sealed class ConfigurationHolder : Component, IInjectOnLoad, IInjectionCallback
{
    public Configuration? Configuration { get; set; }

    [InjectedProperty]
    public ConfigManager ConfigManager { get; set; } = null!;

    public void DoInstall(Container container) => Configuration!.Install(container);

    public void DoInitialization() => Configuration!.Initialize(ConfigManager);

    public void PostInject(Action<object> inject) => inject(Configuration!);
}
