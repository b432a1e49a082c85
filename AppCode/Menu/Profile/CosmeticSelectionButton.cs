using Engine.Text;
using Engine.UI;
using Engine.UI.Controls;
using Engine.UI.Graphics;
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

/// <summary>One avatar or banner to choose.</summary>
public sealed class CosmeticSelectionButton : Component
{
    public required Toggle Toggle { get; init; }

    public required Image Image { get; init; }

    [NotSerialized]
    public CosmeticInventoryItem? Item { get; private set; }

    public void Initialize(CosmeticInventoryItem item)
    {
        Item = item;
        item.LoadInto(Image, ImageUtil.ItemFadeSeconds);
    }
}
