namespace Lattix.Kelvra.Guilds.Chat;

/// <summary>What a message says.</summary>
public class GuildChatMessageContent(string? text)
{
    public string? Text { get; } = text;
}

/// <summary>Marks the content of a message that announces a change of the guild.</summary>
public interface IGuildModifyingChatMessageContent;
