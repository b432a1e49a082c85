/*
 * Picks a message, and either a sign or the spinner, from the state of the guild service and the
 * sign-in. TeamsPage calls Refresh whenever it chooses its view, and a timer that starts with each
 * enabling calls it once more when the wait has become long. Disabling cancels the timer, so each
 * showing counts from zero.
 */
using Engine.Injection;
using Engine.UI.Graphics;
using Lattix.DependencyInjection;
using Lattix.Kelvra.Guilds;
using Lattix.Util.Net.Services;
using PDLX.Kit.Icons;

namespace PDLX.Menu.Teams;

/// <summary>Covers the team list while the guild service does not work, and says why.</summary>
public sealed class ServiceNotice : Component, IInjectOnLoad
{
    private const float SlowAfterSeconds = 8f;

    private object? slowTimer;
    private bool isSlow;

    public required SceneObject Spinner { get; init; }

    /// <summary>Takes the spinner's place when waiting does not help.</summary>
    public required Image Sign { get; init; }

    public required Label Text { get; init; }

    [InjectedProperty]
    private IGuildService GuildService { get; set; } = null!;

    [InjectedProperty]
    private IAuthService AuthService { get; set; } = null!;

    [InjectedProperty]
    private IThreadingUtil ThreadingUtil { get; set; } = null!;

    public void Refresh()
    {
        // The first matching arm wins, so maintenance goes before the sign-in hints, and those go
        // before the slow message: without a user ID the lock still shows after eight seconds. A
        // null sign means that the player only has to wait, and keeps the spinner.
        var (sign, text) = GuildService switch
        {
            { SessionMaintenanceState: SessionMaintenanceState.InMaintenance } => (
                "wrench",
                "Teams are closed for maintenance. Your wins count later."
            ),
            { SessionMaintenanceState: SessionMaintenanceState.ReadyForRestart } or { ServiceState: GuildStatus.Maintenance } => (
                "check",
                "The maintenance is over. Restart the game to get back to teams."
            ),
            { ServiceState: GuildStatus.Cohortis } when AuthService.UserIsAnonymous => ("lock", "Sign back in to get back to your team."),
            _ when AuthService.UserId is null => ("lock", "Win a race to unlock teams."),
            _ when isSlow => (null, "The team service does not answer. The game keeps trying."),
            _ => (null, "Connecting to the team service…"),
        };
        Text.Text = text;
        Spinner.IsActive = sign is null;
        Sign.SceneObject.IsActive = sign is not null;
        if (sign is not null)
            Sign.Sprite = GameIcons.Find(sign);
    }

    protected override void OnEnabled() => slowTimer = ThreadingUtil.RunLater(OnSlow, SlowAfterSeconds);

    protected override void OnDisabled()
    {
        ThreadingUtil.CancelRunLater(slowTimer);
        // Otherwise the next showing would begin with the slow message.
        isSlow = false;
    }

    private void OnSlow()
    {
        isSlow = true;
        Refresh();
    }
}
