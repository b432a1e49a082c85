using Engine.Assets;

namespace Lattix.MessageQueue;

/// <summary>Shows a dialog from the content, which may have to be loaded first.</summary>
/// <param name="getReference">Asked every time that the message is shown.</param>
public sealed class ContentDialogMessage(Func<AssetReference<SceneObject>> getReference, Action<SceneObject>? configureCallback = null)
    : AbstractPrefabDialogMessage(configureCallback)
{
    public ContentDialogMessage(AssetReference<SceneObject> reference, Action<SceneObject>? configureCallback = null)
        : this(() => reference, configureCallback) { }

    public override string ID => getReference().Address;

    protected override bool StartsInstantiated => true;

    protected override void LoadPrefab(Action<SceneObject?> onLoaded) =>
        DI.Instantiate(getReference(), MessageQueueManager.DialogRoot, onLoaded);
}
