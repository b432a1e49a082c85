/*
 * Keeps messages and reactions in two tables and pushes each change to the guild's connected
 * members. Lines and notices both go through Post, which stores the message, trims the history and
 * broadcasts the new entry. React changes one row and broadcasts all reactions to that message.
 * DescribeMessages builds both the full history and a single new message, so the two have the same
 * shape. Membership is not checked in React; its caller has to do that first.
 */
using Lattix.Kelvra.Guilds.Chat;

namespace PDLX.Server.Guilds;

/// <summary>Stores the guilds' chats and delivers them. A channel has its guild's id, and message ids give one order for all members.</summary>
public static class ChatChannels
{
    /// <summary>
    /// The trigger removes a message's reactions however the message goes: by trimming, with its
    /// guild or with its author. AUTOINCREMENT never hands out an id twice, so a late reaction
    /// cannot land on a newer message. The primary key of the reactions lets a player give each
    /// reaction once per message.
    /// </summary>
    internal const string Schema = """
        CREATE TABLE chat_messages (
            id INTEGER PRIMARY KEY AUTOINCREMENT, guild TEXT NOT NULL, sent INTEGER NOT NULL, player TEXT NOT NULL,
            type TEXT NOT NULL, name TEXT NOT NULL, text TEXT NOT NULL);
        CREATE INDEX chat_messages_by_guild ON chat_messages (guild, id);
        CREATE TABLE chat_reactions (message INTEGER NOT NULL, reaction TEXT NOT NULL, player TEXT NOT NULL, PRIMARY KEY (message, reaction, player));
        CREATE TRIGGER chat_message_deleted AFTER DELETE ON chat_messages BEGIN DELETE FROM chat_reactions WHERE message = old.id; END;
        """;

    private const string ModuleID = VornickChatWebSocketMessenger.ModuleID;

    /// <summary>Earlier versions took any text as a reaction, and kept those of members who had left, until a history was too long to send.</summary>
    internal static void DropForeignReactions(ServiceContext context) =>
        context.Db.Execute(
            $"""
            DELETE FROM chat_reactions WHERE reaction NOT IN (SELECT value FROM json_each({DefaultChatReactions.IDs}))
                OR player NOT IN (SELECT id FROM guild_players WHERE guild IS NOT NULL)
            """
        );

    /// <summary>Posts a line in the chat of the player's guild, under the name of their profile.</summary>
    /// <returns>The id of the message.</returns>
    public static long Say(this ServiceContext context, string player, string text)
    {
        // The profile supplies both the guild and the name, so the caller cannot choose where the
        // line appears or who seems to have written it.
        var sender = context.GetProfile(player);
        var guild = sender.Guild ?? throw RefusalException.Forbidden("Only members of a team can chat.");
        context.MarkSeen(player);
        return Post(context, guild, DefaultGuildChatMessageFactory.MessageTypeText, sender, text);
    }

    /// <param name="predicate">Follows the member's name.</param>
    internal static void PostNotice(this ServiceContext context, string guild, string type, Profile member, string predicate) =>
        Post(context, guild, type, member, $"{member.Name} {predicate}");

    /// <summary>Tells a player's games of their new channel, or that they have none.</summary>
    internal static void OpenChannel(this ServiceContext context, string? guild, string player)
    {
        // A player who is offline needs nothing now, since the next connection is greeted with the
        // config and the history.
        if (!context.IsConnected(player))
            return;

        context.PushConfig(player, ModuleID, DescribeConfig(guild));
        if (guild is not null)
            context.Push(player, ModuleID, context.DescribeHistory(guild));
    }

    /// <summary>
    /// A null guild gives null channels, which tells the game that it has no chat. Otherwise there
    /// is one entry, under the guild's id.
    /// </summary>
    internal static object DescribeConfig(string? guild) =>
        new { status = "vornick", channels = guild is null ? null : new Dictionary<string, ChatChannelInfo> { [guild] = new() } };

    internal static object DescribeHistory(this ServiceContext context, string guild) => DescribeMessages(context, guild, onlyID: null);

