using Engine.Injection;
using Lattix.DependencyInjection;
using Lattix.Util.UI;

namespace Lattix.MessageQueue;

/// <summary>A text for the player with up to three answers. Every time that the queue shows it, it gets a new dialog.</summary>
public class DialogMessage : IQueueableMessage
{
    public const string DefaultStyle = AbstractDialog.DefaultStyle;

    private string message;
    private string title;
    private string? yes;
    private string? no;
    private string? cancel;
    private string style;
    private Action<IDialog?>? created;
    private GUIDialog? fallback;

    /// <summary>Increases whenever the message is shown or hidden, so that the callbacks of an earlier dialog are ignored.</summary>
    private int turn;

    /// <param name="yes">The texts of the buttons; null for no such button.</param>
    /// <param name="messageID">Title and message together unless given.</param>
    public DialogMessage(
        string message,
        string title = "",
        string? yes = "Yes",
        string? no = "No",
        string? cancel = "Cancel",
        string? messageID = null,
        string style = DefaultStyle
    )
    {
        this.message = message;
        this.title = title;
        this.yes = yes;
        this.no = no;
        this.cancel = cancel;
        this.style = style;
        ID = messageID ?? title + message;
    }

    /// <summary>Raised for every new dialog, and at once for one that is there already. Null stands for the plain dialog.</summary>
    public event Action<IDialog?>? OnCreate
    {
        add
        {
            created += value;
            if (Dialog is not null)
                value?.Invoke(Dialog);
        }
        remove => created -= value;
    }

    public virtual string ID { get; }

    public virtual IQueueableMessageDisplayer? Queue { get; set; }

    // The texts are fixed once the message is in a queue.

    public string Message
    {
        get => message;
        set => Change(ref message, value);
    }

    public string Title
    {
        get => title;
        set => Change(ref title, value);
    }

    public string? Yes
    {
        get => yes;
        set => Change(ref yes, value);
    }

    public string? No
    {
        get => no;
        set => Change(ref no, value);
    }

    public string? Cancel
    {
        get => cancel;
        set => Change(ref cancel, value);
    }

    public string Style
    {
        get => style;
        set => Change(ref style, value);
    }

    [InjectedProperty]
    public MessageQueueManager MessageQueueManager { get; set; } = null!;

    [InjectedProperty]
    public IInstantiator DI { get; set; } = null!;

    /// <summary>The dialog that is showing this message.</summary>
    public IDialog? Dialog { get; private set; }

    public virtual void Show() => CreateAndDisplay();

    public virtual void Hide()
    {
        turn++;
        fallback.OrNone()?.Close();
        fallback = null;
        var dialog = Dialog;
        Dialog = null;
        if (dialog is { Dismissed: false })
            dialog.Dismiss();
    }

    public virtual void CreateAndDisplay()
    {
        var own = ++turn;
        AbstractDialog.ShowAlert(
            MessageQueueManager.DialogRoot!,
            Message,
            Title,
            Yes,
            No,
            Cancel,
            OnDismissed,
            OnCreated,
            DI,
            Style,
            OnFallback
        );

        void OnCreated(AbstractDialog? dialog)
        {
            if (own != turn)
            {
                dialog?.Dismiss();
                return;
            }

            Dialog = dialog;
            created?.Invoke(dialog);
        }

        void OnFallback(GUIDialog dialog)
        {
            if (own == turn)
                fallback = dialog;
            else
                dialog.Close();
        }

        void OnDismissed(IDialog? dialog, DialogResult result)
        {
            if (own != turn)
                return;

            Queue?.MessageDismissed(this, result);
            if (own == turn)
                Dialog = null;
        }
    }

    private void Change<T>(ref T place, T value)
    {
        if (Queue is not null)
            throw new InvalidOperationException("Message already queued");

        place = value;
    }
}
