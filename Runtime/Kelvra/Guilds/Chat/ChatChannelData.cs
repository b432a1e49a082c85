namespace Lattix.Kelvra.Guilds.Chat;

/// <summary>A channel that is open to the player.</summary>
/// <param name="OtherUser">The other party of a direct-message channel.</param>
public sealed record ChatChannelData(string ChannelID, ChatChannelType ChannelType, string? OtherUser);
