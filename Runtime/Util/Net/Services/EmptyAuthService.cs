namespace Lattix.Util.Net.Services;

/// <summary>Signs nobody in.</summary>
public sealed class EmptyAuthService : IAuthService
{
    public string? Token => null;

    public string? UserId => null;

    public bool AuthenticationHasCompleted => true;

    public Task RefreshTokenAsync() => Task.CompletedTask;
}
