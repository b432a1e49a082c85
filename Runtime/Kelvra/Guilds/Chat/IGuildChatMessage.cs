namespace Lattix.Kelvra.Guilds.Chat;

/// <summary>A player's line or a notice of the service in the guild's chat.</summary>
public interface IGuildChatMessage
{
    event EventHandler? ReactionsUpdated;

    /// <summary>-1 for a message that the service has not numbered.</summary>
    long MessageID { get; }

    /// <summary>In UTC.</summary>
    DateTime SentTime { get; }

    /// <summary>Null or empty for a message of the service.</summary>
    string? SenderID { get; }

    string? SenderName { get; }

    GuildChatMessageContent LoadedContent { get; }

    List<GuildChatMessageReaction> Reactions { get; }

    /// <param name="reactions">The complete new set.</param>
    void UpdateReactions(List<ChatMessageReactionInfo> reactions);
}

/// <summary>Names the reactions that a game offers.</summary>
public interface IChatMessageReactionModule
{
    IEnumerable<string> GetAllReactionIDs();
}
