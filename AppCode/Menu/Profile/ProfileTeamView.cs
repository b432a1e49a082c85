/*
 * Shows the local player's team and its level, or a text for a player without one. It follows
 * guild changes while enabled and reads the current guild again each time it is enabled.
 */
using Engine.Injection;
using Engine.UI.Graphics;
using Lattix.DependencyInjection;
using Lattix.Kelvra.Guilds;
using PDLX.GameData;

namespace PDLX.Menu.Profile;

/// <summary>Names the local player's team on the profile.</summary>
public sealed class ProfileTeamView : Component, IInjectOnLoad
{
    public required Label TeamName { get; init; }

    public required Label Detail { get; init; }

    [InjectedProperty]
    private IGuildService Guilds { get; set; } = null!;

    [InjectedProperty]
    private AppConfiguration Configuration { get; set; } = null!;

    protected override void OnEnabled()
    {
        // Catches up with changes made while this was disabled and not subscribed.
        Show();
        Guilds.GuildInstanceManager.GuildChanged += Show;
    }

    protected override void OnDisabled() => Guilds.GuildInstanceManager.GuildChanged -= Show;

    /// <summary>
    /// A team without stats counts as having 0 experience.
    /// </summary>
    private void Show() =>
        (TeamName.Text, Detail.Text) = Guilds.GuildInstanceManager.CurrentGuild?.Data is { } team
            ? (team.name, $"Level {Configuration.TeamsConfig.GetLevelForExperience(team.stats?.guildExperience ?? 0).Level} Team")
            : ("No team", "Racing solo");
}
