/*
 * Fills those parts of a player's card that have been assigned and skips the rest. Populate writes
 * a whole record through the four setters, which can also be called alone to change one part. Both
 * pictures go through Load, which looks them up in the injected configuration, so injection has to
 * come before a picture is set.
 */
using System.Globalization;
using Engine.Injection;
using Engine.UI.Graphics;
using Lattix.DependencyInjection;
using PDLX.GameData;
using PDLX.SaveData;
using PDLX.Teams;

namespace PDLX.Menu.Profile;

/// <summary>A player's card: avatar, banner, name and level, each of them optional.</summary>
public sealed class PlayerProfileView : Component, IInjectOnLoad
{
    public const string DefaultAvatarId = "Avatar01";
    public const string DefaultBannerId = "Banner02";

    public Image? Avatar { get; set; }

    public Image? Banner { get; set; }

    /// <summary>Names come from other players, so this label must not read tags.</summary>
    public Label? PlayerNameText { get; set; }

    public Label? PlayerLevelText { get; set; }

    /// <summary>
    /// Needs {0} where the level goes: 12 gives "Level 12".
    /// </summary>
    public string LevelFormat { get; set; } = "Level {0}";

    [InjectedProperty]
    private AppConfiguration Configuration { get; set; } = null!;

    public void Populate(TeamMemberData memberData, string playerName)
    {
        SetPlayerName(playerName);
        SetLevel(memberData.PlayerLevel);
        SetAvatar(memberData.AvatarSelection?.AvatarId);
        SetBanner(memberData.AvatarSelection?.BannerId);
    }

    /// <param name="name">Empty until the player has an account, which comes with the first win.</param>
    public void SetPlayerName(string name) => PlayerNameText?.Text = name.Length == 0 ? "Player" : PlayerManager.Shorten(name);

    public void SetLevel(int level) => PlayerLevelText?.Text = string.Format(CultureInfo.CurrentCulture, LevelFormat, level);

    public void SetAvatar(string? id) => Load<AvatarInventoryItem>(Avatar, id, DefaultAvatarId);

    public void SetBanner(string? id) => Load<BannerInventoryItem>(Banner, id, DefaultBannerId);

    private void Load<T>(Image? image, string? id, string defaultId)
        where T : CosmeticInventoryItem
    {
        if (image is null)
            return;

        var items = Configuration.Inventory;
        // Tries the given id, then the default, then the first item that has a sprite. If all
        // three find nothing, the image keeps what it shows.
        var item =
            items.Get<T>(id) ?? items.Get<T>(defaultId) ?? items.GetItems<T>().FirstOrDefault(static item => item.Sprite is not null);
        item?.LoadInto(image, ImageUtil.ItemFadeSeconds);
    }
}
