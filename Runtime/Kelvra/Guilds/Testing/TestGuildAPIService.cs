/*
 * Stands in for the guild and friends requests by handing each one to a function that a test
 * assigns. Most functions belong to one instance, but those for login and player update live in a
 * SharedActions object, so they also reach instances created later. A method passes its arguments
 * to its function and returns that function's task unchanged. Requests that have no function to
 * assign always throw.
 */
using Lattix.Kelvra.Guilds.Api;

namespace Lattix.Kelvra.Guilds.Testing;

/// <summary>Answers each call from the function of the same name. A call whose function is not set fails.</summary>
public sealed class TestGuildAPIService : IGuildAPIService, IFriendsAPIService
{
    /// <summary>Shared by all instances, so that it can be set before the guild service creates one.</summary>
    public static Func<Task<LoginInfo>>? LoginAsyncAction
    {
        // Getter and setter use the same World.State entry, so LoginAsync reads the value set here
        // on whichever instance it is called.
        get => World.State<SharedActions>().Login;
        set => World.State<SharedActions>().Login = value;
    }

    /// <inheritdoc cref="LoginAsyncAction"/>
    public static Func<PlayerInfoRequest, Task<(LoginInfo, PlayerNameChangeResult)>>? UpdatePlayerAsyncAction
    {
        // Shared in the same way as the login function, in a separate property, so setting one
        // leaves the other alone.
        get => World.State<SharedActions>().UpdatePlayer;
        set => World.State<SharedActions>().UpdatePlayer = value;
    }

    /// <summary>
    /// Receives no argument: the sinceDate of the request is dropped, so the function cannot filter
    /// by it.
    /// </summary>
    public Func<Task<List<PurchasePerkInfo>>>? GetPurchasePerksAsyncAction { get; set; }

    /// <summary>
    /// Receives no argument either, so it gives its answer whichever guild ID is requested.
    /// </summary>
    public Func<Task<GuildResponseInfo>>? GetGuildWithIDAsyncAction { get; set; }

    /// <summary>
    /// Takes the guild ID, then the requested changes.
    /// </summary>
    public Func<string, GuildInfoRequest, Task<GuildData>>? UpdateGuildAsyncAction { get; set; }

    public Func<GuildInfoRequest, Task<GuildData>>? CreateGuildAsyncAction { get; set; }

    /// <summary>
    /// Takes the guild ID, the applicant's ID and whether the applicant is approved, in that order.
    /// The first two are both strings, so the compiler will not notice a swap.
    /// </summary>
    public Func<string, string, bool, Task<GuildData>>? UpdateGuildApplicantAsyncAction { get; set; }

    /// <summary>
    /// Takes the guild ID, the member's ID and the new rank. Player.ChangeRankAsync ignores the
    /// returned guild data and waits only for success.
    /// </summary>
    public Func<string, string, GuildMemberRank, Task<GuildData>>? UpdateGuildMemberRankAsyncAction { get; set; }

    /// <summary>
    /// Takes the guild ID, then the member's ID. To exercise the refusal branch of
    /// Player.KickAsync, let it fail with CohortisGuildAPIException and the code
    /// TargetPlayerNotInGuild.
    /// </summary>
    public Func<string, string, Task<GuildData>>? KickGuildMemberAsyncAction { get; set; }

    public Func<List<string>, Task<GetPlayersResponse>>? GetPlayersInfoAsyncAction { get; set; }

    /// <summary>
    /// Receives no argument, so the guild IDs to exclude do not reach it.
    /// </summary>
    public Func<Task<GuildResponseInfo>>? JoinRandomGuildAsyncAction { get; set; }

    public Func<string, Task<GuildResponseInfo>>? JoinGuildAsyncAction { get; set; }

    public Func<string, Task<GuildResponseInfo>>? LeaveGuildAsyncAction { get; set; }

    public Func<string, Task<GuildResponseInfo>>? CancelGuildApplicationAsyncAction { get; set; }

    public Func<Task<GetPlayersResponse>>? GetFriendsAsyncAction { get; set; }

    public Func<string[], Task<GetPlayersResponse>>? AddFriendsAsyncAction { get; set; }

    public Func<string[], Task<GetPlayersResponse>>? RemoveFriendsAsyncAction { get; set; }

    /// <summary>
    /// The method is not async, so an unset function throws at the call itself rather than through
    /// a failed task. A function that returns a null task ends in the same exception.
    /// </summary>
    public Task<LoginInfo> LoginAsync() => LoginAsyncAction?.Invoke() ?? throw Unfaked.Call();

