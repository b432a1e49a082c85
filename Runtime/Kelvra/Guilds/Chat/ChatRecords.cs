using Engine.Json;

namespace Lattix.Kelvra.Guilds.Chat;

// What the chat module sends, under the service's names.

public enum ChatChannelType
{
    guild = 0,
    global = 1,
    directMessage = 2,
}

public sealed class ChatChannelInfo
{
    public ChatChannelType channelType { get; set; }

    /// <summary>The other party of a direct-message channel.</summary>
    public string? otherUser { get; set; }
}

public sealed class ChatMessagesInfo
{
    public string channelID { get; set; } = "";

    /// <summary>True for new messages to append; false for the complete list of the channel.</summary>
    public bool realTime { get; set; }

    /// <summary>Oldest first.</summary>
    public List<ChatMessageInfo> chatMessages { get; set; } = [];
}

public sealed class ChatMessageInfo
{
    public const long NoID = -1;

    public long messageID { get; set; } = NoID;

    /// <summary>Milliseconds since 1970, UTC.</summary>
    public long timestamp { get; set; }

    public string? fromUser { get; set; }

    public JsonMap? content { get; set; }

    public List<ChatMessageReactionInfo> reactions { get; set; } = [];
}

public sealed class ChatMessageReactionInfo
{
    public string reactionID { get; set; } = "";

    /// <summary>The user ids of those who chose this reaction.</summary>
    public List<string> reactors { get; set; } = [];
}

public sealed class ChatMessageUpdatedInfo
{
    public string channelID { get; set; } = "";

    public long messageID { get; set; }

    /// <summary>All reactions to the message, which replace the known ones.</summary>
    public List<ChatMessageReactionInfo> reactions { get; set; } = [];
}
