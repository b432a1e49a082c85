using Engine.UI.Graphics;
using Lattix.Kelvra.Guilds.Api;
using PDLX.Kit;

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

    /// <summary>The team that the entry shows; null on the template.</summary>
    public GuildData? Guild { get; private set; }

    public void Initialize(GuildData guild)
    {
        Guild = guild;
        TeamName.Text = guild.name;
        TeamKey.Text = guild.guildKey;
        Tags.Text = string.Join(", ", TeamMetadata.Of(guild).Tags);
        MemberCount.Text = $"{guild.memberCount} / {guild.capacity}";
        MemberCount.Color = guild.memberCount < guild.capacity ? Palette.Chalk : Palette.SignalRed;
        ClosedMark.IsActive = !guild.isOpen;
    }
}
