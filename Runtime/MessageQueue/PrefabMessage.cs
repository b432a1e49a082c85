/*
 * Stands in a queue for a message that sits on a loaded object, and acts as the queue of that
 * inner message. The first Show starts the load; when it ends, the object is copied below the
 * dialog root and the latest Show or Hide is applied. A dismissal of the inner message goes on to
 * the outer queue as a dismissal of this one.
 */
using Engine.Injection;
using Lattix.Util.Content;

namespace Lattix.MessageQueue;

/// <summary>Shows an object that is a message itself. Once loaded it is kept, hidden or shown, until it ends.</summary>
public class PrefabMessage(string prefabName, string dialogID, Action<SceneObject>? configureCallback = null)
    : IQueueableMessage,
        IQueueableMessageDisplayer
{
    private bool isShown;
    private bool isLoading;

    public PrefabMessage(string prefabName, Action<SceneObject>? configureCallback = null)
        : this(prefabName, prefabName, configureCallback) { }

    public virtual string ID => dialogID;

    public virtual IQueueableMessageDisplayer? Queue { get; set; }

    /// <summary>The message on the object.</summary>
    public IQueueableMessage? LoadedMessage { get; private set; }

    [InjectedProperty]
    public MessageQueueManager MessageQueueManager { get; set; } = null!;

    public virtual void Show()
    {
        isShown = true;
        // During a load only the flag changes, so Show, Hide, Show loads once and PrefabLoaded
        // acts on the last call.
        if (LoadedMessage is not null)
            LoadedMessage.Show();
        else if (!isLoading)
            Load();
    }

    public virtual void Hide()
    {
        isShown = false;
        LoadedMessage?.Hide();
    }

    public virtual void MessageDismissed(
        IQueueableMessage closedMessage,
        DialogResult result,
        IDictionary<string, object?>? userInfo = null
    )
    {
        if (closedMessage != LoadedMessage)
            return;

        // Cleared before the queue hears of it, so a second report from the same inner message
        // fails the check above.
        LoadedMessage = null;
        Queue?.MessageDismissed(this, result, userInfo);
    }

    private void Load()
    {
        isLoading = true;
        PrefabLoader.Load(
            prefabName,
            prefab =>
            {
                isLoading = false;
                PrefabLoaded(prefab);
            }
        );
    }

    private void PrefabLoaded(SceneObject? prefab)
    {
        var instance = prefab?.Copy(MessageQueueManager.DialogRoot);
        LoadedMessage = instance?.GetComponent<IQueueableMessage>();
        // A failed load and an object without a message both end here, as destroyed, so that the
        // queue can move on.
        if (LoadedMessage is null)
        {
            Log.W("No component on the loaded gameObject implements IQueueableMessage");
            instance?.Destroy();
            Queue?.MessageDismissed(this, DialogResult.Destroyed);
            return;
        }

        configureCallback?.Invoke(instance!);
        LoadedMessage.Queue = this;
        if (isShown)
            LoadedMessage.Show();
        else
            LoadedMessage.Hide();
    }
}
