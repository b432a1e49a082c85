using Engine.Assets;

namespace Lattix.MessageQueue;

/// <summary>Gives a style the address of its template. It stands beside the start-up script, which calls it by its messages.</summary>
public sealed class DialogInitializationWithContent : Component
{
    public required AssetReference<SceneObject> DialogPrefab { get; set; }

    public string Style { get; set; } = AbstractDialog.DefaultStyle;

    public void DoInitialization() => AbstractDialog.SetPrefabStyle(DialogPrefab, Style);
}
