using Engine.UI.Controls;
using Lattix.Util.UI;
using Lattix.Util.VKS;

namespace PDLX.Menu.ContentElements;

/// <summary>The root of an element from which pages of news and tips are put together.</summary>
public sealed class NewsPopupEntryView : Component
{
    /// <summary>Takes the child elements; null when the element itself does.</summary>
    public SceneObject? ContentAnchor { get; init; }

    /// <summary>Set on the elements that are buttons.</summary>
    public Button? Button { get; init; }

    public SceneObject ResolveChildParent() => ContentAnchor ?? SceneObject;

    /// <summary>A button passes the settings on to its label.</summary>
    public void Configure(IDictionary<string, object?> configuration, EvaluatorVariables? context = null)
    {
        var targets = Button is null
            ? SceneObject.GetComponents<ConfigurableUIComponent>()
            : SceneObject.GetComponentsInChildren<ConfigurableUIComponent>(includeInactive: true);
        foreach (var target in targets.ToArray())
            target.ApplyConfiguration(configuration, imageLoadedCheck: () => this.IsAlive(), context: context);
    }
}
