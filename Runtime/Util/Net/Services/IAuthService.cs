namespace Lattix.Util.Net.Services;

/// <summary>The player's account with the authentication service.</summary>
public interface IAuthService
{
    /// <summary>The first attempt to sign in has ended with a token. Never raised where that was so from the beginning.</summary>
    event EventHandler? AuthenticationSucceeded
    {
        add { }
        remove { }
    }

    /// <summary>The first attempt to sign in has ended without a token.</summary>
    event EventHandler? AuthenticationFailed
    {
        add { }
        remove { }
    }

    /// <summary>Proves to the services who asks; null while nobody is signed in.</summary>
    string? Token { get; }

    /// <inheritdoc cref="Token"/>
    string? UserId { get; }

    bool AuthenticationHasCompleted { get; }

    /// <exception cref="AuthException">Nobody is signed in.</exception>
    Task RefreshTokenAsync();
}

public static class AuthServiceExtensions
{
    /// <summary>Waits until the first attempt to sign in has ended.</summary>
    public static async Task<bool> WaitForAuthenticationSuccessAsync(this IAuthService auth)
    {
        if (!auth.AuthenticationHasCompleted)
        {
            var completion = new TaskCompletionSource();
            auth.AuthenticationSucceeded += OnEnded;
            auth.AuthenticationFailed += OnEnded;
            await completion.Task;
            auth.AuthenticationSucceeded -= OnEnded;
            auth.AuthenticationFailed -= OnEnded;

            void OnEnded(object? sender, EventArgs e) => completion.TrySetResult();
        }

        return auth.Token is not null;
    }
}
