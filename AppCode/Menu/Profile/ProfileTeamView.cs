using System.Collections;
using System.Globalization;
using Engine.Assets;
using Engine.Drawing;
using Engine.Injection;
using Engine.Json;
using Engine.Text;
using Engine.UI;
using Engine.UI.Controls;
using Engine.UI.Graphics;
using Engine.UI.Layout;
using Lattix.Ads;
using Lattix.DependencyInjection;
using Lattix.GameData;
using Lattix.Kelvra.Guilds;
using Lattix.Kelvra.Guilds.Api;
using Lattix.Kelvra.Guilds.Players;
using Lattix.MessageQueue;
using Lattix.Saving;
using Lattix.Util.Content;
using Lattix.Util.Time;
using Lattix.Util.UI;
using PDLX.Analytics;
using PDLX.GameData;
using PDLX.Gameplay.Sounds;
using PDLX.Kit;
using PDLX.Kit.Controls;
using PDLX.Kit.Icons;
using PDLX.Kit.Motion;
using PDLX.Kit.Painting;
using PDLX.Kit.Sounds;
using PDLX.Menu.Balances;
using PDLX.Menu.ContentElements;
using PDLX.Menu.Garage.Parts;
using PDLX.Menu.Widgets;
using PDLX.SaveData;
using PDLX.Screens;
using PDLX.Teams;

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
        Show();
        Guilds.GuildInstanceManager.GuildChanged += Show;
    }

    protected override void OnDisabled() => Guilds.GuildInstanceManager.GuildChanged -= Show;

    private void Show() =>
        (TeamName.Text, Detail.Text) = Guilds.GuildInstanceManager.CurrentGuild?.Data is { } team
            ? (team.name, $"Level {Configuration.TeamsConfig.GetLevelForExperience(team.stats?.guildExperience ?? 0)} Team")
            : ("No team", "Find one on the Teams page.");
}
