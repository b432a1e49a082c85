using Engine.UI.Graphics;
using Lattix.Kelvra.Guilds.Api;
using Lattix.Util.Time;
using PDLX.GameData;
using PDLX.Kit;
using PDLX.Kit.Controls;
using PDLX.Kit.Motion;
using PDLX.Kit.Painting;
using PDLX.Menu.Balances;
using PDLX.Menu.Dialogs;
using PDLX.Menu.Profile;
using PDLX.Menu.Teams.Challenge;
using PDLX.Menu.Teams.Chat;
using PDLX.Menu.Teams.Editing;
using PDLX.Menu.Teams.Members;
using PDLX.Menu.Widgets;
using PDLX.SaveData;
using PDLX.Screens;
using PDLX.Teams;

namespace PDLX.Menu.Teams.Browsing;

/// <summary>One team of the list.</summary>
public sealed class TeamsListEntry : Component
{
    public required Label TeamName { get; init; }

    public required Label TeamKey { get; init; }

    public required Label Tags { get; init; }

    public required Label MemberCount { get; init; }

    /// <summary>Marks a team that has to approve new members.</summary>
    public required SceneObject ClosedMark { get; init; }

    /// <summary>Null on the template.</summary>
    public GuildData? Guild { get; private set; }

    public void Initialize(GuildData guild)
    {
        Guild = guild;
        TeamName.Text = guild.name;
        TeamKey.Text = guild.guildKey;
        Tags.Text = string.Join(", ", TeamMetadata.Of(guild).Tags);
        MemberCount.Text = $"{guild.memberCount} / {guild.capacity}";
        ClosedMark.IsActive = !guild.isOpen;
    }
}
