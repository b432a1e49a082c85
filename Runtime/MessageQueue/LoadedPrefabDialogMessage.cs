namespace Lattix.MessageQueue;

/// <summary>Shows a dialog template that is there already.</summary>
public sealed class LoadedPrefabDialogMessage(SceneObject prefab, Action<SceneObject>? configureCallback = null)
    : AbstractPrefabDialogMessage(configureCallback)
{
    public override string ID => prefab.Name;

    protected override void LoadPrefab(Action<SceneObject?> onLoaded) => onLoaded(prefab);
}
