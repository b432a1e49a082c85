using Lattix.GameData;
using Lattix.Util.Net.WebSocket;

namespace Lattix.Kelvra.Guilds.Chat;

/// <summary>Follows the chat module's configuration: whether the chat is on, and which channel is the guild's.</summary>
public sealed class VornickChatHandler(
    ILumiskWebSocketClient socket,
    IGuildService guildService,
    GameplayConfigurationConstantsManager constantsManager
)
{
    public VornickChatWebSocketMessenger ChatMessenger { get; } = new(socket);

    /// <summary>The guild channel that was announced last; null until there was one.</summary>
    public string? GuildChatChannelID { get; private set; }

    public ChatStatus LastReceivedChatStatus { get; private set; }

    /// <summary>The received status, unless a developer overrides it.</summary>
    public ChatStatus CurrentChatStatus { get; private set; }

    /// <summary>Call it once, before the socket connects.</summary>
    public void Initialize()
    {
        ChatMessenger.ChatStatusReceived += ReceiveChatStatus;
        ChatMessenger.ChannelsDataReceived += ChannelsDataReceived;
        socket.RegisterMessenger(ChatMessenger);
    }

    public void ReceiveChatStatus(ChatStatus status)
    {
        LastReceivedChatStatus = status;
        SetUpChatService(constantsManager.Constants.CurrentChatStatusOverride ?? status);
    }

    public void ChannelsDataReceived(List<ChatChannelData> channels) =>
        GuildChatChannelID = channels.Find(static channel => channel.ChannelType == ChatChannelType.guild)?.ChannelID ?? GuildChatChannelID;

    public void SetUpChatService(ChatStatus status)
    {
        if (status == CurrentChatStatus)
            return;

        CurrentChatStatus = status;
        guildService.InitializeChatComponent(status);
    }
}
