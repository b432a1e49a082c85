using Engine.Injection;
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

    public required ScrollView ChatMessagesScrollView { get; init; }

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

    /// <param name="realTime">The messages are new; otherwise they replace all earlier ones.</param>
    public void OnMessagesReceived(bool realTime, IReadOnlyList<IGuildChatMessage> messages)
    {
        if (!realTime)
        {
            foreach (var id in rows.Keys.Except(messages.Select(static message => message.MessageID)).ToList())
                Remove(id);
        }

        foreach (var message in messages)
            Show(message);
        ScrollToEnd();
    }

    /// <summary>Rows take names, ranks and avatars from the team's members, which can load after the messages.</summary>
    public void RefreshSenders()
    {
        foreach (var (row, _) in rows.Values)
            row.Initialize(row.Message!);
    }

    public void Clear() => rows.Keys.ToList().ForEach(Remove);

    protected override void OnEnabled() => ScrollToEnd();

    private void Show(IGuildChatMessage message)
    {
        var template = ChooseTemplate(message);
        if (rows.GetValueOrDefault(message.MessageID).Template != template)
        {
            Remove(message.MessageID);
            rows[message.MessageID] = (DI.Instantiate(template, ChatMessagesScrollView.Content!.SceneObject)!, template);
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

        entry.Row.SceneObject.IsActive = false;
        entry.Row.SceneObject.Destroy();
    }

    private void ScrollToEnd()
    {
        ChatMessagesScrollView.Content!.RebuildLayout();
        ChatMessagesScrollView.NormalizedPosition = Vector2.Zero;
    }

    /// <summary>The template for one type of notice.</summary>
    public sealed record ModifyingChatMessagePrefab(string MessageType, ChatMessageRow? Prefab);
}
