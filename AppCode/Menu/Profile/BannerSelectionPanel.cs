/*
 * Ties the shared selection panel to banners. As with avatars, a preview touches only the given
 * view, and the choice reaches Player only when it is applied.
 */
using PDLX.GameData;

namespace PDLX.Menu.Profile;

/// <summary>Chooses the banner of the player's card.</summary>
public sealed class BannerSelectionPanel : TypedCosmeticSelectionPanel<BannerInventoryItem, BannerSelectionButton>
{
    protected override string? SelectedId => Player.AvatarSelection.BannerId;

    protected override string DefaultId => PlayerProfileView.DefaultBannerId;

    protected override void ApplySelection(string itemId) => Player.SetBanner(itemId);

    protected override void PreviewSelection(PlayerProfileView view, string itemId) => view.SetBanner(itemId);
}
