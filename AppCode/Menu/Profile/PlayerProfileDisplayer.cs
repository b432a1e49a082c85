using Lattix.Kelvra.Guilds.Players;
using PDLX.Teams;

namespace PDLX.Menu.Profile;

/// <summary>Keeps a card up to date with a player of the team service.</summary>
public class PlayerProfileDisplayer : Component
{
    private IPlayer? followed;

    public required PlayerProfileView ProfileView { get; init; }

    /// <param name="player">Null stops following.</param>
    public void Initialize(IPlayer? player)
    {
        followed?.SummaryDataChanged -= Show;
        followed?.NameChanged -= Show;
        followed = player;
        if (player is null)
            return;

        player.SummaryDataChanged += Show;
        player.NameChanged += Show;
        Show(player);
    }

    protected override void OnDestroyed() => Initialize(null);

    protected virtual void Show(IPlayer player) =>
        ProfileView.Populate(TeamMemberData.FromSummaryPlayerData(player.SummaryPlayerData), player.Name);
}
