using Engine.Injection;
using Lattix.DependencyInjection;

namespace Lattix.MessageQueue;

/// <summary>A message whose dialog is an object of its own. Every time that the queue shows it, it gets a new one.</summary>
/// <param name="configureCallback">Fills the new object before its first frame.</param>
public abstract class AbstractPrefabDialogMessage(Action<SceneObject>? configureCallback) : IQueueableMessage
{
    private IDialog? loadedDialog;

    /// <summary>Increases whenever the message is shown or hidden, so that the result of an earlier load is discarded.</summary>
    private int turn;

    public abstract string ID { get; }

    public virtual IQueueableMessageDisplayer? Queue { get; set; }

    [InjectedProperty]
    public MessageQueueManager MessageQueueManager { get; set; } = null!;

    [InjectedProperty]
    public IInstantiator DI { get; set; } = null!;

    /// <summary>Whether <see cref="LoadPrefab"/> brings a new object and not a template.</summary>
    protected virtual bool StartsInstantiated => false;

    /// <summary>Null while the message is not shown.</summary>
    public Component? GetDisplayingDialog() => loadedDialog as Component;

    public virtual void Show()
    {
        var own = ++turn;
        LoadPrefab(loaded => PrefabLoaded(loaded, own));
    }

    public virtual void Hide()
    {
        turn++;
        if (loadedDialog is not { } dialog)
            return;

        loadedDialog = null;
        Withdraw(dialog);
    }

    /// <param name="onLoaded">Receives the object for the dialog, or null when there is none.</param>
    protected abstract void LoadPrefab(Action<SceneObject?> onLoaded);

    private static void Withdraw(IDialog dialog)
    {
        dialog.Callback = null;
        dialog.Dismiss();
    }

    private void PrefabLoaded(SceneObject? loaded, int own)
    {
        var instance = StartsInstantiated || loaded is null ? loaded : DI.Instantiate(loaded, MessageQueueManager.DialogRoot);
        if (instance?.GetComponent<IDialog>() is not { } dialog || !TryConfigure(instance))
        {
            instance?.Destroy();
            if (own == turn)
                Fail();
            return;
        }

        if (own != turn)
        {
            Withdraw(dialog);
            return;
        }

        loadedDialog = dialog;
        dialog.Callback = OnDismissed;
    }

    private bool TryConfigure(SceneObject instance)
    {
        try
        {
            configureCallback?.Invoke(instance);
            return true;
        }
        catch (Exception failure)
        {
            Log.Ex(failure);
            return false;
        }
    }

    /// <summary>A message that can never be answered must not keep the others waiting.</summary>
    private void Fail()
    {
        Log.E($"The message {ID} has no dialog to show.");
        Queue?.MessageDismissed(this, DialogResult.Destroyed);
    }

    private void OnDismissed(IDialog? dialog, DialogResult result)
    {
        dialog!.Callback = null;
        loadedDialog = null;
        Queue?.MessageDismissed(this, result, dialog.DismissedInfo);
    }
}
