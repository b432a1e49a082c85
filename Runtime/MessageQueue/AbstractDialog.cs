namespace Lattix.MessageQueue;

/// <summary>
/// A dialog with a title, a message and up to three buttons. It is dismissed once, with one result. How it looks and moves is
/// up to the derived class and its template.
/// </summary>
public abstract partial class AbstractDialog : Component, IDialog
{
    /// <param name="dialog">Null for the plain dialog that stands in where there is no template.</param>
    public delegate void DialogDismissedCallback(IDialog? dialog, DialogResult result);

    [NotSerialized]
    public virtual DialogDismissedCallback? Callback { get; set; }

    public virtual IDictionary<string, object?>? DismissedInfo { get; protected set; }

    public virtual bool Dismissed { get; private set; }

    public abstract string Message { get; set; }

    /// <summary>False keeps the player from leaving the dialog. The game itself can always close it.</summary>
    public virtual bool CanClose => true;

    public abstract string TitleText { get; set; }

    /// <summary>Buttons come in the order yes, no, cancel, before the dialog's first frame.</summary>
    public abstract void AddButton(string title, Action action);

    public virtual void Yes() => Dismiss(DialogResult.Yes);

    public virtual void No() => Dismiss(DialogResult.No);

    public virtual void Cancel() => Dismiss(DialogResult.Cancel);

    public virtual void Dismiss() => Dismiss(DialogResult.Dismissed);

    public void Dismiss(DialogResult result)
    {
        if (result <= DialogResult.Escape && !CanClose)
            return;

        if (Dismissed)
        {
            Log.D($"Ignoring attempt to dismiss dialog a second time with result {result}");
            return;
        }

        Dismissed = true;
        if (result != DialogResult.Destroyed)
            AnimateOutAndDestroy();
        Callback?.Invoke(this, result);
    }

    protected override void Start()
    {
        if (Dismissed)
            SceneObject.Destroy();
        else
            AnimateIn();
    }

    protected override void OnDestroyed()
    {
        if (!Dismissed)
            Dismiss(DialogResult.Destroyed);
    }

    protected abstract void AnimateIn();

    protected abstract void AnimateOutAndDestroy();
}
