/*
 * Connects the chat panel to the chat service of one team. Initialize subscribes to the guild
 * service and calls Follow, which also runs whenever a new chat service is created; Clear undoes
 * both. SendChatMessage shows the pending row, starts WaitForEcho and sends in the background, and
 * the wait ends with a received batch, a failure or a timeout, each through EndSending. Whether
 * the pending row is active is the only record that a message is under way.
 * OnMaintenanceStateChanged derives the indicators and the input lock from that, the service's
 * state and the loaded history.
 */
using System.Collections;
using Engine.Injection;
using Engine.UI.Controls;
using Engine.UI.Layout;
using Lattix.DependencyInjection;
using Lattix.Kelvra.Guilds;
using Lattix.Kelvra.Guilds.Chat;
using Lattix.Util.Text;
using PDLX.Services;

namespace PDLX.Menu.Teams.Chat;

/// <summary>The chat panel: sends what the player types, and says when the chat is not available.</summary>
public sealed class ChatView : Component, IInjectOnLoad
{
    private const float EchoTimeoutSeconds = 15f;
    private const float ToastSeconds = 4f;

    private Guild? team;
    private IGuildChatService? chat;
    private Routine? sending;

    /// <summary>What had the keyboard when the message was sent.</summary>
    private SceneObject? selectedAtSending;

    public event Action<Exception>? SendChatMessageFailed;

    public required ChatMessageList ChatLog { get; init; }

    public required TextInput ChatMessageInput { get; init; }

    /// <summary>Shows a message until the service has echoed it.</summary>
    public required ChatMessageRow ChatMessageSendingIndicator { get; init; }

    public required SceneObject ChatLoadingIndicator { get; init; }

    public required SceneObject InMaintenanceIndicator { get; init; }

    public required SceneObject RestartRequiredIndicator { get; init; }

    public float ScrollPendingMessageIntoViewTime { get; init; } = 0.25f;

    private bool IsSending => ChatMessageSendingIndicator.SceneObject.IsActive;

    [InjectedProperty]
    private IGuildService GuildService { get; set; } = null!;

    [InjectedProperty]
    private ToastService Toasts { get; set; } = null!;

    public void Initialize(Guild shown)
    {
        // Showing the same team again changes nothing, so the list and a pending message survive.
        // For another team, Clear must run first, or the handlers would be subscribed twice.
        if (team?.Data.guildID == shown.Data.guildID)
            return;

        Clear();
        team = shown;
        GuildService.ChatServiceCreated += Follow;
        GuildService.SessionMaintenanceStateChanged += OnMaintenanceStateChanged;
        // ChatServiceCreated reports services created from now on, so the present one has to be
        // followed by hand.
        Follow(GuildService.GuildChatService);
        ChatLog.Initialize();
    }

    public void Clear()
    {
        Unsubscribe();
        // Without this, Initialize would take the same team as already shown and return early
        // after a Clear.
        team = null;
        EndSending();
        ChatLog.Clear();
    }

    public void SendTypedMessage() => SendChatMessage(ChatMessageInput.Text);

    public void SendChatMessage(string text)
    {
        // A locked input also means that a message is still pending, so this check keeps a second
        // one from being sent before the first is settled.
        if (string.IsNullOrWhiteSpace(text) || chat is null || !ChatMessageInput.IsInteractable)
            return;

        text = text.Trim();
        var pending = ChatMessageSendingIndicator;
        // Makes IsSending true. It must come before OnMaintenanceStateChanged below, which locks
        // the input because of it.
        pending.SceneObject.IsActive = true;
        pending.SceneObject.MoveToFront();
        pending.Initialize(new DefaultGuildChatMessage(new ChatMessageInfo(), new GuildChatMessageContent(text), ""));
        ChatMessageInput.Text = "";
        OnMaintenanceStateChanged();
        // Read after the input is locked, so that a selection changed by the lock itself does not
        // look like a choice of the player later.
        selectedAtSending = World.Ui.Events.Selected;
        // Started before the request, so that a send that fails at once finds a routine to stop.
        sending = StartRoutine(WaitForEcho());
        AsyncUtil.FireAndForget(SendChatMessageAsync(chat, text));
    }

    public void Copy()
    {
        var (start, length) = FindSelection();
        if (length > 0)
            ChatMessageInput.Text.Substring(start, length).CopyToClipboard();
    }

    public void Paste()
    {
        var pasted = StringUtil.RemoveInvalidCharacters(World.Platform.Clipboard.ReplaceLineEndings(" "), World.Text);
        if (pasted.Length == 0 || !ChatMessageInput.IsInteractable)
            return;

        var (start, length) = FindSelection();
        // Replaces the selection. With "ell" selected in "hello", start is 1 and length 3, so
        // pasting "i" gives "hio" with the caret at 2. Without a selection the length is 0 and
        // nothing is removed.
        ChatMessageInput.Text = ChatMessageInput.Text.Remove(start, length).Insert(start, pasted);
        ChatMessageInput.CaretPosition = start + pasted.Length;
        ChatMessageInput.SelectionAnchor = ChatMessageInput.CaretPosition;
    }

