/*
 * Shows one chat message and keeps its reactions current. Initialize binds the row to a message,
 * looks the sender up among the members of the current team and draws the reactions;
 * ChatMessageList calls it again on the same row when members load later. A click only sends a
 * request, and the buttons are redrawn when the message raises ReactionsUpdated.
 */
using System.Globalization;
using Engine.Injection;
using Engine.UI.Graphics;
using Lattix.DependencyInjection;
using Lattix.Kelvra.Guilds;
using Lattix.Kelvra.Guilds.Api;
using Lattix.Kelvra.Guilds.Chat;
using Lattix.Util.Time;
using PDLX.Menu.Profile;
using PDLX.Menu.Teams.Members;
using PDLX.Teams;

namespace PDLX.Menu.Teams.Chat;

/// <summary>One message of the chat, with its sender, time and reactions.</summary>
public sealed class ChatMessageRow : Component, IInjectOnLoad
{
    public required Label MessageText { get; init; }

    public Label? SenderName { get; init; }

    public Label? Timestamp { get; init; }

    public PlayerProfileView? Portrait { get; init; }

    public IGuildChatMessage? Message { get; private set; }

    [InjectedProperty]
    private IGuildService GuildService { get; set; } = null!;

    public void Initialize(IGuildChatMessage message)
    {
        // The row can be initialized again, even with the same message, and would otherwise handle
        // each update twice.
        Message?.ReactionsUpdated -= OnReactionsUpdated;
        Message = message;
        Message.ReactionsUpdated += OnReactionsUpdated;

        // A sender who is not among the members gives null here. The name then comes from the
        // message, the colour is that of a plain member, and the avatar is chosen from empty
        // summary data.
        var sender = GuildService.GuildInstanceManager.CurrentGuild?.Members.GetValueOrDefault(message.SenderID ?? "");
        MessageText.Text = message.LoadedContent.Text ?? "";
        SenderName?.Text = sender?.Name ?? message.SenderName ?? "";
        SenderName?.Color = RankColors.Of(sender?.MemberRank ?? GuildMemberRank.Member);
        // The invariant culture keeps English month names and AM/PM on any device, so 14:05 reads
        // 2:05 PM.
        Timestamp?.Text = TimeUtil.ToWallClock(message.SentTime).ToString("MMM dd, h:mm tt", CultureInfo.InvariantCulture);
        Portrait?.SetAvatar(TeamMemberData.FromSummaryPlayerData(sender?.SummaryPlayerData).AvatarSelection?.AvatarId);
        OnReactionsUpdated(message, EventArgs.Empty);
    }

    /// <summary>Toggles the player's reaction. The button changes once the service has sent the new set.</summary>
    public void ReactionClicked(ChatMessageReactionButton button)
    {
        if (Message is not null)
            AsyncUtil.FireAndForget(ReactAsync(Message.MessageID, button.ReactionID, !button.IsReacted));
    }

    public void OnReactionsUpdated(object? sender, EventArgs e)
    {
        var player = GuildService.LoggedInUser?.AuthUserId ?? "";
        // Inactive buttons are included because one that is hidden for lack of reactions still has
        // to learn of its first.
        foreach (var button in SceneObject.GetComponentsInChildren<ChatMessageReactionButton>(includeInactive: true))
        {
            var reaction = Message?.Reactions.Find(reaction => reaction.ReactionID == button.ReactionID);
            button.SetReactions(reaction, reaction?.ReactorAuthIDs.Contains(player) ?? false);
        }
    }

    /// <summary>
    /// The message can outlive its row and would go on calling it.
    /// </summary>
    protected override void OnDestroyed() => Message?.ReactionsUpdated -= OnReactionsUpdated;

    /// <summary>
    /// A failure is only logged. The button keeps its state, since IsReacted changes only through
    /// SetReactions, and another click sends the same request again.
    /// </summary>
    private async Task ReactAsync(long messageID, string reactionID, bool add)
    {
        try
        {
            await GuildService.GuildChatService.SendChatReactionUpdateAsync(messageID, reactionID, add);
        }
        catch (Exception failure)
        {
            Log.D($"A reaction was not sent: {failure.Message}");
        }
    }
}
