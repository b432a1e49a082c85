/*
 * Wraps plain texts in a DialogMessage and hands it to the queue's own QueueMessage or
 * QueueMessageAsync, which append it and deal with calls from other threads. The callback forms
 * return the message, which can later be passed to Remove; the async forms return a task that
 * completes when the message ends. Without a messageID the ID is title plus message, so two alerts
 * "Saved" with the title "Alert" are both "AlertSaved", and Remove ends whichever is first in the
 * queue.
 */
namespace Lattix.MessageQueue;

/// <summary>Shorthands that queue an alert or a question at the end of a queue.</summary>
public static class DialogMessageQueueExtensions
{
    /// <param name="callback">Runs when the player has seen it, however it ended.</param>
    public static IQueueableMessage QueueAlert(
        this MessageQueue queue,
        string message,
        string title = "Alert",
        Action? callback = null,
        string ok = "OK",
        string? messageID = null,
        string style = DialogMessage.DefaultStyle
    ) => queue.QueueMessage(Alert(message, title, ok, messageID, style), callback is null ? null : _ => callback());

    /// <summary>
    /// The task drops the result, so the caller can't tell a pressed button from a destroyed
    /// message.
    /// </summary>
    public static Task QueueAlertAsync(
        this MessageQueue queue,
        string message,
        string title = "Alert",
        string ok = "OK",
        string? messageID = null,
        string style = DialogMessage.DefaultStyle
    ) => queue.QueueMessageAsync(Alert(message, title, ok, messageID, style));

    /// <summary>
    /// Passing null for cancel leaves two buttons, but the result isn't limited to Yes and No: a
    /// cleared queue gives Destroyed. Test for Yes before acting on consent.
    /// </summary>
    public static IQueueableMessage QueueMessage(
        this MessageQueue queue,
        string message,
        string title = "Confirm",
        MessageQueue.MessageCallback? callback = null,
        string? yes = "Yes",
        string? no = "No",
        string? messageID = null,
        string style = DialogMessage.DefaultStyle
    ) => queue.QueueMessage(new DialogMessage(message, title, yes, no, null, messageID, style), callback);

    public static Task<MessageQueue.MessageResult> QueueMessageAsync(
        this MessageQueue queue,
        string message,
        string title = "Confirm",
        string? yes = "Yes",
        string? no = "No",
        string? messageID = null,
        string style = DialogMessage.DefaultStyle
    ) => queue.QueueMessageAsync(new DialogMessage(message, title, yes, no, null, messageID, style));

    /// <summary>
    /// A null text leaves out its button.
    /// </summary>
    public static IQueueableMessage QueueYesNoCancel(
        this MessageQueue queue,
        string message,
        string title = "Continue?",
        MessageQueue.MessageCallback? callback = null,
        string? yes = "Yes",
        string? no = "No",
        string? cancel = "Cancel",
        string? messageID = null,
        string style = DialogMessage.DefaultStyle
    ) => queue.QueueMessage(new DialogMessage(message, title, yes, no, cancel, messageID, style), callback);

    /// <summary>
    /// A cancel doesn't cancel the task; it arrives as DialogResult.Cancel in the MessageResult.
    /// </summary>
    public static Task<MessageQueue.MessageResult> QueueMessageYesNoCancelAsync(
        this MessageQueue queue,
        string message,
        string title = "Confirm",
        string? yes = "Yes",
        string? no = "No",
        string? cancel = "Cancel",
        string? messageID = null,
        string style = DialogMessage.DefaultStyle
    ) => queue.QueueMessageAsync(new DialogMessage(message, title, yes, no, cancel, messageID, style));

    /// <summary>
    /// The only button takes the yes place, so pressing it ends the alert with DialogResult.Yes.
    /// </summary>
    private static DialogMessage Alert(string message, string title, string ok, string? messageID, string style) =>
        new(message, title, ok, null, null, messageID, style);
}
