/*
 * Loads the dialog template through PrefabLoader and hands it to the base class; its name also
 * serves as message ID.
 */
using Lattix.Util.Content;

namespace Lattix.MessageQueue;

/// <summary>Shows the dialog template of a name.</summary>
public sealed class PrefabDialogMessage(string prefabName, Action<SceneObject>? configureCallback = null)
    : AbstractPrefabDialogMessage(configureCallback)
{
    public override string ID => prefabName;

    protected override void LoadPrefab(Action<SceneObject?> onLoaded) => PrefabLoader.Load(prefabName, new(onLoaded));
}
