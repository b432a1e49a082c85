/*
 * Keeps the history of the guild's channel and sends the local player's messages and reactions.
 * Incoming lists and reaction updates arrive through the messenger's events, are checked against
 * the channel id that the handler holds, and then change MessageHistory. Outgoing calls check
 * their preconditions, take the channel from the handler and leave the JSON envelope to the
 * messenger. SetChatMessageFactory has to be called before messages arrive or are sent, since the
 * initial factory throws on both.
 */
using System.Runtime.CompilerServices;
using Lattix.Util.Json;
using Lattix.Util.Text;

namespace Lattix.Kelvra.Guilds.Chat;

/// <inheritdoc cref="IGuildChatService"/>
public sealed class VornickChatService : IGuildChatService
{
    private const int LoggedMessageLength = 20;

    private static readonly IssueType Category = new("VornickChatLogs", IssueType.DefaultMaxBytes, logToCrashReport: false);

    private readonly IGuildService guildService;
    private readonly VornickChatHandler handler;
    /// <summary>
    /// Until it is replaced, each received record fails to parse and is left out of its batch, and
    /// sending text fails with NotSupportedException.
    /// </summary>
    private IGuildChatMessageFactory messageFactory = new UnknownGuildChatMessageFactory();

    public VornickChatService(IGuildService guildService, VornickChatHandler handler)
    {
        this.guildService = guildService;
        this.handler = handler;
        IssueManager.Instance.TrackIssue(Category);
        handler.ChatMessenger.ChatMessagesReceived += ReceiveChatMessages;
        handler.ChatMessenger.ChatMessageUpdatesReceived += ReceiveChatMessageReactionUpdates;
    }

    public event Action<bool, IGuildChatMessage[]>? MessagesReceived;

    public bool IsShutDown { get; private set; }

    public List<IGuildChatMessage>? MessageHistory { get; private set; }

    public void Refresh() => IsShutDown = false;

    public void SetChatMessageFactory(IGuildChatMessageFactory chatMessageFactory) => messageFactory = chatMessageFactory;

    public void Shutdown()
    {
        Write("shutting down");
        // Clears the list in place, so code that holds a reference to it sees it emptied too. A
        // history that has never arrived stays null.
        MessageHistory?.Clear();
        IsShutDown = true;
    }

    public async Task SendMessageAsync(string? message)
    {
        if (IsShutDown)
            throw new ChatException("Cannot send a message to chat after it has been shutdown");
        // The limit is inclusive: 200 code units pass and 201 are refused, as are null, empty and
        // blank messages.
        if (string.IsNullOrWhiteSpace(message) || message.Length > IGuildChatService.MaxMessageLength)
            throw new ChatException("Invalid message");

        var channelID = RequireChannel("Cannot send a message to chat before receiving the guild chat channel");
        var sender = guildService.CurrentLoginInfo?.player ?? throw new ChatException("Cannot send a message to chat without a login");
        await handler.ChatMessenger.SendChatMessageAsync(
            messageFactory.PrepareChatMessage(sender.playerName, message),
            channelID,
            sender.authUserID
        );
        // Written only after the send has succeeded, and with just the start of the text, so that
        // the log does not hold whole messages.
        Write($"Sent message: {StringUtil.MaxSubstring(message, LoggedMessageLength)}");
    }

    public async Task SendCustomChatMessageAsync(CustomChatMessage message)
    {
        if (IsShutDown)
            throw new ChatException("Cannot send custom message after chat has been shutdown");

        var channelID = RequireChannel("Cannot send custom message before receiving the guild chat channel");
        await handler.ChatMessenger.SendCustomChatMessageAsync(message, channelID);
    }

    public async Task SendChatReactionUpdateAsync(long messageID, string? reactionID, bool addReaction)
    {
        // The pattern refuses a missing login as well as a null or empty id, and names the id for
        // the send below.
        if (guildService.CurrentLoginInfo?.player.authUserID is not { Length: > 0 } authID)
            throw new ChatException("Cannot send chat reaction update without an auth ID");
        if (string.IsNullOrEmpty(reactionID))
            throw new ChatException("Cannot send chat reaction update with a blank reaction ID");

        var channelID = RequireChannel("Cannot send chat reaction update before receiving the guild chat channel");
        await handler.ChatMessenger.SendChatReactionUpdateAsync(channelID, messageID, authID, reactionID, addReaction);
    }

