/*
 * Shows another member in the base class's dialog and adds the actions of an admin. Initialize
 * stores the viewer and hands over to InitializeBase, which subscribes and fills the card through
 * the overrides here. Kicks and rank changes run behind the page's busy indicator, and the card is
 * redrawn by the member's events, not by the calls.
 */
using Engine.UI.Controls;
using Lattix.Kelvra.Guilds.Api;
using Lattix.Kelvra.Guilds.Players;

namespace PDLX.Menu.Teams.Members;

/// <summary>The details of another member; admins can promote, demote and kick them.</summary>
public sealed class TeamMemberView : TeamMemberViewBase<IPlayer>
{
    private ILocalPlayer localPlayer = null!;

    public required Button KickButton { get; init; }

    public required Button DemoteButton { get; init; }

    public required Button PromoteButton { get; init; }

    public void Initialize(ILocalPlayer viewer, IPlayer member)
    {
        // The viewer has to be set first, because InitializeBase subscribes to its rank and asks
        // it for the state of the buttons.
        localPlayer = viewer;
        InitializeBase(member);
    }

    public void Kick() => Owner.AwaitTaskWithLoadingIndicator(Member.KickAsync);

    public void Promote() => ChangeRank(Member.MemberRank + 1);

    public void Demote() => ChangeRank(Member.MemberRank - 1);

    protected override void SubscribeToAdditionalEvents()
    {
        Member.Kicked += OnRemovedRemotely;
        localPlayer.RankChanged += UpdateButtons;
    }

    protected override void UnsubscribeFromAdditionalEvents()
    {
        Member.Kicked -= OnRemovedRemotely;
        localPlayer.RankChanged -= UpdateButtons;
    }

    protected override void OnRankChanged(IPlayer player)
    {
        base.OnRankChanged(player);
        UpdateButtons(player);
    }

    /// <summary>
    /// The changed player is ignored: it can be the member or the viewer, and the rank of either
    /// decides what is allowed.
    /// </summary>
    private void UpdateButtons(IPlayer changed)
    {
        Card.Frame.Buttons.IsActive = localPlayer.CanAdministrate;
        KickButton.IsInteractable = localPlayer.CanKick(Member);
        PromoteButton.IsInteractable = localPlayer.CanChangeRank(Member, up: true);
        DemoteButton.IsInteractable = localPlayer.CanChangeRank(Member, up: false);
    }

    private void ChangeRank(GuildMemberRank rank) => Owner.AwaitTaskWithLoadingIndicator(() => Member.ChangeRankAsync(rank));
}
