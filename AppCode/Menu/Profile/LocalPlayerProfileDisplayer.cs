using Engine.Injection;
using Lattix.DependencyInjection;
using Lattix.Kelvra.Guilds;
using Lattix.Kelvra.Guilds.Players;
using PDLX.SaveData;
using PDLX.Teams;

namespace PDLX.Menu.Profile;

/// <summary>
/// Keeps a card up to date with the local player. The name is the one that the team service knows. Level and cosmetics come from the
/// save game, because the service's copy of them lags behind after playing offline.
/// </summary>
public sealed class LocalPlayerProfileDisplayer : PlayerProfileDisplayer, IInjectOnLoad
{
    [InjectedProperty]
    private PlayerManager Player { get; set; } = null!;

    [InjectedProperty]
    private TeamService Teams { get; set; } = null!;

    [InjectedProperty]
    private IGuildService Guilds { get; set; } = null!;

    /// <summary>Shows what is stored, in place of any preview.</summary>
    public void Refresh()
    {
        ProfileView.Populate(Teams.LocalTeamMemberData, Player.PlayerName);
        ProfileView.SetLevel(Player.Level);
        Initialize(Guilds.LoggedInUser);
    }

    protected override void Show(IPlayer player) => ProfileView.SetPlayerName(player.Name);

    protected override void OnEnabled()
    {
        Refresh();
        Guilds.AuthenticationSuccess += Refresh;
        Player.PlayerNameChanged += ProfileView.SetPlayerName;
        Player.LevelChanged += OnLevelChanged;
        Player.AvatarChanged += ProfileView.SetAvatar;
        Player.BannerChanged += ProfileView.SetBanner;
    }

    protected override void OnDisabled()
    {
        Initialize(null);
        Guilds.AuthenticationSuccess -= Refresh;
        Player.PlayerNameChanged -= ProfileView.SetPlayerName;
        Player.LevelChanged -= OnLevelChanged;
        Player.AvatarChanged -= ProfileView.SetAvatar;
        Player.BannerChanged -= ProfileView.SetBanner;
    }

    private void OnLevelChanged(int before, int after) => ProfileView.SetLevel(Player.Level);
}
