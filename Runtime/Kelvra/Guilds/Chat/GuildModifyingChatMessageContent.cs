/*
 * Represents a guild notice and defines which message types count as one;
 * DefaultGuildChatMessageFactory asks IsNoticeType first, because the constructor accepts any
 * string.
 */
namespace Lattix.Kelvra.Guilds.Chat;

/// <summary>A notice that the service posts when the guild's members change.</summary>
public sealed class GuildModifyingChatMessageContent(string messageType, string? text)
    : GuildChatMessageContent(text),
        IGuildModifyingChatMessageContent
{
    public const string MessageTypeJoined = "joined";
    public const string MessageTypeLeft = "left";
    public const string MessageTypeKicked = "kicked";
    public const string MessageTypeAutoKicked = "autoKicked";
    public const string MessageTypeApproved = "approved";
    public const string MessageTypeRankChanged = "rankChanged";

    public string MessageType { get; } = messageType;

    /// <summary>
    /// The match is case-sensitive and null gives false, so after a true result the compiler lets
    /// callers pass the type on as non-null. A type missing from this pattern is logged by the
    /// factory as unknown and shown as text.
    /// </summary>
    public static bool IsNoticeType([NotNullWhen(true)] string? messageType) =>
        messageType
            is MessageTypeJoined
                or MessageTypeLeft
                or MessageTypeKicked
                or MessageTypeAutoKicked
                or MessageTypeApproved
                or MessageTypeRankChanged;
}
