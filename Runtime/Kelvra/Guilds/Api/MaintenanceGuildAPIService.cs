/*
 * Takes the place of the guild and friends services and sends no request: each call throws the
 * exception that Refusal builds. Callers therefore meet the same exception type and code as when
 * the service itself reports maintenance, and need no separate handling. It holds no state, so one
 * instance can serve any number of callers.
 */
namespace Lattix.Kelvra.Guilds.Api;

/// <summary>Refuses every call while the guild service is in maintenance or has not told its status.</summary>
public sealed class MaintenanceGuildAPIService : IGuildAPIService, IFriendsAPIService
{
    public const string MaintenanceModeMessage = "Tried to perform API request while in maintenance mode";

    /// <summary>
    /// As none of these methods is async, the exception leaves the call itself and not a returned
    /// task. Code that awaits the call directly sees no difference, but code that keeps the task to
    /// await later must have the call itself inside its try block.
    /// </summary>
    public Task<LoginInfo> LoginAsync() => throw Refusal();

    public Task<(LoginInfo LoginInfo, PlayerNameChangeResult NameResult)> UpdatePlayerAsync(PlayerInfoRequest requestBody) =>
        throw Refusal();

    public Task<List<PurchasePerkInfo>> GetPurchasePerksAsync(DateTime sinceDate) => throw Refusal();

    public Task<IGuildSearchResult> GetAvailableGuildsAsync(List<string>? tags, IGuildSearchResult? existingResult) => throw Refusal();

    public Task<GuildResponseInfo> GetGuildWithIDAsync(string guildID) => throw Refusal();

    public Task<GuildResponseInfo> GetGuildWithKeyAsync(string guildKey) => throw Refusal();

    public Task<GuildResponseInfo> GetGuildWithMemberAsync(string playerID) => throw Refusal();

    public Task<GuildData> UpdateGuildAsync(string guildID, GuildInfoRequest requestBody) => throw Refusal();

    public Task<GuildData> CreateGuildAsync(GuildInfoRequest requestBody) => throw Refusal();

    public Task<GuildData> UpdateGuildApplicantAsync(string guildID, string applicantID, bool approve) => throw Refusal();

    public Task<GuildData> UpdateGuildMemberRankAsync(string guildID, string memberID, GuildMemberRank guildRank) => throw Refusal();

    public Task<GuildData> KickGuildMemberAsync(string guildID, string memberID) => throw Refusal();

    public Task<GetPlayersResponse> GetPlayersInfoAsync(List<string> playerIDs) => throw Refusal();

    public Task<GuildResponseInfo> JoinRandomGuildAsync(List<string>? excludeGuildIDs) => throw Refusal();

    public Task<GuildResponseInfo> JoinGuildAsync(string guildID) => throw Refusal();

    public Task<GuildResponseInfo> LeaveGuildAsync(string guildID) => throw Refusal();

    public Task<GuildResponseInfo> CancelGuildApplicationAsync(string guildID) => throw Refusal();

    public Task<GetPlayersResponse> GetFriendsAsync() => throw Refusal();

    public Task<GetPlayersResponse> AddFriendsAsync(string[] friendIDs) => throw Refusal();

    public Task<GetPlayersResponse> RemoveFriendsAsync(string[] friendIDs) => throw Refusal();

    public Task<GetPlayersResponse> UpdateFriendsAsync(List<string> friendIDsToAdd, List<string> friendIDsToRemove) => throw Refusal();

    /// <summary>
    /// Returns the exception and leaves the throwing to the caller, since a throw expression fits a
    /// method of any return type. A new one is built for each call, so that concurrent failures do
    /// not share a stack trace.
    /// </summary>
    private static CohortisGuildAPIException Refusal() => new(MaintenanceModeMessage, CohortisReasonCodes.MaintenanceMode);
}
