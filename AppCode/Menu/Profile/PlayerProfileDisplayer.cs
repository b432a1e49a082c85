using Engine.Text;
using Engine.UI;
using Engine.UI.Controls;
using Engine.UI.Graphics;
using Engine.UI.Layout;
using Lattix.DependencyInjection;
using Lattix.GameData;
using Lattix.Kelvra.Guilds;
using Lattix.Kelvra.Guilds.Api;
using Lattix.Kelvra.Guilds.Players;
using Lattix.Util.Net.Services;
using Lattix.Util.Time;
using Lattix.Util.UI;
using PDLX.GameData;
using PDLX.Kit;
using PDLX.Kit.Controls;
using PDLX.Kit.Sounds;
using PDLX.Menu.Widgets;
using PDLX.SaveData;
using PDLX.Screens;
using PDLX.Services;
using PDLX.Teams;

namespace PDLX.Menu.Profile;

/// <summary>Keeps a card up to date with a player of the team service.</summary>
public sealed class PlayerProfileDisplayer : Component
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

    private void Show(IPlayer player) => ProfileView.Populate(TeamMemberData.FromSummaryPlayerData(player.SummaryPlayerData), player.Name);
}