    public Task<(LoginInfo LoginInfo, PlayerNameChangeResult NameResult)> UpdatePlayerAsync(PlayerInfoRequest requestBody) =>
        UpdatePlayerAsyncAction?.Invoke(requestBody) ?? throw Unfaked.Call();

    public Task<List<PurchasePerkInfo>> GetPurchasePerksAsync(DateTime sinceDate) =>
        GetPurchasePerksAsyncAction?.Invoke() ?? throw Unfaked.Call();

    /// <summary>
    /// Has no function to assign, so a search for guilds throws whatever the arguments are.
    /// </summary>
    public Task<IGuildSearchResult> GetAvailableGuildsAsync(List<string>? tags, IGuildSearchResult? existingResult) => throw Unfaked.Call();

    public Task<GuildResponseInfo> GetGuildWithIDAsync(string guildID) => GetGuildWithIDAsyncAction?.Invoke() ?? throw Unfaked.Call();

    public Task<GuildResponseInfo> GetGuildWithKeyAsync(string guildKey) => throw Unfaked.Call();

    public Task<GuildResponseInfo> GetGuildWithMemberAsync(string playerID) => throw Unfaked.Call();

    public Task<GuildData> UpdateGuildAsync(string guildID, GuildInfoRequest requestBody) =>
        UpdateGuildAsyncAction?.Invoke(guildID, requestBody) ?? throw Unfaked.Call();

    public Task<GuildData> CreateGuildAsync(GuildInfoRequest requestBody) =>
        CreateGuildAsyncAction?.Invoke(requestBody) ?? throw Unfaked.Call();

    public Task<GuildData> UpdateGuildApplicantAsync(string guildID, string applicantID, bool approve) =>
        UpdateGuildApplicantAsyncAction?.Invoke(guildID, applicantID, approve) ?? throw Unfaked.Call();

    public Task<GuildData> UpdateGuildMemberRankAsync(string guildID, string memberID, GuildMemberRank guildRank) =>
        UpdateGuildMemberRankAsyncAction?.Invoke(guildID, memberID, guildRank) ?? throw Unfaked.Call();

    public Task<GuildData> KickGuildMemberAsync(string guildID, string memberID) =>
        KickGuildMemberAsyncAction?.Invoke(guildID, memberID) ?? throw Unfaked.Call();

    public Task<GetPlayersResponse> GetPlayersInfoAsync(List<string> playerIDs) =>
        GetPlayersInfoAsyncAction?.Invoke(playerIDs) ?? throw Unfaked.Call();

    /// <summary>
    /// Drops excludeGuildIDs; a test that cares about exclusion has to choose the returned guild
    /// itself.
    /// </summary>
    public Task<GuildResponseInfo> JoinRandomGuildAsync(List<string>? excludeGuildIDs) =>
        JoinRandomGuildAsyncAction?.Invoke() ?? throw Unfaked.Call();

    public Task<GuildResponseInfo> JoinGuildAsync(string guildID) => JoinGuildAsyncAction?.Invoke(guildID) ?? throw Unfaked.Call();

    public Task<GuildResponseInfo> LeaveGuildAsync(string guildID) => LeaveGuildAsyncAction?.Invoke(guildID) ?? throw Unfaked.Call();

    public Task<GuildResponseInfo> CancelGuildApplicationAsync(string guildID) =>
        CancelGuildApplicationAsyncAction?.Invoke(guildID) ?? throw Unfaked.Call();

    public Task<GetPlayersResponse> GetFriendsAsync() => GetFriendsAsyncAction?.Invoke() ?? throw Unfaked.Call();

    public Task<GetPlayersResponse> AddFriendsAsync(string[] friendIDs) => AddFriendsAsyncAction?.Invoke(friendIDs) ?? throw Unfaked.Call();

    public Task<GetPlayersResponse> RemoveFriendsAsync(string[] friendIDs) =>
        RemoveFriendsAsyncAction?.Invoke(friendIDs) ?? throw Unfaked.Call();

    /// <summary>
    /// Throws even when the functions for adding and removing friends are set, since it does not
    /// fall back on them.
    /// </summary>
    public Task<GetPlayersResponse> UpdateFriendsAsync(List<string> friendIDsToAdd, List<string> friendIDsToRemove) => throw Unfaked.Call();

    /// <summary>
    /// The type is the key under which World.State finds the shared functions; being private, it is
    /// reached only through the static properties above.
    /// </summary>
    private sealed class SharedActions
    {
        public Func<Task<LoginInfo>>? Login { get; set; }

        public Func<PlayerInfoRequest, Task<(LoginInfo, PlayerNameChangeResult)>>? UpdatePlayer { get; set; }
    }
}
