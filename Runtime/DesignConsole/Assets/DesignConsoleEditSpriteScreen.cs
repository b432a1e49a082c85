/*
 * Supplies the preview for the inherited sprite editor: the picture is scaled to the largest size
 * that fits the given box undistorted.
 */
using Engine.Drawing;
using Engine.Gui;
using Lattix.DesignConsole.Inspection;

namespace Lattix.DesignConsole.Assets;

/// <summary>Previews and replaces a sprite.</summary>
public sealed class DesignConsoleEditSpriteScreen(FieldOrProperty member) : DesignConsoleEditDrawableObjectScreen<Sprite>(member)
{
    protected override void DrawProportionalObjectInRect(Sprite? obj, float maxWidth, float maxHeight, bool center)
    {
        // The pattern rejects null too, and positive sides keep the divisions below valid.
        if (obj is not { Size: { X: > 0f, Y: > 0f } })
            return;

        var gui = ImmediateGui.Current;
        // The tighter side decides: a 200x100 sprite in a 100x100 box gets the factor min(0.5, 1)
        // and becomes 100x50; centred, it is inset by 25 from the top.
        var size = obj.Size * Math.Min(maxWidth / obj.Size.X, maxHeight / obj.Size.Y);
        var area = center ? gui.Reserve(maxWidth, maxHeight) : gui.Reserve(size.X, size.Y);
        var inset = (area.Size - size) / 2f;
        gui.Canvas.Draw(obj, new GuiRect(area.X + inset.X, area.Y + inset.Y, size.X, size.Y), Color.White);
    }
}
