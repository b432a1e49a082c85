using Lattix.Kelvra.Guilds.Api;
using Lattix.Kelvra.Guilds.Players;

namespace Lattix.Kelvra.Guilds;

// Finds the guild of a player, and asks the service only for players who have been seen nowhere.
public partial class GuildInstanceManager
{
    /// <summary>Every player seen so far, by user id.</summary>
    protected Dictionary<string, PlayerAndGuildData> PlayerCache { get; } = [];

    public void UpdatePlayerCache(GuildPlayerData playerData, Guild guild) => CachePlayer(playerData, guild.Data);

    public void RemovePlayerFromCache(string playerID) => PlayerCache.Remove(playerID);

    public async Task<PlayerAndGuildData?> GetGuildDataForPlayerAsync(IAccount account)
    {
        if (!account.IsLocalPlayer)
            return await GetGuildDataForPlayerAsync(account.AuthUserId);

        var local = CurrentGuild?.LocalMember ?? guildService.LoggedInUser;
        return local is null ? null : new PlayerAndGuildData { player = local.PlayerData, guild = CurrentGuild?.Data };
    }

    /// <returns>Null for a player whom the service does not know.</returns>
    public async Task<PlayerAndGuildData?> GetGuildDataForPlayerAsync(string authID) =>
        FindKnownPlayer(authID) ?? (await FetchPlayersAsync([authID])).FirstOrDefault();

    /// <returns>The known players in the given order, then the fetched ones. Those whom the service does not know are left out.</returns>
    public virtual async Task<List<PlayerAndGuildData>> GetGuildDataForPlayersAsync(List<string> authIDs)
    {
        var found = authIDs.Select(FindKnownPlayer).OfType<PlayerAndGuildData>().ToList();
        var missing = authIDs.FindAll(id => !PlayerCache.ContainsKey(id));
        if (missing.Count > 0)
            found.AddRange(await FetchPlayersAsync(missing));
        return found;
    }

    private PlayerAndGuildData? FindKnownPlayer(string authID)
    {
        if (!PlayerCache.ContainsKey(authID) && GuildCache.Values.FirstOrDefault(guild => guild.Members.ContainsKey(authID)) is { } home)
            UpdatePlayerCache(home.Members[authID].PlayerData, home);
        return PlayerCache.GetValueOrDefault(authID);
    }

    private async Task<List<PlayerAndGuildData>> FetchPlayersAsync(List<string> authIDs)
    {
        var fetched = (await guildService.GuildAPIService.GetPlayersInfoAsync(authIDs)).playersAndGuilds;
        foreach (var entry in fetched)
            PlayerCache[entry.player.authUserID] = entry;
        return fetched;
    }

    private void UpdateCacheFromLoginInfo()
    {
        if (guildService.CurrentLoginInfo is not { } login)
            return;

        CachePlayer(login.player, login.guild);
        foreach (var member in login.guild?.members ?? [])
            CachePlayer(member, login.guild);
    }

    private void CachePlayer(GuildPlayerData player, GuildData? guild)
    {
        if (!string.IsNullOrEmpty(player.authUserID))
            PlayerCache[player.authUserID] = new PlayerAndGuildData { player = player, guild = guild };
    }
}
