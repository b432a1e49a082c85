/*
 * Translates a status into implementations by passing its enum name to the injected functions.
 * GuildServices registers the implementations under the same ToString result, so both sides must
 * go on using the same key. GuildService asks here whenever it installs services for a status, and
 * this code keeps no result itself.
 */
using Lattix.Kelvra.Guilds.Api;
using Lattix.Kelvra.Guilds.Chat;
using Lattix.Kelvra.Leaderboards;

namespace Lattix.Kelvra.Guilds;

/// <summary>Gives the implementations that serve under a status.</summary>
public interface IGuildServiceElementsFactory
{
    ICohortisGuildServiceInit GetGuildServiceInit(GuildStatus state);

    IGuildAPIService GetGuildAPIService(GuildStatus state);

    ILeaderboardAPIService GetLeaderboardAPIService(GuildStatus state);

    IGuildChatService GetGuildChatService(ChatStatus serviceState);
}

/// <summary>Finds each implementation under the name of its status.</summary>
public sealed class GuildServiceElementsFactory(
    Func<string, ILeaderboardAPIService> leaderboardApis,
    Func<string, IGuildChatService> chatServices,
    Func<string, IGuildChatMessageFactory> messageFactories,
    Func<string, ICohortisGuildServiceInit> inits,
    Func<string, IGuildAPIService> guildApis
) : IGuildServiceElementsFactory
{
    public ICohortisGuildServiceInit GetGuildServiceInit(GuildStatus state) => inits(state.ToString());

    public IGuildAPIService GetGuildAPIService(GuildStatus state) => guildApis(state.ToString());

    public ILeaderboardAPIService GetLeaderboardAPIService(GuildStatus state) => leaderboardApis(state.ToString());

    public IGuildChatService GetGuildChatService(ChatStatus serviceState)
    {
        var chat = chatServices(serviceState.ToString());
        // The message factory is looked up under the same name as the chat service, so the two
        // match. It is set before the return, because GuildService calls Refresh on the service
        // right after receiving it.
        chat.SetChatMessageFactory(messageFactories(serviceState.ToString()));
        return chat;
    }
}
