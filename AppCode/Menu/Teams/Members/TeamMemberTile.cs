using Engine.UI.Graphics;
using Lattix.Kelvra.Guilds.Players;
using PDLX.Menu.Profile;
using PDLX.Teams;

namespace PDLX.Menu.Teams.Members;

/// <summary>One member in the team's list; a press opens their details.</summary>
public sealed class TeamMemberTile : Component
{
    private ILocalPlayer? localPlayer;

    public TeamView Owner { get; set; } = null!;

    public required Label MemberName { get; init; }

    public required Label MemberRank { get; init; }

    /// <summary>Takes the colour of the rank.</summary>
    public required Image Background { get; init; }

    /// <summary>Marks the player's own tile.</summary>
    public required SceneObject Highlight { get; init; }

    public required PlayerProfileView Portrait { get; init; }

    public required TeamMemberView DetailsView { get; init; }

    public required LocalTeamMemberView LocalPlayerDetailsView { get; init; }

    /// <summary>The member that the tile shows; null on the template.</summary>
    public IPlayer? Member { get; private set; }

    /// <summary>A member who leaves is taken off the list by the team view, which refills its tiles on every change of the team.</summary>
    public void Initialize(ILocalPlayer? localMember, IPlayer member)
    {
        Unsubscribe();
        localPlayer = localMember;
        Member = member;
        Member.NameChanged += Show;
        Member.SummaryDataChanged += Show;
        Member.RankChanged += OnRankChanged;
        Show(member);
    }

    public void ShowMemberDetails()
    {
        if (Member is LoggedInPlayer player)
            LocalPlayerDetailsView.Initialize(player);
        else if (Member is not null && localPlayer is not null)
            DetailsView.Initialize(localPlayer, Member);
    }

    protected override void OnDestroyed() => Unsubscribe();

    private void Show(IPlayer member)
    {
        MemberName.Text = member.IsLocalPlayer ? $"{member.Name}\n(You)" : member.Name;
        MemberRank.Text = $"{member.MemberRank}";
        MemberRank.Color = RankColors.Of(member.MemberRank);
        Background.Color = RankColors.Of(member.MemberRank);
        Highlight.IsActive = member.IsLocalPlayer;
        Portrait.SetAvatar(TeamMemberData.FromSummaryPlayerData(member.SummaryPlayerData).AvatarSelection?.AvatarId);
    }

    private void OnRankChanged(IPlayer member)
    {
        Show(member);
        Owner.SortMembers();
    }

    private void Unsubscribe()
    {
        Member?.NameChanged -= Show;
        Member?.SummaryDataChanged -= Show;
        Member?.RankChanged -= OnRankChanged;
    }
}
