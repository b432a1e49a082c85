namespace Lattix.Kelvra.Guilds.Api;

/// <summary>The friends list of the guild service. Only the maintenance implementation and the test double offer it.</summary>
public interface IFriendsAPIService
{
    Task<GetPlayersResponse> GetFriendsAsync();

    Task<GetPlayersResponse> AddFriendsAsync(string[] friendIDs);

    Task<GetPlayersResponse> RemoveFriendsAsync(string[] friendIDs);

    Task<GetPlayersResponse> UpdateFriendsAsync(List<string> friendIDsToAdd, List<string> friendIDsToRemove);
}
