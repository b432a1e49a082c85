using Lattix.DesignConsole.Inspection;

namespace Lattix.DesignConsole.SceneBrowser;

/// <summary>Edits a component, without the shortcuts that every component has.</summary>
public sealed class DesignConsoleEditComponentScreen(Component component)
    : DesignConsoleEditEngineObjectScreen(component, $"{component.Name}:{component.GetType().Name}", DefaultHiddenNames)
{
    private static readonly string[] DefaultHiddenNames =
    [
        nameof(Component.SceneObject),
        nameof(Component.Transform),
        nameof(Component.World),
        nameof(Component.Clock),
    ];
}
