/*
 * Holds one received chat message, with identity fields fixed at construction and reactions that
 * later updates change in place. VornickChatService compares a resent list with its history
 * through Equals, so what counts as equal here decides whether that list is taken as new.
 * UpdateReactions brings in a complete new set and raises ReactionsUpdated only when something
 * differs.
 */
using Lattix.Util.Time;

namespace Lattix.Kelvra.Guilds.Chat;

/// <summary>A received message. Its content takes no part in equality.</summary>
public sealed class DefaultGuildChatMessage(ChatMessageInfo info, GuildChatMessageContent content, string? senderName) : IGuildChatMessage
{
    public event EventHandler? ReactionsUpdated;

    public long MessageID { get; } = info.messageID;

    public DateTime SentTime { get; } = TimeUtil.ConvertMillisecondsSince1970ToDateTime(info.timestamp);

    public string? SenderID { get; } = info.fromUser;

    public string? SenderName { get; } = senderName;

    public GuildChatMessageContent LoadedContent { get; set; } = content;

    public List<GuildChatMessageReaction> Reactions { get; } = CreateReactions(info.reactions);

    private (long, DateTime, string?, string?) Identity => (MessageID, SentTime, SenderID, SenderName);

    public void UpdateReactions(List<ChatMessageReactionInfo> reactions)
    {
        // With the same ids in the same order, the reaction objects are kept and only their
        // reactors change; a new, missing or reordered id rebuilds the list.
        if (Reactions.Select(static own => own.ReactionID).SequenceEqual(reactions.Select(static other => other.reactionID)))
        {
            var hasChanged = false;
            // The |= operator runs Update on each pair, whereas || would skip the pairs after the
            // first change and leave their reactors stale.
            foreach (var (own, update) in Reactions.Zip(reactions))
                hasChanged |= own.Update(update);
            if (!hasChanged)
                return;
        }
        else
        {
            Reactions.Clear();
            Reactions.AddRange(CreateReactions(reactions));
        }

        ReactionsUpdated?.Invoke(this, EventArgs.Empty);
    }

    public override bool Equals(object? obj) =>
        obj is DefaultGuildChatMessage other && other.Identity == Identity && other.Reactions.SequenceEqual(Reactions);

    /// <summary>
    /// The hash covers the reactions and so changes with them; a message used as a key in a hash
    /// set would be lost after an update.
    /// </summary>
    public override int GetHashCode() => Reactions.Aggregate(Identity.GetHashCode(), HashCode.Combine);

    private static List<GuildChatMessageReaction> CreateReactions(List<ChatMessageReactionInfo> records) =>
        records.ConvertAll(static record => new GuildChatMessageReaction(record));
}
