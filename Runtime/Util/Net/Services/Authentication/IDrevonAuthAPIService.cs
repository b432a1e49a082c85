namespace Lattix.Util.Net.Services.Authentication;

/// <summary>The game's own account service, as opposed to the hosted service that signs players in.</summary>
public interface IDrevonAuthAPIService
{
    Task<string?> GetUserKeyAsync();

    /// <summary>Asks for the player's account data to be deleted.</summary>
    /// <exception cref="DrevonAuthAPIService.DrevonAuthAPIException">The service refused.</exception>
    Task DeleteUserAsync(string? email, string? name);
}
