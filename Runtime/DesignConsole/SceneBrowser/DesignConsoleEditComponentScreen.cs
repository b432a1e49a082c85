/*
 * Opens the base editor on a component, under a title made of its name and type, and passes on the
 * member names to hide.
 */
using Lattix.DesignConsole.Inspection;

namespace Lattix.DesignConsole.SceneBrowser;

/// <summary>Edits a component, without the members that only lead to its neighbours.</summary>
public sealed class DesignConsoleEditComponentScreen(Component component)
    : DesignConsoleEditEngineObjectScreen(component, $"{component.Name}:{component.GetType().Name}", DefaultHiddenNames)
{
    /// <summary>
    /// Static, because it is an argument to the base constructor. The nameof entries follow a
    /// rename of the member; the literals are not checked by the compiler.
    /// </summary>
    private static readonly string[] DefaultHiddenNames =
    [
        nameof(Component.SceneObject),
        nameof(Component.Transform),
        nameof(Component.World),
        nameof(Component.Clock),
        "rigidbody",
        "rigidbody2D",
        "camera",
        "light",
        "animation",
        "constantForce",
        "renderer",
        "audio",
        "guiText",
        "networkView",
        "guiElement",
        "guiTexture",
        "collider",
        "collider2D",
        "hingeJoint",
        "particleEmitter",
        "particleSystem",
    ];
}
