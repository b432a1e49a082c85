/*
 * Applies the configured looks to the profile's elements when the page is shown, and preloads them
 * when a configuration update completes. Both paths walk the same pairs of element and settings,
 * found afresh under this component's scene object. The subscription to updates starts at
 * injection and ends when the component is destroyed.
 */
using Engine.Injection;
using Engine.Json;
using Lattix.DependencyInjection;
using Lattix.GameData;
using Lattix.Util.UI;
using Lattix.Util.VKS;
using PDLX.GameData;
using PDLX.Menu.Widgets;

namespace PDLX.Menu.Profile;

/// <summary>Restyles the profile's elements from the configuration, and loads their pictures as soon as it names them.</summary>
public sealed class ProfileStyle : Component, IInjectOnLoad, IInjectionCallback, IConfigOverrideHandler
{
    public bool ReportCachedConfig => true;

    [InjectedProperty]
    private AppConfiguration Configuration { get; set; } = null!;

    [InjectedProperty]
    private ConfigManager ConfigManager { get; set; } = null!;

    [InjectedProperty]
    private EvaluatorVariablesFactory Variables { get; set; } = null!;

    private IEnumerable<(ConfigurableUIComponent Element, JsonMap Settings)> Configured =>
        SceneObject.FindConfigured(Configuration.ProfileConfig.ProfilePanelUI);

    public void PostInject(Action<object> inject)
    {
        // Unsubscribing first keeps a repeated injection from adding a second subscription.
        ConfigManager.UnsubscribeFromRemoteConfigUpdates(this);
        ConfigManager.SubscribeToRemoteConfigUpdates(this, applyLastFetch: true);
    }

    public void Apply()
    {
        EvaluatorVariables? context = null;
        // The variables are created at the first element and shared by the rest, so nothing is
        // created when no element is configured. The check covers pictures that arrive after their
        // element is gone.
        foreach (var (element, settings) in Configured)
            element.ApplyConfiguration(settings, imageLoadedCheck: () => element.IsAlive(), context: context ??= Variables.Create());
    }

    public void HandleConfigOverrideCompleted(JsonMap otherConfig)
    {
        EvaluatorVariables? context = null;
        foreach (var (_, settings) in Configured)
            ConfigurableUIComponent.PreloadConfiguration(settings, context ??= Variables.Create());
    }

    protected override void OnDestroyed() => ConfigManager.UnsubscribeFromRemoteConfigUpdates(this);
}
