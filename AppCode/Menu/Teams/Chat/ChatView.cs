using System.Collections;
using Engine.Injection;
using Engine.UI.Controls;
using Engine.UI.Layout;
using Lattix.DependencyInjection;
using Lattix.Kelvra.Guilds;
using Lattix.Kelvra.Guilds.Chat;
using Lattix.Util.Text;

namespace PDLX.Menu.Teams.Chat;

/// <summary>The chat panel: sends what the player types, and says when the chat is not available.</summary>
public sealed class ChatView : Component, IInjectOnLoad
{
    private const float EchoTimeoutSeconds = 15f;

    private Guild? team;
    private IGuildChatService? chat;
    private Routine? sending;

    public event Action<Exception>? SendChatMessageFailed;

    public required ChatMessageList ChatLog { get; init; }

    public required TextInput ChatMessageInput { get; init; }

    /// <summary>Shows a message until the service has echoed it.</summary>
    public required ChatMessageRow ChatMessageSendingIndicator { get; init; }

    public required SceneObject ChatLoadingIndicator { get; init; }

    public required SceneObject InMaintenanceIndicator { get; init; }

    public required SceneObject RestartRequiredIndicator { get; init; }

    public float ScrollPendingMessageIntoViewTime { get; init; } = 0.25f;

    [InjectedProperty]
    private IGuildService GuildService { get; set; } = null!;

    public void Initialize(Guild shown)
    {
        if (team?.Data.guildID == shown.Data.guildID)
            return;

        Clear();
        team = shown;
        GuildService.ChatServiceCreated += ResetChat;
        GuildService.SessionMaintenanceStateChanged += ShowAvailability;
        ResetChat(GuildService.GuildChatService);
    }

    public void Clear()
    {
        Unsubscribe();
        team = null;
        EndSending();
        ChatLog.Clear();
    }

    public void SendTypedMessage() => SendChatMessage(ChatMessageInput.Text);

    public void SendChatMessage(string text)
    {
        if (string.IsNullOrWhiteSpace(text) || chat is null || !ChatMessageInput.IsInteractable)
            return;

        text = text.Trim();
        var pending = ChatMessageSendingIndicator;
        pending.SceneObject.IsActive = true;
        pending.SceneObject.MoveToFront();
        pending.Initialize(new DefaultGuildChatMessage(new ChatMessageInfo(), new GuildChatMessageContent(text), ""));
        ChatMessageInput.Text = "";
        ShowAvailability();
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
        ChatMessageInput.Text = ChatMessageInput.Text.Remove(start, length).Insert(start, pasted);
        ChatMessageInput.CaretPosition = start + pasted.Length;
        ChatMessageInput.SelectionAnchor = ChatMessageInput.CaretPosition;
    }

    /// <summary>The wait for an echo ends with the page, so the input must not depend on it.</summary>
    protected override void OnDisabled() => EndSending();

    protected override void OnDestroyed() => Unsubscribe();

    private (int Start, int Length) FindSelection()
    {
        var (anchor, caret) = (ChatMessageInput.SelectionAnchor, ChatMessageInput.CaretPosition);
        return (Math.Min(anchor, caret), Math.Abs(anchor - caret));
    }

    private void ResetChat(IGuildChatService service)
    {
        chat?.MessagesReceived -= OnMessagesReceived;
        chat = service;
        chat.Refresh();
        chat.MessagesReceived += OnMessagesReceived;
        OnMessagesReceived(realTime: false, [.. chat.MessageHistory ?? []]);
    }

    private void Unsubscribe()
    {
        if (chat is null)
            return;

        GuildService.ChatServiceCreated -= ResetChat;
        GuildService.SessionMaintenanceStateChanged -= ShowAvailability;
        chat.MessagesReceived -= OnMessagesReceived;
        chat = null;
    }

    private void OnMessagesReceived(bool realTime, IGuildChatMessage[] messages)
    {
        var wasSending = ChatMessageSendingIndicator.SceneObject.IsActive;
        EndSending();
        ChatLog.OnMessagesReceived(realTime, messages);
        if (wasSending)
            ChatMessageInput.Activate();
    }

    private void ShowAvailability()
    {
        var state = GuildService.SessionMaintenanceState;
        var isWorking = state == SessionMaintenanceState.NotInMaintenance;
        var isLoaded = chat?.MessageHistory is not null;
        InMaintenanceIndicator.IsActive = state == SessionMaintenanceState.InMaintenance;
        RestartRequiredIndicator.IsActive = state == SessionMaintenanceState.ReadyForRestart;
        ChatLoadingIndicator.IsActive = isWorking && !isLoaded;
        ChatMessageInput.IsInteractable = isWorking && isLoaded && !ChatMessageSendingIndicator.SceneObject.IsActive;
    }

    private async Task SendChatMessageAsync(IGuildChatService service, string text)
    {
        try
        {
            await service.SendMessageAsync(text);
        }
        catch (Exception failure)
        {
            if (!this.IsAlive())
                return;

            EndSending();
            ChatMessageInput.Text = text;
            SendChatMessageFailed?.Invoke(failure);
        }
    }

    /// <summary>Scrolls the pending row into view, and gives the input back if the service never echoes the message.</summary>
    private IEnumerator WaitForEcho()
    {
        var scroll = ChatLog.ChatMessagesScrollView;
        scroll.Content!.RebuildLayout();
        var start = scroll.NormalizedPosition;
        for (var seconds = 0f; seconds < EchoTimeoutSeconds; seconds += Clock.DeltaTime)
        {
            if (seconds < 2f * ScrollPendingMessageIntoViewTime)
                scroll.NormalizedPosition = Vector2.Lerp(start, Vector2.Zero, Math.Min(seconds / ScrollPendingMessageIntoViewTime, 1f));
            yield return null;
        }

        sending = null;
        EndSending();
    }

    private void EndSending()
    {
        sending?.Stop();
        sending = null;
        ChatMessageSendingIndicator.SceneObject.IsActive = false;
        ShowAvailability();
    }
}
