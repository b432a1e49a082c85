using Engine.Injection;
using Lattix.DependencyInjection;
using PDLX.SaveData;

namespace PDLX.Menu.Profile;

/// <summary>Keeps a card up to date with the local player.</summary>
public sealed class LocalPlayerProfileDisplayer : Component, IInjectOnLoad
{
    public required PlayerProfileView ProfileView { get; set; }

    [InjectedProperty]
    private PlayerManager Player { get; set; } = null!;

    /// <summary>Shows what is stored, in place of any preview.</summary>
    public void Refresh()
    {
        ProfileView.SetPlayerName(Player.PlayerName);
        ProfileView.SetLevel(Player.Level);
        ProfileView.SetAvatar(Player.AvatarSelection.AvatarId);
        ProfileView.SetBanner(Player.AvatarSelection.BannerId);
    }

    protected override void OnEnabled()
    {
        Refresh();
        Player.PlayerNameChanged += ProfileView.SetPlayerName;
        Player.LevelChanged += OnLevelChanged;
        Player.AvatarChanged += ProfileView.SetAvatar;
        Player.BannerChanged += ProfileView.SetBanner;
    }

    protected override void OnDisabled()
    {
        Player.PlayerNameChanged -= ProfileView.SetPlayerName;
        Player.LevelChanged -= OnLevelChanged;
        Player.AvatarChanged -= ProfileView.SetAvatar;
        Player.BannerChanged -= ProfileView.SetBanner;
    }

    private void OnLevelChanged(int before, int after) => ProfileView.SetLevel(Player.Level);
}
