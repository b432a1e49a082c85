/*
 * Displays a message from the guild chat history and simulates reaction updates for it. Each
 * button runs one change on a MockReactions copy, then hands the resulting list to the chat
 * service through the method for received updates. The message is found by its ID each time it is
 * needed, so the page holds no reference to a message that may be replaced or dropped. An optional
 * delay leaves time to get to the chat before the change happens.
 */
using Engine.Injection;
using Engine.Text;
using Lattix.Kelvra.Guilds;
using Lattix.Kelvra.Guilds.Chat;

namespace Lattix.DesignConsole.Screens.Guilds;

/// <summary>Shows one chat message, and changes its reactions as if the server had sent an update. Nothing is sent to the server.</summary>
public sealed class ChatMessageScreen(long messageID) : DesignConsoleScreen
{
    private int operationDelaySeconds;

    [InjectedProperty]
    private IGuildService GuildService { get; set; } = null!;

    [InjectedProperty]
    private VornickChatHandler VornickChatHandler { get; set; } = null!;

    [InjectedProperty]
    private IChatMessageReactionModule ReactionModule { get; set; } = null!;

    public override void OnPush()
    {
        if (GetChatMessage() is { } message)
        {
            AddText("Message ID", $"{message.MessageID}");
            AddText("Message type", message.LoadedContent.GetType().FullName);

            // Names and text come from players, and are escaped so that markup in them is shown
            // and not applied.
            AddText("Sender ID", Markup.Escape(message.SenderID ?? ""));
            AddText("Sender name", Markup.Escape(message.SenderName ?? ""));
            AddText("Content text", Markup.Escape(message.LoadedContent.Text ?? ""));
        }
        else
        {
            AddText("Error, message not found");
        }

        AddSpace();
        AddIntSlider("Delay seconds before each emoji operation", 0, 10, 0, seconds => operationDelaySeconds = (int)seconds);
        AddSpace();
        AddText("The following buttons only affect locally displayed emoji reactions");
        // Without a logged-in user the ID is null, and AddEmoji then changes nothing. The
        // unchanged list is still delivered.
        AddOperation("Add emoji from local user", reactions => reactions.AddEmoji(GuildService.LoggedInUser?.AuthUserId));
        AddOperation("Add emoji from remote user", static reactions => reactions.AddEmoji(MockReactions.RemoteUserID));
        AddOperation("Add a remote reactor to a random existing emoji", static reactions => reactions.AddReactor());
        AddOperation("Remove the latest reactor from random emoji", static reactions => reactions.RemoveReactor());
        AddOperation("Add a bunch of random emoji", static reactions => reactions.AddMany());
        AddOperation("Remove a bunch of random emoji", static reactions => reactions.RemoveMany());
    }

    private void AddOperation(string title, Action<MockReactions> change) =>
        AddButton(title, () => AsyncUtil.FireAndForget(RunAsync(change)));

    private async Task RunAsync(Action<MockReactions> change)
    {
        // Waits before looking the message up, so the copy starts from the reactions of that
        // moment. Changes from earlier operations would otherwise be overwritten. If the message
        // is gone by then, nothing is sent.
        await Task.Delay(TimeSpan.FromSeconds(operationDelaySeconds), World.Time);
        if (GetChatMessage() is not { } message)
            return;

        var mock = new MockReactions(message, ReactionModule, SeededRandom.Shared);
        change(mock);
        // Carries the complete list of reactions after the change, not just the difference.
        var update = new ChatMessageUpdatedInfo
        {
            channelID = VornickChatHandler.GuildChatChannelID ?? "",
            messageID = messageID,
            reactions = mock.Reactions,
        };
        GuildService.GuildChatService.ReceiveChatMessageReactionUpdates([update]);
    }

    /// <summary>
    /// Null if the history isn't there or doesn't contain the ID.
    /// </summary>
    private IGuildChatMessage? GetChatMessage() =>
        GuildService.GuildChatService.MessageHistory?.Find(message => message.MessageID == messageID);
}
