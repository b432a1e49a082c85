/*
 * Carries one e-mail sign-in across several calls, with the panel, the wait dialog and the last
 * error kept in fields between them. GetSignInInfoAsync awaits the player's entry and puts up the
 * wait dialog. HandleComplete then ends the round and closes the panel, while a failure goes
 * through ReportError, CanHandleError and HandleError, which leave the panel open.
 */
using Engine.Text;
using Lattix.MessageQueue;
using Lattix.Saving.Identities;
using static Lattix.Saving.Identities.IdentityProviderEmailPassword;
using static Lattix.Util.Net.Services.Authentication.AuthErrorCodes;

namespace PDLX.Menu.SignIn.Email;

/// <summary>Gets the e-mail provider its credentials from the panel, and shows the wait and the errors of the sign-in.</summary>
public sealed class EmailSignInFlow(MessageQueueManager messages, IWaitMessageHandler waitHandler) : IEmailSignInFlow
{
    private IQueueableMessage? waitDialog;
    private EmailSignInPanel? panel;
    private (string Message, int Code) lastError;

    /// <summary>A screen has installed its <see cref="PanelFactory"/>.</summary>
    public event Action? PanelOffered;

    /// <summary>Gives a panel with the address and the password filled in. Null outside the main menu.</summary>
    public Func<string?, string?, AccessAccountMethod, EmailSignInPanel>? PanelFactory
    {
        get;
        set
        {
            // Stored before the event is raised, so that a handler can already use the factory.
            // Setting null raises nothing.
            field = value;
            if (value is not null)
                PanelOffered?.Invoke();
        }
    }

    public async Task<(string? Email, string? Password, AccessAccountMethod Method)> GetSignInInfoAsync(
        IdentityProviderEmailPassword provider,
        AccessAccountMethod defaultMethod,
        string? defaultEmailAddress
    )
    {
        var createPanel = PanelFactory ?? throw new InvalidOperationException("No screen that could ask for an e-mail address is open.");
        // Reauthentication fills in the known address and leaves the password to the player; the
        // other methods pass the provider's token as the password and no address.
        panel =
            defaultMethod == AccessAccountMethod.Reauthenticate
                ? createPanel(defaultEmailAddress, null, defaultMethod)
                : createPanel(null, provider.Token, defaultMethod);

        var entered = await panel.ShowAsync();
        // The dialog of an earlier round must go before the field is overwritten, or nothing could
        // remove it any more.
        RemoveWaitDialog();
        lastError = default;
        // After a cancel the address and the password are null, and the method is merely the
        // enum's zero value.
        if (entered is null)
            return default;

        var title = entered.AccessAccountMethod == AccessAccountMethod.AddToCurrentUser ? "Signing Up" : "Signing In";
        waitDialog = messages.SystemMessages.QueueMessage(waitHandler.CreateWaitMessage("Please wait...", title, cancelable: false));
        return (entered.EmailAddress, entered.Password, entered.AccessAccountMethod);
    }

    public void ReportError(Exception exception, int code) => lastError = (exception.Message, code);

    public bool CanHandleError() =>
        lastError.Code
            is Failure
                or InvalidCredential
                or UserDisabled
                or EmailAlreadyInUse
                or WrongPassword
                or TooManyRequests
                or UserNotFound
                or WeakPassword
                or MissingEmail
                or MissingPassword;

    public void HandleError()
    {
        // Copied first, because the field is cleared before the alert's callback runs and the
        // callback still needs the code.
        var (message, code) = lastError;
        lastError = default;
        RemoveWaitDialog();
        messages
            .CreateMessageQueue(EmailSignInPanel.MessagePriority)
            .QueueAlert(
                code is Failure or InvalidCredential
                    ? "Could not sign in. Please check your email and password and try again."
                    : Markup.Escape(message),
                callback: () => SelectField(code)
            );
    }

    public void HandleComplete()
    {
        RemoveWaitDialog();
        // The panel may have been destroyed together with its scene while the sign-in was running.
        if (panel.IsAlive())
            panel.HandleComplete();
        panel = null;
    }

    /// <summary>
    /// Selects the field that the code blames. For a code that concerns neither field, such as
    /// TooManyRequests, the selection stays as it is.
    /// </summary>
    private void SelectField(int code)
    {
        if (!panel.IsAlive())
            return;

        if (code is EmailAlreadyInUse or InvalidEmail or MissingEmail)
            panel.EmailAddress.Input.Select();
        else if (code is WrongPassword or WeakPassword)
            panel.Password.Field.Input.Select();
    }

    private void RemoveWaitDialog()
    {
        if (waitDialog is not null)
            messages.SystemMessages.Remove(waitDialog);
        waitDialog = null;
    }
}
