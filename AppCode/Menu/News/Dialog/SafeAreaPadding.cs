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

namespace PDLX.Menu.News.Dialog;

/// <summary>Widens the padding of a layout group where the screen's safe area asks for more.</summary>
internal sealed class SafeAreaPadding(LayoutGroup group, float paddingScale)
{
    private readonly Padding basePadding = group.Padding;

    public void Apply()
    {
        var screen = World.Current.Platform.Screen;
        var canvasScale = group.SceneObject.GetComponentInParent<Canvas>()?.Root.ScaleFactor ?? 1f;
        var pixelsPerUnit = (canvasScale > 0f ? canvasScale : 1f) / paddingScale;
        group.Padding = new Padding(
            AtLeast(basePadding.Left, screen.SafeArea.X),
            AtLeast(basePadding.Right, screen.Width - screen.SafeArea.Right),
            AtLeast(basePadding.Top, screen.Height - screen.SafeArea.Top),
            AtLeast(basePadding.Bottom, screen.SafeArea.Y)
        );

        int AtLeast(int units, float pixels) => Math.Max(units, (int)MathF.Round(pixels / pixelsPerUnit));
    }
}
