/*
 * Runs at most one current authentication attempt for the socket. TryAuthenticate is cheap to call
 * repeatedly: it starts an attempt only if none is running, the connection still needs one and a
 * user exists. An attempt obtains a token, refreshing it if necessary, sends it and, on failure,
 * waits before it gives way to the next. Reset must be called when the connection is lost, as it
 * cancels the attempt and asks for a new one.
 */
using Lattix.Util.Net.Services;

namespace Lattix.Util.Net.WebSocket;

/// <summary>Sends the player's token once on every connection, and keeps trying until it has gone out.</summary>
[SuppressMessage("Design", "CA1001", Justification = "Each attempt disposes its own cancellation source.")]
internal sealed class LumiskAuthenticator(IWebSocket socket, IAuthService authService, LumiskHandshake handshake)
{
    public static readonly TimeSpan AuthenticationAttemptFrequency = TimeSpan.FromSeconds(5);

    /// <summary>
    /// Non-null while an attempt runs, its waiting time included, which is what keeps
    /// TryAuthenticate from starting another.
    /// </summary>
    private CancellationTokenSource? attempt;
    private bool needsToAuthenticate = true;
    private bool isTokenRefused;
    private string? sentUserId;

    /// <summary>The server takes one token a connection, so another user needs a new one.</summary>
    public bool HasUserChanged => !needsToAuthenticate && authService.UserId is { } userId && userId != sentUserId;

    /// <summary>Starts an attempt if one is needed and there is a user.</summary>
    public void TryAuthenticate()
    {
        if (attempt is null && needsToAuthenticate && authService.UserId is not null)
            AsyncUtil.FireAndForget(RunAttemptAsync());
    }

    /// <summary>The connection is gone: the next one has to authenticate again.</summary>
    public void Reset()
    {
        // The fields are reset before the cancellation, because Cancel can run the attempt's
        // continuation at once, and that must already find the new state.
        var running = attempt;
        attempt = null;
        needsToAuthenticate = true;
        running?.Cancel();
    }

    /// <summary>Makes the next attempt begin with a new token.</summary>
    public void OnTokenRefused() => isTokenRefused = true;

    private async Task RunAttemptAsync()
    {
        // Set before the first await, so a second call to TryAuthenticate already sees the
        // attempt.
        using var own = attempt = new CancellationTokenSource();
        try
        {
            var isSent = await SendTokenAsync(own.Token);
            // The attempt stays current during this delay, which spaces failed tries five seconds
            // apart.
            if (!isSent)
                await Task.Delay(AuthenticationAttemptFrequency, World.Time, own.Token);

            // If Reset came during the send, the result belongs to the old connection and must not
            // clear needsToAuthenticate for the new one.
            own.Token.ThrowIfCancellationRequested();
            SocketLog.Write(
                $"Finished with authentication attempt. Success: {isSent}. "
                    + $"Current websocket connected: {socket.IsConnected}, connecting: {socket.IsConnecting}."
            );
            needsToAuthenticate = !isSent;
        }
        catch (OperationCanceledException)
        {
            SocketLog.Write("Authenticate task canceled");
        }
        finally
        {
            // After a Reset a newer attempt may be in the field, and a cancelled one must not
            // remove it.
            if (attempt == own)
                attempt = null;
        }
    }

    private async Task<bool> SendTokenAsync(CancellationToken cancellation)
    {
        // A refused token skips the wait, which could report success for that same token, and goes
        // straight to the refresh.
        var hasToken = !isTokenRefused && await authService.WaitForAuthenticationSuccessAsync();
        cancellation.ThrowIfCancellationRequested();
        if (!hasToken && !await TryRefreshTokenAsync())
        {
            SocketLog.Write("Auth service failed to authenticate after second attempt.");
            return false;
        }

        cancellation.ThrowIfCancellationRequested();
        SocketLog.Write("Authenticating with Lumisk");
        // Noted at the moment of sending, so that HasUserChanged compares against the user whose
        // token went out.
        sentUserId = authService.UserId;
        var isSent = await socket.AuthenticateAsync(authService.Token, handshake.CreateUserData());
        if (!isSent)
            SocketLog.Write("Did not send authentication message, retrying later");
        return isSent;
    }

    private async Task<bool> TryRefreshTokenAsync()
    {
        SocketLog.Write("Auth service failed to authenticate. Refreshing token and trying again.");
        try
        {
            await authService.RefreshTokenAsync();
        }
        catch (Exception failure)
        {
            SocketLog.Write($"The token could not be refreshed: {failure.Message}");
            return false;
        }

        // Reached only after a successful refresh; a failed one leaves the flag set, and the next
        // attempt refreshes again.
        isTokenRefused = false;
        return await authService.WaitForAuthenticationSuccessAsync();
    }
}
