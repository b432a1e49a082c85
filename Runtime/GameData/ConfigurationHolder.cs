using Engine.Injection;
using Lattix.DependencyInjection;

namespace Lattix.GameData;

/// <summary>Brings some settings into the start: it stands beside the start-up script, which calls it by its messages.</summary>
public sealed class ConfigurationHolder : Component, IInjectOnLoad, IInjectionCallback
{
    public Configuration? Configuration { get; set; }

    [InjectedProperty]
    public ConfigManager ConfigManager { get; set; } = null!;

    public void DoInstall(Container container) => Configuration!.Install(container);

    public void DoInitialization() => Configuration!.Initialize(ConfigManager);

    public void PostInject(Action<object> inject) => inject(Configuration!);
}
