namespace Lattix.Kelvra.Guilds.Api;

/// <summary>The web API of the guild service. A refusal or a lost network fails a call with <see cref="CohortisGuildAPIException"/>.</summary>
public interface IGuildAPIService
{
    Task<LoginInfo> LoginAsync();

    /// <summary>Creates or changes the player's profile. A refused name is no failure: the rest is stored.</summary>
    Task<(LoginInfo LoginInfo, PlayerNameChangeResult NameResult)> UpdatePlayerAsync(PlayerInfoRequest requestBody);

    Task<List<PurchasePerkInfo>> GetPurchasePerksAsync(DateTime sinceDate);

    /// <param name="existingResult">Asks for the page after this one.</param>
    Task<IGuildSearchResult> GetAvailableGuildsAsync(List<string>? tags, IGuildSearchResult? existingResult);

    Task<GuildResponseInfo> GetGuildWithIDAsync(string guildID);

    Task<GuildResponseInfo> GetGuildWithKeyAsync(string guildKey);

    Task<GuildResponseInfo> GetGuildWithMemberAsync(string playerID);

    Task<GuildData> UpdateGuildAsync(string guildID, GuildInfoRequest requestBody);

    Task<GuildData> CreateGuildAsync(GuildInfoRequest requestBody);

    Task<GuildData> UpdateGuildApplicantAsync(string guildID, string applicantID, bool approve);

    Task<GuildData> UpdateGuildMemberRankAsync(string guildID, string memberID, GuildMemberRank guildRank);

    Task<GuildData> KickGuildMemberAsync(string guildID, string memberID);

    Task<GetPlayersResponse> GetPlayersInfoAsync(List<string> playerIDs);

    Task<GuildResponseInfo> JoinRandomGuildAsync(List<string>? excludeGuildIDs);

    /// <returns>No full record when the guild is closed and has taken a request instead.</returns>
    Task<GuildResponseInfo> JoinGuildAsync(string guildID);

    Task<GuildResponseInfo> LeaveGuildAsync(string guildID);

    Task<GuildResponseInfo> CancelGuildApplicationAsync(string guildID);
}
