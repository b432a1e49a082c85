using System.Globalization;
using Engine.UI;
using Engine.UI.Graphics;
using Lattix.Kelvra.Guilds.Chat;

namespace PDLX.Menu.Teams.Chat;

/// <summary>One kind of reaction under a message: how many have given it, and whether the player has.</summary>
public sealed class ChatMessageReactionButton : Component
{
    public required string ReactionID { get; init; }

    public required Label[] ReactionCounts { get; init; }

    public string FormatString { get; init; } = "{0}";

    /// <summary>Raised with whether the player has given this reaction.</summary>
    public UiEvent<bool> SetReacted { get; init; } = new();

    /// <summary>Raised with whether anybody has given it.</summary>
    public UiEvent<bool> ReactionUpdated { get; init; } = new();

    public int MaxReactions { get; init; } = 99;

    public bool IsReacted { get; private set; }

    public void SetReactions(GuildChatMessageReaction? reaction, bool localUserReacted)
    {
        var count = reaction?.ReactorAuthIDs.Count ?? 0;
        IsReacted = localUserReacted;
        foreach (var label in ReactionCounts)
            label.Text = string.Format(CultureInfo.CurrentCulture, FormatString, Math.Min(count, MaxReactions));
        SetReacted.Invoke(IsReacted);
        ReactionUpdated.Invoke(count > 0);
    }
}