    internal static void React(this ServiceContext context, string guild, long message, string player, string reaction, bool add)
    {
        // Message ids count across all guilds, so the id alone does not show that the message
        // belongs to this channel.
        if (!context.Db.Exists($"SELECT 1 FROM chat_messages WHERE id = {message} AND guild = {guild}"))
            throw RefusalException.Invalid($"The channel has no message {message}.");

        // Adding a reaction twice or removing one that is not there changes no row and raises no
        // error. The broadcast below follows in either case.
        if (add)
            context.Db.Execute($"INSERT OR IGNORE INTO chat_reactions VALUES ({message}, {reaction}, {player})");
        else
            context.Db.Execute($"DELETE FROM chat_reactions WHERE message = {message} AND reaction = {reaction} AND player = {player}");

        // The update carries the complete reactions and not the difference, so it is right
        // whatever the game showed before. The list is empty once the last reaction is gone.
        var update = new ChatMessageUpdatedInfo
        {
            channelID = guild,
            messageID = message,
            reactions = ReactionsTo(context, message),
        };
        Broadcast(context, guild, () => new { chatMessagesUpdated = new[] { update } });
    }

    private static long Post(ServiceContext context, string guild, string type, Profile player, string text)
    {
        // The NULL lets SQLite assign the next id, which RETURNING hands back. The name is copied
        // into the row, so older lines keep the name their author had when writing.
        var id = context.Db.Find<long>(
            $"INSERT INTO chat_messages VALUES (NULL, {guild}, {context.Now}, {player.ID}, {type}, {player.Name}, {text}) RETURNING id"
        );
        // Skips the newest messages that are to be kept and deletes the rest of this guild's.
        // SQLite accepts OFFSET only after a LIMIT, and -1 means no limit. If 3 were kept and the
        // guild had the ids 1 to 5, then 1 and 2 would go.
        context.Db.Execute(
            $"DELETE FROM chat_messages WHERE id IN (SELECT id FROM chat_messages WHERE guild = {guild} ORDER BY id DESC LIMIT -1 OFFSET {IGuildChatService.KeptMessages})"
        );
        Broadcast(context, guild, () => DescribeMessages(context, guild, id));
        return id;
    }

    private static void Broadcast(ServiceContext context, string guild, Func<object> describe)
    {
        // The description is built for the first connected member and reused for the others. With
        // nobody connected, its queries do not run at all.
        object? message = null;
        foreach (var member in context.MemberIDsOf(guild).Where(context.IsConnected))
            context.Push(member, ModuleID, message ??= describe());
    }

    /// <param name="onlyID">A new message to append; null for the complete list.</param>
    private static object DescribeMessages(ServiceContext context, string guild, long? onlyID)
    {
        // With a null onlyID, coalesce yields the row's own id, so every message of the guild
        // matches; with 7, only message 7 does. A notice has no sender for the game, although its
        // row stores the member it is about.
        var chatMessages = context
            .Db.Query<(long ID, long Sent, string Player, string Type, string Name, string Text)>(
                $"SELECT id, sent, player, type, name, text FROM chat_messages WHERE guild = {guild} AND id = coalesce({onlyID}, id) ORDER BY id"
            )
            .ConvertAll(row => new
            {
                messageID = row.ID,
                timestamp = row.Sent,
                fromUser = GuildModifyingChatMessageContent.IsNoticeType(row.Type) ? null : row.Player,
                content = new
                {
                    messageType = row.Type,
                    userName = row.Name,
                    row.Text,
                },
                reactions = ReactionsTo(context, row.ID),
            });
        return new
        {
            chatMessages = new
            {
                channelID = guild,
                realTime = onlyID is not null,
                chatMessages,
            },
        };
    }

    /// <summary>
    /// Rows come in the order they were added, and GroupBy keeps the order in which keys first
    /// appear. The rows (a, p1), (b, p2), (a, p3) give a with p1 and p3, then b with p2.
    /// </summary>
    private static List<ChatMessageReactionInfo> ReactionsTo(ServiceContext context, long message) =>
        [
            .. context
                .Db.Query<(string Reaction, string Player)>(
                    $"SELECT reaction, player FROM chat_reactions WHERE message = {message} ORDER BY rowid"
                )
                .GroupBy(static row => row.Reaction, static row => row.Player)
                .Select(static group => new ChatMessageReactionInfo { reactionID = group.Key, reactors = [.. group] }),
        ];
}
