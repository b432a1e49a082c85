/*
 * Turns each guild operation into one HTTP request and hands back the deserialised answer. Reads
 * go through GetAsync, guild changes through ChangeGuildAsync and membership changes through
 * ChangeMembershipAsync; these three and guild creation end in CheckAsync, which yields the answer
 * or fails with the exception built by CreateFailure. The profile update runs the check itself,
 * because it alone accepts partial errors. Nothing is remembered between calls: the position in a
 * guild search travels in the result that the caller passes back.
 */
using System.Globalization;
using Engine.Json;
using Lattix.Saving.Serialization;
using Lattix.Util.Http;
using Lattix.Util.Json;
using Lattix.Util.Net.Services;

namespace Lattix.Kelvra.Guilds.Api;

/// <inheritdoc cref="IGuildAPIService"/>
public sealed class CohortisGuildAPIService(IVornickWebServiceClientFactory clientFactory) : IGuildAPIService
{
    public const string ServiceID = "guild";

    private readonly IVornickWebServiceClient client = clientFactory.CreateClient(ServiceID);

    public Task<LoginInfo> LoginAsync() => GetAsync<LoginInfo>(Endpoints.Login);

    public async Task<(LoginInfo LoginInfo, PlayerNameChangeResult NameResult)> UpdatePlayerAsync(PlayerInfoRequest requestBody)
    {
        var exchange = client.Put<LoginInfo>(Endpoints.Player, Serialize(requestBody), treatErrorCodeAsNormalResponse: true);
        // A partial error leaves a usable login answer beside an error code, so it must not throw
        // here as it would through CheckAsync.
        var (login, error) = await ReasonCodeException.CheckAsync(exchange, CreateFailure, allowPartialError: true);
        // The cast relies on the enum sharing its numbers with the service: a partial error with
        // code 1002 becomes NameTooLong. A new code needs a new enum member to have a name.
        return (login, error.PartialError ? (PlayerNameChangeResult)error.ErrorCode : PlayerNameChangeResult.Success);
    }

    public async Task<List<PurchasePerkInfo>> GetPurchasePerksAsync(DateTime sinceDate)
    {
        // The Z in the format below is literal text and claims UTC whatever the value holds, so
        // local times are converted first: 14:30 at two hours ahead of UTC is sent as 12:30:00Z. A
        // time of unspecified kind is taken as UTC already, since ToUniversalTime would shift it
        // as if it were local.
        var utc = sinceDate.Kind == DateTimeKind.Local ? sinceDate.ToUniversalTime() : sinceDate;
        // The invariant culture keeps the colons and the Gregorian year on every device. Fractions
        // of a second are cut off, never rounded up.
        var since = utc.ToString("yyyy-MM-ddTHH:mm:ssZ", CultureInfo.InvariantCulture);
        return (await GetAsync<PurchasePerksInfo>(Endpoints.PurchasePerks, With("since", since))).purchasePerks;
    }

    public async Task<IGuildSearchResult> GetAvailableGuildsAsync(List<string>? tags, IGuildSearchResult? existingResult)
    {
        // A search starts at 1; a later page starts where the previous one said it would. The cast
        // accepts only results made by this class, and MoreAfter should be checked first, because
        // a last page has a NextIndex of 0.
        var startIndex = ((CohortisGuildSearchResult?)existingResult)?.NextIndex ?? 1;
        var page = await GetAsync<AvailableGuildsInfo>(
            Endpoints.Guilds,
            request =>
            {
                request.AddFilledParameter("searchResultID", existingResult?.SearchResultID);
                request.AddFilledParameter("tags", string.Join(',', tags ?? []));
                request.AddParameter("startIndex", startIndex);
            }
        );
        // The result derives its page number from the start index: 1 / 20 + 1 gives page 1, and 21
        // / 20 + 1 gives page 2.
        return new CohortisGuildSearchResult(page, startIndex);
    }

    public Task<GuildResponseInfo> GetGuildWithIDAsync(string guildID) =>
        GetAsync<GuildResponseInfo>(Endpoints.Guild, With("guildID", guildID));

    public Task<GuildResponseInfo> GetGuildWithKeyAsync(string guildKey) =>
        GetAsync<GuildResponseInfo>(Endpoints.Guild, With("guildKey", guildKey));

    public Task<GuildResponseInfo> GetGuildWithMemberAsync(string playerID) =>
        GetAsync<GuildResponseInfo>(Endpoints.Guild, With("authUserID", playerID));

    public Task<GuildData> UpdateGuildAsync(string guildID, GuildInfoRequest requestBody) =>
        ChangeGuildAsync(Path(Endpoints.Guild, guildID), Serialize(requestBody));

    public async Task<GuildData> CreateGuildAsync(GuildInfoRequest requestBody)
    {
        var exchange = client.Post<CreateGuildInfo>(
            Endpoints.Guild,
            request => request.Body = Serialize(requestBody),
            treatErrorCodeAsNormalResponse: true
        );
        return (await CheckAsync(exchange)).guild;
    }

    /// <summary>
    /// Approving p7 for guild g1 puts {"action":"approved"} to guild/g1/applicant/p7.
    /// </summary>
    public Task<GuildData> UpdateGuildApplicantAsync(string guildID, string applicantID, bool approve) =>
        ChangeGuildAsync(Path(Endpoints.Guild, guildID, "applicant", applicantID), Body("action", approve ? "approved" : "rejected"));

