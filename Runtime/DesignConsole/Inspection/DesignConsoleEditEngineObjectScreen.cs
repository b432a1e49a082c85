namespace Lattix.DesignConsole.Inspection;

/// <summary>Edits an object that the engine may destroy at any time.</summary>
public class DesignConsoleEditEngineObjectScreen(object? engineObject, string windowTitle, IEnumerable<string>? hiddenNames = null)
    : DesignConsoleEditObjectScreen(engineObject, windowTitle, hiddenNames)
{
    protected override bool CanShowEditor(object? edited) =>
        edited is Transform transform ? transform.SceneObject.IsAlive() : edited.IsAlive();
}
