namespace Lattix.Util.Net.Services.Authentication;

/// <summary>The hosted authentication service's ids of its sign-in providers. Identity providers use them as their keys.</summary>
public static class BackendProviderIds
{
    /// <summary>The service's built-in account record.</summary>
    public const string Own = "backend";

    /// <summary>A token that the server has issued. It signs in once and is never linked.</summary>
    public const string Custom = "custom";

    public const string Email = "password";

    public const string PlayGames = "playgames.platform";

    public const string GameCenter = "gamecenter.platform";
}
