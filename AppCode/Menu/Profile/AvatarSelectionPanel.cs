/*
 * Ties the shared selection panel to avatars. A preview changes only the view it is given, while
 * applying goes through Player, whose change event also updates the local player's card.
 */
using PDLX.GameData;

namespace PDLX.Menu.Profile;

/// <summary>Chooses the avatar of the player's card.</summary>
public sealed class AvatarSelectionPanel : TypedCosmeticSelectionPanel<AvatarInventoryItem, AvatarSelectionButton>
{
    protected override string? SelectedId => Player.AvatarSelection.AvatarId;

    protected override string DefaultId => PlayerProfileView.DefaultAvatarId;

    protected override void ApplySelection(string itemId) => Player.SetAvatar(itemId);

    protected override void PreviewSelection(PlayerProfileView view, string itemId) => view.SetAvatar(itemId);
}
