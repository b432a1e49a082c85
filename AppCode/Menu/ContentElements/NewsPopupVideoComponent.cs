using Engine.Rendering.Materials;
using Engine.UI;
using Engine.UI.Graphics;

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
