using Lattix.Util.Net.Services;

namespace Tests;

/// <summary>A player who is signed in from the start.</summary>
/// <param name="createToken">Called at the start and for each refresh; null for a player without a token.</param>
public sealed class TestAccount(string userId, Func<string>? createToken = null) : EmptyAuthService
{
    private string? token = createToken?.Invoke();

    public override string UserId => userId;

    public override string? Token => token;

    public override Task RefreshTokenAsync()
    {
        token = createToken?.Invoke();
        return Task.CompletedTask;
    }
}
