using Engine.Assets;

namespace Lattix.MessageQueue;

/// <summary>
/// Registers the address of a dialog style's template. It sits on the start-up script's object and receives its messages.
/// </summary>
public sealed class DialogInitializationWithContent : Component
{
    public required AssetReference<SceneObject> DialogPrefab { get; set; }

    public string Style { get; set; } = AbstractDialog.DefaultStyle;

    public void DoInitialization() => AbstractDialog.SetPrefabStyle(DialogPrefab, Style);
}