    /// <summary>Any batch ends the wait for an echo. The input gets the keyboard back, unless the player uses something else by now.</summary>
    public void OnMessagesReceived(bool realTime, IGuildChatMessage[] messages)
    {
        // Must be read first, because EndSending hides the row that IsSending looks at.
        var wasSending = IsSending;
        EndSending();
        if (wasSending && World.Ui.Events.Selected == selectedAtSending)
            ChatMessageInput.Activate();
    }

    /// <summary>Shows the indicator of the service's state, and unlocks the input if a message can be sent.</summary>
    public void OnMaintenanceStateChanged()
    {
        var state = GuildService.SessionMaintenanceState;
        var isWorking = state == SessionMaintenanceState.NotInMaintenance;
        // No service and a service without a history yet both count as still loading.
        var isLoaded = chat?.MessageHistory is not null;
        InMaintenanceIndicator.IsActive = state == SessionMaintenanceState.InMaintenance;
        RestartRequiredIndicator.IsActive = state == SessionMaintenanceState.ReadyForRestart;
        ChatLoadingIndicator.IsActive = isWorking && !isLoaded;
        ChatMessageInput.IsInteractable = isWorking && isLoaded && !IsSending;
    }

    /// <summary>The wait for an echo ends with the page, so the input must not depend on it.</summary>
    protected override void OnDisabled() => EndSending();

    /// <summary>
    /// The guild service would otherwise go on calling a destroyed view.
    /// </summary>
    protected override void OnDestroyed() => Unsubscribe();

    private (int Start, int Length) FindSelection()
    {
        // The caret can stand before the anchor when text is selected backwards: anchor 7 and
        // caret 3 give start 3 and length 4.
        var (anchor, caret) = (ChatMessageInput.SelectionAnchor, ChatMessageInput.CaretPosition);
        return (Math.Min(anchor, caret), Math.Abs(anchor - caret));
    }

    private void Follow(IGuildChatService service)
    {
        // Leaves the old service first, or its batches would still end the wait for a message sent
        // through the new one. EndSending below then updates the indicators for the new service.
        chat?.MessagesReceived -= OnMessagesReceived;
        chat = service;
        chat.Refresh();
        chat.MessagesReceived += OnMessagesReceived;
        EndSending();
    }

    private void Unsubscribe()
    {
        // A chat that is set stands for all three subscriptions, so a second call, such as
        // OnDestroyed after Clear, does nothing.
        if (chat is null)
            return;

        GuildService.ChatServiceCreated -= Follow;
        GuildService.SessionMaintenanceStateChanged -= OnMaintenanceStateChanged;
        chat.MessagesReceived -= OnMessagesReceived;
        chat = null;
    }

    private async Task SendChatMessageAsync(IGuildChatService service, string text)
    {
        try
        {
            await service.SendMessageAsync(text);
        }
        catch (Exception failure)
        {
            // The view can be destroyed during the await. On success nothing is done here, because
            // the echo ends the wait.
            if (!this.IsAlive())
                return;

            EndSending();
            ChatMessageInput.Text = text;
            SendChatMessageFailed?.Invoke(failure);
        }
    }

    /// <summary>Gives the input back if no echo comes. The message then waits in the socket's queue, and must not be typed again.</summary>
    private IEnumerator WaitForEcho()
    {
        // The timeout starts after the scrolling, so with the default values the player waits
        // about 15.25 seconds.
        yield return ScrollPendingMessageIntoView();
        for (var seconds = 0f; seconds < EchoTimeoutSeconds; seconds += Clock.DeltaTime)
            yield return null;

        // Cleared first, so that EndSending does not stop the very routine that is calling it.
        sending = null;
        EndSending();
        Toasts.ShowToast("No connection. Your message is sent when it is back.", ToastSeconds);
    }

    /// <summary>Grows the pending row from nothing to its height, with the list at its end.</summary>
    private IEnumerator ScrollPendingMessageIntoView()
    {
        const float FromContent = -1f;
        var row = ChatMessageSendingIndicator.SceneObject;
        var size = row.GetOrAddComponent<LayoutElement>();
        // A run that was stopped halfway leaves a partial height behind. It is reset here so that
        // the full height is measured below.
        size.PreferredHeight = FromContent;
        ChatLog.ScrollToEnd();
        var height = row.Rect.Rect.Height;
        for (var seconds = 0f; seconds < ScrollPendingMessageIntoViewTime; seconds += Clock.DeltaTime)
        {
            // Grows linearly: for a height of 60 and a time of 0.25 seconds, the row is 24 high
            // after 0.1 seconds. The loop ends before the full height, so the content takes over
            // again afterwards.
            size.PreferredHeight = height * seconds / ScrollPendingMessageIntoViewTime;
            ChatLog.ScrollToEnd();
            yield return null;
        }

        size.PreferredHeight = FromContent;
        ChatLog.ScrollToEnd();
    }

    private void EndSending()
    {
        sending?.Stop();
        sending = null;
        ChatMessageSendingIndicator.SceneObject.IsActive = false;
        OnMaintenanceStateChanged();
    }
}
