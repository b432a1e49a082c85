using System.Collections;
using System.Globalization;
using Engine.Assets;
using Engine.Drawing;
using Engine.Injection;
using Engine.Json;
using Engine.Text;
using Engine.UI;
using Engine.UI.Controls;
using Engine.UI.Graphics;
using Engine.UI.Layout;
using Lattix.Ads;
using Lattix.DependencyInjection;
using Lattix.GameData;
using Lattix.Kelvra.Guilds;
using Lattix.Kelvra.Guilds.Api;
using Lattix.Kelvra.Guilds.Players;
using Lattix.MessageQueue;
using Lattix.Saving;
using Lattix.Util.Content;
using Lattix.Util.Time;
using Lattix.Util.UI;
using PDLX.Analytics;
using PDLX.GameData;
using PDLX.Gameplay.Sounds;
using PDLX.Kit;
using PDLX.Kit.Controls;
using PDLX.Kit.Icons;
using PDLX.Kit.Motion;
using PDLX.Kit.Painting;
using PDLX.Kit.Sounds;
using PDLX.Menu.Balances;
using PDLX.Menu.ContentElements;
using PDLX.Menu.Garage.Parts;
using PDLX.Menu.Widgets;
using PDLX.SaveData;
using PDLX.Screens;
using PDLX.Teams;

namespace PDLX.Menu.Profile;

/// <summary>Chooses the avatar of the player's card.</summary>
public sealed class AvatarSelectionPanel : TypedCosmeticSelectionPanel<AvatarInventoryItem, AvatarSelectionButton>
{
    protected override string? SelectedId => Player.AvatarSelection.AvatarId;

    protected override string DefaultId => PlayerProfileView.DefaultAvatarId;

    protected override void ApplySelection(string itemId) => Player.SetAvatar(itemId);

    protected override void PreviewSelection(PlayerProfileView view, string itemId) => view.SetAvatar(itemId);
}
