using Engine.UI.Controls;
using Lattix.Kelvra.Guilds.Api;
using Lattix.Kelvra.Guilds.Players;

namespace PDLX.Menu.Teams.Members;

/// <summary>The details of another member; admins can promote, demote and kick them.</summary>
public sealed class TeamMemberView : Component
{
    private ILocalPlayer localPlayer = null!;
    private IPlayer member = null!;

    public required TeamsPage Owner { get; init; }

    public required MemberDetailsCard Card { get; init; }

    public required Button KickButton { get; init; }

    public required Button DemoteButton { get; init; }

    public required Button PromoteButton { get; init; }

    public void Initialize(ILocalPlayer viewer, IPlayer shown)
    {
        localPlayer = viewer;
        member = shown;
        Card.Open(shown);
    }

    public void UpdateButtons()
    {
        Card.Frame.Buttons.IsActive = localPlayer.CanAdministrate;
        KickButton.IsInteractable = localPlayer.CanKick(member);
        PromoteButton.IsInteractable = localPlayer.CanChangeRank(member, up: true);
        DemoteButton.IsInteractable = localPlayer.CanChangeRank(member, up: false);
    }

    public void Kick() => Owner.AwaitTaskWithLoadingIndicator(member.KickAsync);

    public void Promote() => ChangeRank(member.MemberRank + 1);

    public void Demote() => ChangeRank(member.MemberRank - 1);

    private void ChangeRank(GuildMemberRank rank) => Owner.AwaitTaskWithLoadingIndicator(() => member.ChangeRankAsync(rank));
}
