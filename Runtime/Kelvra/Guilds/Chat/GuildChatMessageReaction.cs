namespace Lattix.Kelvra.Guilds.Chat;

/// <summary>One kind of reaction to a message, with the players who chose it.</summary>
public sealed class GuildChatMessageReaction(ChatMessageReactionInfo info)
{
    public string ReactionID { get; } = info.reactionID;

    public List<string> ReactorAuthIDs { get; } = [.. info.reactors];

    /// <returns>Whether the reactors have changed. A record of another reaction changes nothing.</returns>
    public bool Update(ChatMessageReactionInfo newInfo)
    {
        if (newInfo.reactionID != ReactionID || ReactorAuthIDs.SequenceEqual(newInfo.reactors))
            return false;

        ReactorAuthIDs.Clear();
        ReactorAuthIDs.AddRange(newInfo.reactors);
        return true;
    }

    public override bool Equals(object? obj) =>
        obj is GuildChatMessageReaction other && other.ReactionID == ReactionID && other.ReactorAuthIDs.SequenceEqual(ReactorAuthIDs);

    public override int GetHashCode() => ReactorAuthIDs.Aggregate(HashCode.Combine(ReactionID), HashCode.Combine);
}
