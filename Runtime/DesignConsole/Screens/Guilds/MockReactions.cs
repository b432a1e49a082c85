using Lattix.Kelvra.Guilds.Chat;
using Lattix.Util.Time;

namespace Lattix.DesignConsole.Screens.Guilds;

/// <summary>A copy of a message's reactions, and random changes to it. A change that finds nothing to act on does nothing.</summary>
internal sealed class MockReactions(IGuildChatMessage message, IChatMessageReactionModule module, Random random)
{
    public const string RemoteUserID = "testRemoteUserID";

    public List<ChatMessageReactionInfo> Reactions { get; } =
    [
        .. message.Reactions.Select(static reaction => new ChatMessageReactionInfo
        {
            reactionID = reaction.ReactionID,
            reactors = [.. reaction.ReactorAuthIDs],
        }),
    ];

    public void AddEmoji(string? reactor)
    {
        if (reactor is not null && PickFrom(UnusedEmojiIDs()) is { } id)
            Reactions.Add(new ChatMessageReactionInfo { reactionID = id, reactors = [reactor] });
    }

    public void AddReactor() => PickFrom(Reactions)?.reactors.Add(GenerateUniqueRemoteAuthID());

    public void RemoveReactor()
    {
        if (PickFrom(Reactions) is { reactors: { Count: > 0 } reactors })
            reactors.RemoveAt(reactors.Count - 1);
    }

    /// <summary>Half of the reactions gain a reactor, and two or three new ones appear with one to three reactors each.</summary>
    public void AddMany()
    {
        var prefix = $"{GenerateUniqueRemoteAuthID()}-";
        foreach (var (index, reaction) in Reactions.Index().Where(_ => FlipCoin()))
            reaction.reactors.Add(prefix + index);

        foreach (var id in UnusedEmojiIDs().Take(random.Next(2, 4)))
        {
            var reaction = new ChatMessageReactionInfo { reactionID = id };
            while (reaction.reactors.Count < random.Next(1, 4))
                reaction.reactors.Add(prefix + reaction.reactors.Count);
            Reactions.Add(reaction);
        }
    }

    /// <summary>Half of the reactions lose some of their oldest reactors; only a single reactor is ever the last to go.</summary>
    public void RemoveMany()
    {
        foreach (var reaction in Reactions.Where(reaction => reaction.reactors.Count > 0 && FlipCoin()))
            reaction.reactors.RemoveRange(0, random.Next(1, Math.Max(2, reaction.reactors.Count)));
    }

    private static string GenerateUniqueRemoteAuthID() =>
        $"{RemoteUserID}-{TimeUtil.ToSecondsSince1970(World.Time.GetUtcNow().UtcDateTime)}";

    private List<string> UnusedEmojiIDs() =>
        [.. module.GetAllReactionIDs().Except(Reactions.Select(static reaction => reaction.reactionID))];

    private T? PickFrom<T>(List<T> choices)
        where T : class => choices.Count > 0 ? choices[random.Next(choices.Count)] : null;

    private bool FlipCoin() => random.Next(2) == 0;
}
