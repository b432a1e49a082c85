using Engine.UI;
using Engine.UI.Graphics;
using Lattix.Kelvra.Guilds.Chat;

namespace PDLX.Menu.Teams.Chat;

/// <summary>One kind of reaction under a message: how many have given it, and whether the player has.</summary>
public sealed class ChatMessageReactionButton : Component
{
    private const float UnusedAlpha = 0.35f;

    public required string ReactionID { get; init; }

    public required Label ReactionCount { get; init; }

    /// <summary>Shown while the player has given this reaction.</summary>
    public required SceneObject Highlight { get; init; }

    /// <summary>Dimmed while nobody has given it.</summary>
    public required CanvasGroup Group { get; init; }

    public int MaxReactions { get; init; } = 99;

    public bool IsReacted { get; private set; }

    public void SetReactions(GuildChatMessageReaction? reaction, bool localUserReacted)
    {
        var count = reaction?.ReactorAuthIDs.Count ?? 0;
        IsReacted = localUserReacted;
        Highlight.IsActive = localUserReacted;
        ReactionCount.Text = $"{Math.Min(count, MaxReactions)}";
        ReactionCount.SceneObject.IsActive = count > 0;
        Group.Alpha = count > 0 ? 1f : UnusedAlpha;
    }
}
