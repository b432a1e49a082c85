/*
 * Supplies the preview for the inherited texture editor, which works either on a member or on a
 * value with a callback.
 */
using Engine.Gui;
using Engine.Rendering.Materials;
using Lattix.DesignConsole.Inspection;

namespace Lattix.DesignConsole.Assets;

/// <summary>Previews and replaces a texture.</summary>
public sealed class DesignConsoleEditTextureScreen : DesignConsoleEditDrawableObjectScreen<Texture>
{
    public DesignConsoleEditTextureScreen(FieldOrProperty member)
        : base(member) { }

    /// <summary>
    /// For textures that are no member of an object, such as the material screen's slots.
    /// </summary>
    public DesignConsoleEditTextureScreen(string title, Texture? texture, Action<Texture?> setter)
        : base(title, texture, setter) { }

    protected override void DrawProportionalObjectInRect(Texture? obj, float maxWidth, float maxHeight, bool center)
    {
        // Width is the divisor below; null fails the pattern too.
        if (obj is not { Width: > 0 })
            return;

        var gui = ImmediateGui.Current;
        // The height follows from the full width: a 200x100 texture at a maxWidth of 300 takes
        // 300x150.
        gui.Canvas.Draw(obj, gui.Reserve(maxWidth, maxWidth * obj.Height / obj.Width), Color.White);
    }
}
