using Engine.Injection;
using Engine.UI.Graphics;
using Lattix.DependencyInjection;
using Lattix.Kelvra.Guilds;
using Lattix.Util.Text;
using Lattix.Util.Time;
using PDLX.GameData;
using PDLX.Kit;
using PDLX.Kit.Controls;
using PDLX.Kit.Motion;
using PDLX.Kit.Painting;
using PDLX.Menu.Balances;
using PDLX.Menu.Dialogs;
using PDLX.Menu.Profile;
using PDLX.Menu.Teams.Browsing;
using PDLX.Menu.Teams.Challenge;
using PDLX.Menu.Teams.Chat;
using PDLX.Menu.Teams.Editing;
using PDLX.Menu.Teams.Members;
using PDLX.Menu.Widgets;
using PDLX.SaveData;
using PDLX.Screens;
using PDLX.Teams;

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
        if (team is not null && !GuildService.GuildInstanceManager.CurrentlyLeavingGuild)
            Owner.AwaitTaskWithLoadingIndicator(team.WithdrawJoinRequestAsync);
    }
}
