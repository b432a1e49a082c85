namespace Lattix.Util.Net.Services;

/// <summary>The player's account with the authentication service.</summary>
public interface IAuthService
{
    /// <summary>Null while nobody is signed in.</summary>
    string? UserId { get; }
}
