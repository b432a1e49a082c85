namespace Lattix.Kelvra.Guilds.Chat;

/// <summary>The reactions that a chat message can get. Each ID is also the name of its icon.</summary>
public sealed class DefaultChatReactions : IChatMessageReactionModule
{
    public static IReadOnlyList<string> IDs { get; } = ["thumb", "flame", "smile"];

    public IEnumerable<string> GetAllReactionIDs() => IDs;
}
