/*
 * Shows the name of the team that TeamsPage.OnTeamChanged passes to Initialize, and withdraws the
 * request through the page's busy indicator.
 */
using Engine.Injection;
using Engine.UI.Graphics;
using Lattix.DependencyInjection;
using Lattix.Kelvra.Guilds;

namespace PDLX.Menu.Teams;

/// <summary>Stands while the player's request to join a closed team waits for approval.</summary>
public sealed class PendingTeamView : Component, IInjectOnLoad
{
    private Guild? team;

    public required TeamsPage Owner { get; init; }

    public required Label TeamName { get; init; }

    [InjectedProperty]
    private IGuildService GuildService { get; set; } = null!;

    public void Initialize(Guild requested)
    {
        team = requested;
        TeamName.Text = requested.Data.name;
    }

    public void Leave()
    {
        // Nothing happens before Initialize has set a team, or while the guild manager reports
        // that a team is being left.
        if (team is not null && !GuildService.GuildInstanceManager.CurrentlyLeavingGuild)
            Owner.AwaitTaskWithLoadingIndicator(team.WithdrawJoinRequestAsync);
    }
}
