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

namespace PDLX.Menu.Shop.Page;

/// <summary>The button for one section of the shop.</summary>
public sealed class ShopSectionTab : UiComponent
{
    /// <summary>Fades out to reveal the strip's indicator behind it.</summary>
    public required Image Surface { get; init; }

    public required Label Title { get; init; }

    /// <summary>From 0 to 1.</summary>
    [NotSerialized]
    public float Selection { get; private set; }

    public void Show(float selection, float scale)
    {
        Selection = selection;
        Surface.Color = Color.White.WithAlpha(1f - selection);
        Title.Color = Color.Lerp(Palette.Steel, Palette.Ink, selection);
        Rect.SetShownOffset(Vector2.Zero, scale);
    }
}
