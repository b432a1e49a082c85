using Engine.Injection;
using Engine.UI;
using Engine.UI.Controls;
using Engine.UI.Layout;
using Lattix.DependencyInjection;
using Lattix.Kelvra.Guilds;
using Lattix.Kelvra.Guilds.Chat;

namespace PDLX.Menu.Teams.Chat;

/// <summary>The rows of the chat. A complete list reuses the rows of the messages that it still holds.</summary>
public sealed class ChatMessageList : Component, IInjectOnLoad
{
    private readonly Dictionary<long, (ChatMessageRow Row, ChatMessageRow Template)> rows = [];

    private IGuildChatService? chat;
    private bool hasNewMessages;

    public required ScrollView ChatMessagesScrollView { get; init; }

    public RectTransform ChatMessagesParent => ChatMessagesScrollView.Content!;

    /// <summary>For the messages of other players.</summary>
    public required ChatMessageRow ChatMessageRowPrefab { get; init; }

    public required ChatMessageRow LocalChatMessageRowPrefab { get; init; }

    /// <summary>For messages without a sender, and notices without a template of their own.</summary>
    public required ChatMessageRow SystemMessageRowPrefab { get; init; }

    public ModifyingChatMessagePrefab[] ChatMessagePrefabs { get; init; } = [];

    [InjectedProperty]
    private IInstantiator DI { get; set; } = null!;

    [InjectedProperty]
    private IGuildService GuildService { get; set; } = null!;

    /// <summary>Shows the current chat service, and whichever replaces it, until <see cref="Clear"/>.</summary>
    public void Initialize()
    {
        Unsubscribe();
        GuildService.ChatServiceCreated += ResetChat;
        ResetChat(GuildService.GuildChatService);
    }

    public void ResetChat(IGuildChatService service)
    {
        chat?.MessagesReceived -= OnMessagesReceived;
        chat = service;
        chat.MessagesReceived += OnMessagesReceived;
        OnMessagesReceived(realTime: false, [.. service.MessageHistory ?? []]);
    }

    /// <param name="realTime">The messages are new; otherwise they replace all earlier ones.</param>
    public void OnMessagesReceived(bool realTime, IGuildChatMessage[] messages)
    {
        if (!realTime)
        {
            foreach (var id in rows.Keys.Except(messages.Select(static message => message.MessageID)).ToList())
                Remove(id);
        }

        foreach (var message in messages)
            Show(message);
        foreach (var id in rows.Keys.Order().SkipLast(IGuildChatService.KeptMessages).ToList())
            Remove(id);
        hasNewMessages = true;
    }

    /// <summary>Rows take names, ranks and avatars from the team's members, which can load after the messages.</summary>
    public void RefreshSenders()
    {
        foreach (var (row, _) in rows.Values)
            row.Initialize(row.Message!);
    }

    public void Clear()
    {
        Unsubscribe();
        rows.Keys.ToList().ForEach(Remove);
    }

    public void ScrollToEnd()
    {
        ChatMessagesParent.RebuildLayout();
        ChatMessagesScrollView.NormalizedPosition = Vector2.Zero;
    }

    protected override void OnEnabled() => ScrollToEnd();

    /// <summary>Each of many messages at once would otherwise lay out the whole list.</summary>
    protected override void LateUpdate()
    {
        if (hasNewMessages)
            ScrollToEnd();
        hasNewMessages = false;
    }

    protected override void OnDestroyed() => Unsubscribe();

    private void Unsubscribe()
    {
        if (chat is null)
            return;

        GuildService.ChatServiceCreated -= ResetChat;
        chat.MessagesReceived -= OnMessagesReceived;
        chat = null;
    }

    private void Show(IGuildChatMessage message)
    {
        var template = ChooseTemplate(message);
        if (rows.GetValueOrDefault(message.MessageID).Template != template)
        {
            Remove(message.MessageID);
            rows[message.MessageID] = (DI.Instantiate(template, ChatMessagesParent.SceneObject)!, template);
        }

        var row = rows[message.MessageID].Row;
        row.Initialize(message);
        row.SceneObject.IsActive = true;
    }

    private ChatMessageRow ChooseTemplate(IGuildChatMessage message) =>
        message switch
        {
            { SenderID: { } sender } when sender == GuildService.LoggedInUser?.AuthUserId => LocalChatMessageRowPrefab,
            { LoadedContent: GuildModifyingChatMessageContent notice } => Array
                .Find(ChatMessagePrefabs, entry => entry.MessageType == notice.MessageType)
                ?.Prefab
                ?? SystemMessageRowPrefab,
            { SenderID: null or "" } => SystemMessageRowPrefab,
            _ => ChatMessageRowPrefab,
        };

    private void Remove(long id)
    {
        if (!rows.Remove(id, out var entry))
            return;

        entry.Row.SceneObject.Discard();
    }

    /// <summary>The template for one type of notice.</summary>
    public sealed record ModifyingChatMessagePrefab(string MessageType, ChatMessageRow? Prefab) : ICopiedWithObject
    {
        public object CopyFor(Func<object?, object?> translate) => this with { Prefab = (ChatMessageRow?)translate(Prefab) };
    }
}
