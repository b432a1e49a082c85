namespace Lattix.MessageQueue;

/// <summary>A dialog on the screen.</summary>
public interface IDialog
{
    /// <summary>Called once, when the dialog has been dismissed.</summary>
    AbstractDialog.DialogDismissedCallback? Callback { get; set; }

    /// <summary>Details of the answer, by their names.</summary>
    IDictionary<string, object?>? DismissedInfo { get; }

    bool Dismissed { get; }

    void Dismiss();
}