    /// <summary>
    /// The rank is sent by name, as in {"modifyRank":{"guildRank":"Admin"}}, so renaming an enum
    /// member changes what the service receives.
    /// </summary>
    public Task<GuildData> UpdateGuildMemberRankAsync(string guildID, string memberID, GuildMemberRank guildRank) =>
        ChangeGuildAsync(
            Path(Endpoints.Guild, guildID, "member", memberID),
            Body("modifyRank", new JsonMap { ["guildRank"] = guildRank.ToString() })
        );

    public Task<GuildData> KickGuildMemberAsync(string guildID, string memberID) =>
        ChangeGuildAsync(Path(Endpoints.Guild, guildID, "member", memberID), Body("kick", memberID));

    /// <summary>
    /// The IDs are joined before With escapes them, so the commas are escaped too: a,b is sent as
    /// a%2Cb.
    /// </summary>
    public Task<GetPlayersResponse> GetPlayersInfoAsync(List<string> playerIDs) =>
        GetAsync<GetPlayersResponse>(Endpoints.Players, With("authUserIDs", string.Join(',', playerIDs)));

    public Task<GuildResponseInfo> JoinRandomGuildAsync(List<string>? excludeGuildIDs)
    {
        var selection = new JsonMap { ["selectionType"] = "random" };
        // The pattern matches a list with at least one element, so for null or an empty list the
        // key is left out altogether.
        if (excludeGuildIDs is [_, ..])
            selection["excludeGuildIDs"] = excludeGuildIDs;
        return ChangeMembershipAsync("join", selection);
    }

    public Task<GuildResponseInfo> JoinGuildAsync(string guildID) => ChangeMembershipAsync("join", new() { ["guildID"] = guildID });

    public Task<GuildResponseInfo> LeaveGuildAsync(string guildID) => ChangeMembershipAsync("leave", new() { ["guildID"] = guildID });

    public Task<GuildResponseInfo> CancelGuildApplicationAsync(string guildID) =>
        ChangeMembershipAsync("cancel", new() { ["guildID"] = guildID });

    /// <summary>
    /// Each segment is escaped on its own, so a slash inside an ID cannot add a path level: a/b
    /// becomes a%2Fb. For the same reason an endpoint that contains a slash, such as Membership,
    /// must not be passed as a segment.
    /// </summary>
    private static string Path(params string[] segments) => string.Join('/', segments.Select(Uri.EscapeDataString));

    private static Action<VornickGetRequest> With(string name, string value) =>
        request => request.AddParameter(name, Uri.EscapeDataString(value));

    private static string Body(string key, object value) => new JsonMap { [key] = value }.ToJson();

    private static string Serialize(object request) => ReflectionSerializer.SerializeToJSON(request, allDataOptional: true);

    private static CohortisGuildAPIException CreateFailure(string error, int code, Exception? cause) => new(error, code, cause);

    /// <summary>
    /// Awaits the exchange, lets a failure throw and drops the error half, so callers handle only
    /// the answer.
    /// </summary>
    private static async Task<T> CheckAsync<T>(Task<(T Response, IErrorResponse Error)> exchange) =>
        (await ReasonCodeException.CheckAsync(exchange, CreateFailure)).Response;

    private Task<T> GetAsync<T>(string endpoint, Action<VornickGetRequest>? setup = null)
        where T : class, new() => CheckAsync(client.Get<T>(endpoint, setup, treatErrorCodeAsNormalResponse: true));

    /// <summary>
    /// The service wraps the changed guild in an object; callers get the guild inside.
    /// </summary>
    private async Task<GuildData> ChangeGuildAsync(string endpoint, string body) =>
        (await CheckAsync(client.Put<UpdateGuildInfo>(endpoint, body, treatErrorCodeAsNormalResponse: true))).guild;

    /// <summary>
    /// Joining, leaving and cancelling share one endpoint, and the action is the key of the body:
    /// {"join":{"guildID":"g1"}}.
    /// </summary>
    private Task<GuildResponseInfo> ChangeMembershipAsync(string action, JsonMap arguments) =>
        CheckAsync(client.Put<GuildResponseInfo>(Endpoints.Membership, Body(action, arguments), treatErrorCodeAsNormalResponse: true));

    /// <summary>
    /// Paths relative to the service. Some are used whole, others as the first segment given to
    /// Path.
    /// </summary>
    public static class Endpoints
    {
        public const string Login = "login";
        public const string Player = "player";
        public const string Players = "players";
        public const string Guild = "guild";
        public const string Guilds = "guilds";
        public const string Membership = "player/guild";
        public const string Friends = "player/friends";
        public const string PurchasePerks = "purchaseperks";
    }

    public sealed class PurchasePerksInfo
    {
        public List<PurchasePerkInfo> purchasePerks { get; set; } = [];
    }

    public sealed class UpdateGuildInfo
    {
        public GuildData guild { get; set; } = new();
    }

    public sealed class CreateGuildInfo
    {
        public GuildData guild { get; set; } = new();
    }

    public sealed class GuildStatsInfo
    {
        public Dictionary<string, Dictionary<string, float>> data { get; set; } = [];
    }
}
