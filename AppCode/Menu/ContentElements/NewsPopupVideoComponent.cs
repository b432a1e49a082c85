using System.Collections;
using System.Globalization;
using Engine.Assets;
using Engine.Drawing;
using Engine.Injection;
using Engine.Json;
using Engine.Rendering.Materials;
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
using PDLX.Menu.Garage.Parts;
using PDLX.Menu.Widgets;
using PDLX.SaveData;
using PDLX.Screens;
using PDLX.Teams;

namespace PDLX.Menu.ContentElements;

/// <summary>Fits a video into its element without stretching it. The element stays blank until the first frame is there.</summary>
public sealed class NewsPopupVideoComponent : UiComponent
{
    /// <summary>The player draws on it, with a texture that it releases itself.</summary>
    public required RawImage Screen { get; init; }

    protected override void LateUpdate()
    {
        Screen.Color = Screen.Texture is null ? Color.Clear : Color.White;
        if (
            Screen.Texture is not PaintedTexture { Pixels: { Width: > 0, Height: > 0 } frame }
            || Rect.Size is not { X: > 0f, Y: > 0f } room
        )
            return;

        // The layout owns the element's size, so the picture is scaled inside it.
        var size = new Vector2(frame.Width, frame.Height);
        Transform.LocalScale = new Vector3(size * Math.Min(room.X / size.X, room.Y / size.Y) / room, 1f);
    }
}
