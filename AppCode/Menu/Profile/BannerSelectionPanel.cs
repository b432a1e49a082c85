using PDLX.GameData;

namespace PDLX.Menu.Profile;

/// <summary>Chooses the banner of the player's card.</summary>
public sealed class BannerSelectionPanel : CosmeticSelectionPanel
{
    protected override string SelectedId => Player.AvatarSelection.BannerId ?? PlayerProfileView.DefaultBannerId;

    protected override bool Lists(CosmeticInventoryItem item) => item is BannerInventoryItem;

    protected override void ApplySelection(string itemId) => Player.SetBanner(itemId);

    protected override void PreviewSelection(string itemId) => Preview.SetBanner(itemId);
}
