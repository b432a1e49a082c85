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
using Lattix.MessageQueue;
using Lattix.Saving;
using Lattix.Util.Net.Services;
using Lattix.Util.Time;
using Lattix.Util.UI;
using PDLX.GameData;
using PDLX.Kit.Sounds;
using PDLX.Menu.Widgets;
using PDLX.SaveData;
using PDLX.Screens;
using PDLX.Services;
using PDLX.Teams;

namespace PDLX.Menu.Profile;

/// <summary>Chooses the avatar of the player's card.</summary>
public sealed class AvatarSelectionPanel : CosmeticSelectionPanel
{
    protected override string SelectedId => Player.AvatarSelection.AvatarId ?? PlayerProfileView.DefaultAvatarId;

    protected override bool Lists(CosmeticInventoryItem item) => item is AvatarInventoryItem;

    protected override void ApplySelection(string itemId) => Player.SetAvatar(itemId);

    protected override void PreviewSelection(string itemId) => Preview.SetAvatar(itemId);
}
