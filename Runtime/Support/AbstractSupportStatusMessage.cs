namespace Lattix.Support;

/// <summary>Shows how a support request is getting on, with one button.</summary>
public abstract class AbstractSupportStatusMessage : Component
{
    private Action? callback;

    /// <param name="callback">Runs when the player presses the button; null only hides the message.</param>
    /// <param name="useAffirmativeButton">False for a button that stops something.</param>
    public AbstractSupportStatusMessage SetContents(
        string msgTitle,
        string msgBody,
        string confirmButtonText,
        Action? callback,
        bool useAffirmativeButton
    )
    {
        this.callback = callback;
        SetContentsInternal(msgTitle, msgBody, confirmButtonText, useAffirmativeButton);
        return this;
    }

    /// <summary>The player has pressed the button.</summary>
    public void Dismiss()
    {
        var pressed = callback;
        callback = null;
        pressed?.Invoke();
        Hide();
    }

    public abstract void Show();

    public abstract void Hide();

    protected abstract void SetContentsInternal(string msgTitle, string msgBody, string confirmButtonText, bool useAffirmativeButton);
}
