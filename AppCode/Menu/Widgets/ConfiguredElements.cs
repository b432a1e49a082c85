using Engine.Json;
using Lattix.Util.UI;

namespace PDLX.Menu.Widgets;

/// <summary>For screens that the catalogue restyles by the names of their objects.</summary>
internal static class ConfiguredElements
{
    /// <summary>The configurable elements under the root, inactive ones included, for which there are settings.</summary>
    public static IEnumerable<(ConfigurableUIComponent Element, JsonMap Settings)> FindConfigured(
        this SceneObject root,
        JsonMap? settingsByName
    )
    {
        foreach (var element in root.GetComponentsInChildren<ConfigurableUIComponent>(includeInactive: true).ToArray())
        {
            if (settingsByName?.GetValueOrDefault(element.SceneObject.Name) is JsonMap settings)
                yield return (element, settings);
        }
    }
}