    public void ReceiveChatMessageReactionUpdates(List<ChatMessageUpdatedInfo> updateInfos)
    {
        if (MessageHistory is null)
        {
            Write("Received chat message reaction updates, but no chat history has been received yet.");
            return;
        }

        foreach (var update in updateInfos)
        {
            // Each update names its own channel, so one that does not fit is logged and skipped
            // while the rest of the list still applies. Listeners learn of a change through the
            // message's ReactionsUpdated, not through MessagesReceived.
            if (update.channelID != handler.GuildChatChannelID)
                Write(
                    $"Received update for a message in a different channel ({update.channelID}) than the guild chat channel ({handler.GuildChatChannelID})."
                );
            else if (MessageHistory.Find(message => message.MessageID == update.messageID) is { } message)
                message.UpdateReactions(update.reactions);
            else
                Write($"Received update for a message (id = {update.messageID}) that was not in the chat history.");
        }
    }

    /// <summary>
    /// The caller parameters are filled in at the call site and passed on, so the log names the
    /// method that wrote the line instead of this wrapper.
    /// </summary>
    private static void Write(
        string line,
        [CallerMemberName] string caller = "",
        [CallerFilePath] string sourceFile = "",
        [CallerLineNumber] int sourceLineNumber = 0
    ) => IssueManager.LogIssue(Category, line, error: false, caller, sourceFile, sourceLineNumber);

    private string RequireChannel(string error) =>
        string.IsNullOrWhiteSpace(handler.GuildChatChannelID) ? throw new ChatException(error) : handler.GuildChatChannelID;

    private void ReceiveChatMessages(ChatMessagesInfo list)
    {
        // Before the handler has learned the guild channel its id is null, so a list that arrives
        // earlier is dropped here.
        if (list.channelID != handler.GuildChatChannelID)
            return;

        var batch = CreateBatch(list.chatMessages);
        if (list.realTime)
        {
            (MessageHistory ??= []).AddRange(batch);
            // Drops the oldest entries from the front: 98 kept plus 5 new gives 103, so 3 go. Max
            // keeps the count from turning negative while the history is still short.
            MessageHistory.RemoveRange(0, Math.Max(0, MessageHistory.Count - IGuildChatService.KeptMessages));
        }
        else if (MessageHistory?.SequenceEqual(batch) == true)
        {
            // Equality ignores the content of messages. Keeping the old objects preserves the
            // ReactionsUpdated subscriptions that listeners have on them.
            Write("Received the same message list as what we have cached. No-op.");
            return;
        }
        else
        {
            // The old list is emptied for those who still hold it, and a separate list takes its
            // place. A null history also comes here, so even an empty first list is stored and
            // announced.
            MessageHistory?.Clear();
            MessageHistory = batch;
        }

        Write($"Posting chat messages. Real time: {list.realTime}");
        // The history is already updated when listeners run. They get an array copy, because after
        // a full list the batch is the history itself and will change later.
        if (!IsShutDown)
            MessagesReceived?.Invoke(list.realTime, [.. batch]);
    }

    /// <summary>Leaves out records that repeat an id or cannot be read.</summary>
    private List<IGuildChatMessage> CreateBatch(List<ChatMessageInfo> records)
    {
        var batch = new List<IGuildChatMessage>();
        var seen = new HashSet<long>();
        // Where is evaluated lazily, one record at a time, so it sees the ids that earlier turns
        // of the loop added; filtering up front would let repeats through. Ids 7, 7, -1, -1 give
        // three messages, since unnumbered records never count as repeats.
        foreach (var record in records.Where(record => record.messageID == ChatMessageInfo.NoID || !seen.Contains(record.messageID)))
        {
            try
            {
                batch.Add(messageFactory.CreateReceivedGuildChatMessage(record));
                // Added only after parsing succeeds, so a broken record does not block a later
                // readable one with the same id.
                seen.Add(record.messageID);
            }
            catch (Exception failure)
            {
                Write($"Could not parse the chat message: {record.content?.ToJson(prettyPrint: true)}");
                Log.Ex(failure);
            }
        }

        return batch;
    }
}
