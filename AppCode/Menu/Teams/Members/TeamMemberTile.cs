using Engine.UI.Graphics;
using Lattix.Kelvra.Guilds.Api;
using Lattix.Kelvra.Guilds.Players;
using PDLX.Kit;
using PDLX.Menu.Profile;
using PDLX.Teams;

namespace PDLX.Menu.Teams.Members;

/// <summary>One member in the team's list; a press opens their details.</summary>
public sealed class TeamMemberTile : Component
{
    public required Label MemberName { get; init; }

    public required Label MemberRank { get; init; }

    /// <summary>Takes the colour of the rank.</summary>
    public required Image Background { get; init; }

    /// <summary>Marks the player's own tile.</summary>
    public required SceneObject Highlight { get; init; }

    public required PlayerProfileView Portrait { get; init; }

    public required TeamMemberView DetailsView { get; init; }

    public required LocalTeamMemberView LocalPlayerDetailsView { get; init; }

    public IPlayer? Member { get; private set; }

    public static Color ColorOf(GuildMemberRank rank) =>
        rank switch
        {
            GuildMemberRank.Owner => Palette.Amber,
            GuildMemberRank.Admin => Color.FromHex(0xFF6A4D),
            GuildMemberRank.MVP => Color.FromHex(0x8FA8FF),
            _ => Palette.Ash,
        };

    /// <summary>Changes of rank and membership reach the tile through its team, which refills the whole list.</summary>
    public void Initialize(IPlayer member)
    {
        Member?.NameChanged -= ShowName;
        Member = member;
        Member.NameChanged += ShowName;
        ShowName(member);
        MemberRank.Text = $"{member.MemberRank}";
        MemberRank.Color = ColorOf(member.MemberRank);
        Background.Color = ColorOf(member.MemberRank);
        Highlight.IsActive = member.IsLocalPlayer;
        Portrait.SetAvatar(TeamMemberData.FromSummaryPlayerData(member.SummaryPlayerData).AvatarSelection?.AvatarId);
    }

    public void ShowMemberDetails()
    {
        if (Member is LoggedInPlayer player)
            LocalPlayerDetailsView.Initialize(player);
        else if (Member?.Guild?.LocalMember is { } localPlayer)
            DetailsView.Initialize(localPlayer, Member);
    }

    protected override void OnDestroyed() => Member?.NameChanged -= ShowName;

    private void ShowName(IPlayer member) => MemberName.Text = member.IsLocalPlayer ? $"{member.Name}\n(You)" : member.Name;
}
