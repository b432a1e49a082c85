/*
 * Gives tests direct access to the cached guilds and players and to the current guild. Lookups of
 * players go to an assigned function unless a flag sends them to the base class.
 */
using Lattix.Kelvra.Guilds.Api;

namespace Lattix.Kelvra.Guilds.Testing;

/// <summary>Opens the caches to a test, and lets it answer the lookup of players.</summary>
public sealed class TestGuildInstanceManager(
    IGuildService guildService,
    Func<GuildData, bool, Guild> guildFactory,
    GuildWebSocketMessenger messenger
) : GuildInstanceManager(guildService, guildFactory, messenger)
{
    public bool GetGuildDataForPlayersFromBaseClass { get; set; }

    public Func<List<string>, Task<List<PlayerAndGuildData>>>? GetGuildDataForPlayersAsyncAction { get; set; }

    public Dictionary<string, PlayerAndGuildData> GetPlayerCache() => PlayerCache;

    public Dictionary<string, Guild> GetGuildCache() => GuildCache;

    public void ClearGuild()
    {
        // The guild is held in a local, since its ID is still needed after CurrentGuild has become
        // null.
        if (CurrentGuild is not { } guild)
            return;

        CurrentGuild = null;
        RemoveGuildFromCache(guild.Data.guildID);
    }

    /// <summary>
    /// Does nothing without a current guild, or if that guild is not a TestGuild.
    /// </summary>
    public void ClearGuildChallenge() => (CurrentGuild as TestGuild)?.ClearCurrentChallenge();

    /// <summary>
    /// Leaves CurrentGuild set; ClearGuild is the way to drop it.
    /// </summary>
    public void ClearCaches()
    {
        GuildCache.Clear();
        PlayerCache.Clear();
    }

    /// <summary>
    /// The flag wins even when a function is set. With neither, the call throws.
    /// </summary>
    public override Task<List<PlayerAndGuildData>> GetGuildDataForPlayersAsync(List<string> authIDs) =>
        GetGuildDataForPlayersFromBaseClass
            ? base.GetGuildDataForPlayersAsync(authIDs)
            : GetGuildDataForPlayersAsyncAction?.Invoke(authIDs) ?? throw Unfaked.Call();
}
