using Engine.Drawing;
using Engine.UI.Graphics;

namespace PDLX.Kit.Controls;

public static class AvatarTemplate
{
    /// <summary>A player's picture in a frame.</summary>
    /// <param name="frame">Amber for the player, chalk on pictures, and none among many.</param>
    public static Image AddAvatar(this SceneObject place, Sprite? picture, Color? frame = null)
    {
        place.Name = "Avatar";
        var image = place.AddPicture(picture);
        if (frame is { } color)
            place.Fill().AddSurface(Surfaces.PictureFrame(color), leans: false).IsHitTarget = false;
        return image;
    }
}
