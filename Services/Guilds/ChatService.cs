/*
 * Connects the chat's socket module to ChatChannels, which does the storing and sending.
 * Authentication is answered with the channel config and, for a member, the history. Each later
 * message is counted against a limit, matched as a line or a reaction, checked for membership and
 * then passed to Say or React. Senders see their own line through the broadcast to all members,
 * not through a reply.
 */
using System.Threading.RateLimiting;
using Lattix.Kelvra.Guilds.Chat;

namespace PDLX.Server.Guilds;

/// <summary>Takes the members' lines and reactions. Every new connection gets the complete list, so a dropped one loses nothing.</summary>
public sealed class ChatService : ILocalService
{
    /// <summary>The game waits for each line to come back before it sends the next.</summary>
    private static readonly FixedWindowRateLimiterOptions Messages = new() { PermitLimit = 200, Window = TimeSpan.FromSeconds(10) };

    public string ID => VornickChatWebSocketMessenger.ModuleID;

    public void Configure(ServiceBuilder service)
    {
        service.Module(ID).OnAuthenticate(Greet).OnMessage(Receive);
        service.OnPlayerDeleted(
            static (context, player) =>
            {
                // The trigger on this table also removes what others reacted to these messages.
                // The second statement covers the player's reactions to messages that stay.
                context.Db.Execute($"DELETE FROM chat_messages WHERE player = {player}");
                context.Db.Execute($"DELETE FROM chat_reactions WHERE player = {player}");
            }
        );
    }

    private static object Greet(SocketRequest request)
    {
        // A player without a guild gets no history, only a config whose channels are null.
        var guild = request.FindProfile(request.Player)?.Guild;
        if (guild is not null)
            request.Reply(request.DescribeHistory(guild));
        return ChatChannels.DescribeConfig(guild);
    }

    private static void Receive(SocketRequest request)
    {
        // Counts before the body is read, so malformed messages use up the limit as well.
        request.Limit(Messages, request.Player);
        // The first case that fits wins: a message with both a valid line and a valid reaction
        // posts only the line. A line that is too long or of another type fails its guard and,
        // without a valid reaction beside it, ends in the refusal.
        switch (request.Body<Incoming>())
        {
            case { NewChatMessage: { ChatMessage: { MessageType: DefaultGuildChatMessageFactory.MessageTypeText, Text: var text } } line }
                when ShownText.IsFit(text, IGuildChatService.MaxMessageLength):
                RequireMember(request, line.ChannelID, line.AuthUserID);
                request.Say(request.Player, text);
                break;
            case { ChatMessageReaction: { } reaction } when DefaultChatReactions.IDs.Contains(reaction.ReactionID):
                RequireMember(request, reaction.ChannelID, reaction.AuthUserID);
                request.React(reaction.ChannelID, reaction.MessageID, request.Player, reaction.ReactionID, reaction.Add);
                break;
            default:
                throw RefusalException.Invalid("The message is neither a valid text nor a valid reaction.");
        }
    }

    private static void RequireMember(SocketRequest request, string channel, string sender)
    {
        // The sender named in the message must be the player of this connection. The profile is
        // looked up for each message, so someone removed from the guild is refused although the
        // connection is still open.
        if (sender != request.Player || request.FindProfile(sender)?.Guild != channel)
            throw RefusalException.Forbidden("Only the channel's members can write, and only as themselves.");
    }

    private sealed record Incoming(Line? NewChatMessage = null, Reaction? ChatMessageReaction = null);

    private sealed record Line(string ChannelID, string AuthUserID, Content ChatMessage);

    private sealed record Content(string MessageType, string Text);

    private sealed record Reaction(string ChannelID, long MessageID, string AuthUserID, string ReactionID, bool Add);
}
