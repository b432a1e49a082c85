using PDLX.GameData;

namespace PDLX.Menu.Profile;

/// <summary>Chooses the avatar of the player's card.</summary>
public sealed class AvatarSelectionPanel : CosmeticSelectionPanel
{
    protected override string SelectedId => Player.AvatarSelection.AvatarId ?? PlayerProfileView.DefaultAvatarId;

    protected override bool Lists(CosmeticInventoryItem item) => item is AvatarInventoryItem;

    protected override void ApplySelection(string itemId) => Player.SetAvatar(itemId);

    protected override void PreviewSelection(string itemId) => Preview.SetAvatar(itemId);
}
