namespace Lattix.Util.Net.Services;

public static class AuthServiceExtensions
{
    /// <summary>Waits, without a time-out, until the first attempt to sign in has ended.</summary>
    /// <returns>Whether there is a token.</returns>
    public static async Task<bool> WaitForAuthenticationSuccessAsync(this IAuthService auth)
    {
        if (auth.AuthenticationHasCompleted)
            return auth.Token is not null;

        var completion = new TaskCompletionSource<bool>();
        auth.AuthenticationSucceeded += OnEnded;
        auth.AuthenticationFailed += OnEnded;
        return await completion.Task;

        void OnEnded(object? sender, EventArgs e)
        {
            auth.AuthenticationSucceeded -= OnEnded;
            auth.AuthenticationFailed -= OnEnded;
            completion.TrySetResult(auth.Token is not null);
        }
    }
}
