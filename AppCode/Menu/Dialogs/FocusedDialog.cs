using Engine.Injection;
using Lattix.DependencyInjection;
using Lattix.MessageQueue;

namespace PDLX.Menu.Dialogs;

/// <summary>The base of the views that a message queue shows. It answers Back while it exists, and reports exactly one result.</summary>
public abstract class FocusedDialog : Component, IDialog, IFocusable, IInjectOnLoad
{
    [NotSerialized]
    public AbstractDialog.DialogDismissedCallback? Callback { get; set; }

    public IDictionary<string, object?>? DismissedInfo => null;

    public bool Dismissed { get; private set; }

    public int FocusPriority => FocusPriorities.Dialog;

    [InjectedProperty]
    private FocusManager FocusManager { get; set; } = null!;

    public void Dismiss() => Dismiss(DialogResult.Dismissed);

    public virtual IFocusable.BackPressedResult BackPressed()
    {
        if (Dismissed)
            return IFocusable.BackPressedResult.Canceled;

        Dismiss(DialogResult.Escape);
        return IFocusable.BackPressedResult.Handled;
    }

    protected void Dismiss(DialogResult result)
    {
        if (Dismissed)
            return;

        Disappear();
        Report(result);
    }

    /// <summary>Takes the dialog off the screen. An override must destroy the object in the end.</summary>
    protected virtual void Disappear() => SceneObject.Destroy();

    /// <summary>Called once, before the <see cref="Callback"/>.</summary>
    protected virtual void OnDismissed(DialogResult result) { }

    protected override void Start() => FocusManager.PushFocus(this);

    protected override void OnDestroyed()
    {
        FocusManager.PopFocus(this);
        if (!Dismissed)
            Report(DialogResult.Destroyed);
    }

    private void Report(DialogResult result)
    {
        Dismissed = true;
        OnDismissed(result);
        Callback?.Invoke(this, result);
    }
}
