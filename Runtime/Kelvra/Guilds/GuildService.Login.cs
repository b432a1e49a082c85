/*
 * Keeps the login state that the rest of GuildService relies on. TryAuthenticateAsync starts
 * AuthenticateAsync or joins the attempt that is running; that asks the API for a login, creates a
 * profile for an unknown player, and ends in FinishAuthentication or ReportFailure. Clearing the
 * login raises a counter, by which a reply still on its way is recognised as outdated and dropped.
 * AuthenticationSuccess is raised only for a login that brought login info.
 */
using Lattix.Kelvra.Guilds.Api;
using Lattix.Kelvra.Guilds.Players;
using Lattix.Util.Http;

namespace Lattix.Kelvra.Guilds;

// Logs the player in, and creates their profile on first use.
public sealed partial class GuildService
{
    /// <summary>
    /// Starts as a completed task, because TryAuthenticateAsync takes completion as leave to start
    /// an attempt.
    /// </summary>
    private Task authentication = Task.CompletedTask;
    private bool isAuthenticationComplete;

    /// <summary>Counts how often the login was cleared. An attempt that began before the last time ends without effect.</summary>
    private int clearings;

    public event Action? AuthenticationSuccess;

    public event Action<Exception>? AuthenticationFailure;

    public LoginInfo? CurrentLoginInfo { get; private set; }

    public LoggedInPlayer? LoggedInUser { get; private set; }

    /// <summary>
    /// Asks the installed init at each read, so installing the maintenance one makes this false at
    /// once, even after a successful login.
    /// </summary>
    public bool Authenticated => isAuthenticationComplete && GuildServiceInit.CanAuthenticate;

    public Task TryAuthenticateAsync()
    {
        if (!GuildServiceInit.CanAuthenticate)
        {
            ClearLoginInfo();
            return Task.CompletedTask;
        }

        // A finished attempt does not block another, so a call after a login logs in again.
        // Callers who come while one is running share its task.
        if (authentication.IsCompleted)
            authentication = AuthenticateAsync();
        return authentication;
    }

    public void SetLoginInfo(LoginInfo? loginInfo)
    {
        CurrentLoginInfo = loginInfo;
        if (loginInfo is null)
            return;

        Log.D("Setting guild service login info");
        LoggedInUser = new LoggedInPlayer(loginInfo.player, this);
    }

    public void ClearLoginInfo()
    {
        CurrentLoginInfo = null;
        LoggedInUser = null;
        // Lets the next TryAuthenticateAsync start afresh instead of joining an attempt whose
        // result will be dropped.
        authentication = Task.CompletedTask;
        clearings++;
    }

    private async Task AuthenticateAsync()
    {
        Log.D("Attempting guild service authentication");
        // If this is 2 now and clearings is 3 when the reply arrives, the login was cleared in
        // between and the reply must not be applied.
        var clearingsBefore = clearings;
        LoginInfo? login;
        try
        {
            login = await GuildAPIService.LoginAsync();
        }
        catch (CohortisGuildAPIException refusal) when (refusal.Code == CohortisReasonCodes.PlayerNotFound)
        {
            // The catch clause below does not cover what is thrown inside this one, so
            // CreateProfileAsync catches its own failures.
            login = await CreateProfileAsync();
        }
        catch (Exception failure) when (failure is CohortisGuildAPIException or VornickHttpClientException)
        {
            if (clearings == clearingsBefore)
            {
                // Reported before clearing, so that handlers of AuthenticationFailure still find
                // the previous login info.
                ReportFailure(failure);
                ClearLoginInfo();
            }
            return;
        }

        if (clearings == clearingsBefore)
            FinishAuthentication(login);
    }

    private async Task<LoginInfo?> CreateProfileAsync()
    {
        if (!GuildServiceInit.CanCreateProfile || GuildServiceInit.CreateNewUser() is not { } profile)
            return null;

        try
        {
            return (await GuildAPIService.UpdatePlayerAsync(profile)).LoginInfo;
        }
        catch (Exception failure) when (failure is CohortisGuildAPIException or VornickHttpClientException)
        {
            ReportFailure(failure);
            return null;
        }
    }

    private void FinishAuthentication(LoginInfo? login)
    {
        SetLoginInfo(login);
        if (login is null)
        {
            Log.D("Guild service authentication complete. Null login info.");
            return;
        }

        if (!string.IsNullOrEmpty(login.player.playerName))
            GuildServiceInit.SetPlayerName(login.player.playerName);
        // The login info and this flag are set before the event, so that its handlers can already
        // use LoggedInUser.
        isAuthenticationComplete = true;
        GuildServiceInit.FinishAuthentication();
        GuildLoader.LoadLocalUserGuild();
        AuthenticationSuccess?.Invoke();
        Log.D("Guild service authentication completed successfully.");
    }

    private void ReportFailure(Exception failure)
    {
        Log.Ex(failure, logToCrashReport: true);
        // The cast in the else branch relies on the callers' filters, which let just these two
        // exception types through.
        if (failure is CohortisGuildAPIException refusal)
            GuildServiceInit.AuthenticationFailed(refusal.Code, refusal.Error);
        else
            GuildServiceInit.AuthenticationFailed((int)((VornickHttpClientException)failure).HttpStatusCode, failure.Message);
        AuthenticationFailure?.Invoke(failure);
    }
}
