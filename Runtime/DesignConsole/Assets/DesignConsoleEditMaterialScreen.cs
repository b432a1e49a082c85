/*
 * Draws each texture property of a material as a captioned cell in a nearly square grid, and opens
 * a material value screen in place of the general inspector. The base class supplies the buttons
 * and the picker, which uses the same grid for its previews. The grid reserves its whole area from
 * the layout once and then places the cells in it by its own arithmetic.
 */
using Engine.Gui;
using Engine.Rendering.Materials;
using Lattix.DesignConsole.Controls;
using Lattix.DesignConsole.Inspection;

namespace Lattix.DesignConsole.Assets;

/// <summary>Previews a material as a grid of its textures, and replaces it.</summary>
public sealed class DesignConsoleEditMaterialScreen(FieldOrProperty member) : DesignConsoleEditDrawableObjectScreen<Material>(member)
{
    private static readonly PropertyId ColorID = "_BaseColor";

    protected override void ViewObject(DesignConsoleButtonControl.ButtonClickParameters parameters) =>
        parameters.Displayer.PushScreen(
            new DesignConsoleEditMaterialValuesScreen(Object, $"Edit {Object?.Name}", GetHiddenProperties(Object))
        );

    protected override void DrawProportionalObjectInRect(Material? obj, float maxWidth, float maxHeight, bool center)
    {
        if (obj?.TextureProperties.ToArray() is not { Length: > 0 } slots)
            return;

        var gui = ImmediateGui.Current;
        var style = DesignConsoleControl.Styles.Caption;
        // Five slots have a root of about 2.24, which gives 3 columns; (5 + 2) / 3 in whole
        // numbers then gives 2 rows, the last one not full.
        var columns = (int)Math.Ceiling(Math.Sqrt(slots.Length));
        var rows = (slots.Length + columns - 1) / columns;
        var (side, captionHeight) = (maxWidth / columns, style.LineHeight + style.Padding.Down + 2f);
        var area = gui.Reserve(maxWidth, rows * (side + captionHeight));
        for (var i = 0; i < slots.Length; i++)
        {
            // With 3 columns, slot 4 lies in column 4 % 3 = 1 and row 4 / 3 = 1. The texture's
            // square starts at the bottom of this caption.
            var caption = new GuiRect(
                area.X + (side * (i % columns)),
                area.Y + ((side + captionHeight) * (i / columns)),
                side,
                captionHeight
            );
            gui.Label(caption, slots[i].Name, style);
            DrawTexture(gui, obj.GetTexture(slots[i].Id).OrNone(), new GuiRect(caption.X, caption.Bottom, side, side));
        }
    }

    /// <summary>The shortcuts that have no effect with this material's shader.</summary>
    protected override List<string> GetHiddenProperties(Material? obj)
    {
        // Without a material all four names are hidden, since both tests below treat null like a
        // missing property.
        var hidden = new List<string>();
        if (obj?.MainTexture is null)
            hidden.AddRange(nameof(Material.MainTexture), nameof(Material.MainTextureOffset), nameof(Material.MainTextureScale));
        if (obj?.Has(ColorID) != true)
            hidden.Add(nameof(Material.Color));
        return hidden;
    }

    private static void DrawTexture(ImmediateGui gui, Texture? texture, GuiRect cell)
    {
        // Passing this test also means that the larger edge is above zero, so the division below
        // is sound.
        if (texture is not { Width: > 0 })
        {
            gui.Label(cell, "Null texture", DesignConsoleControl.Styles.Caption);
            return;
        }

        // The longer edge fills the cell: a texture of 200 by 100 in a cell of width 50 gets scale
        // 0.25 and is drawn 50 by 25, from the cell's own corner and not centred.
        var scale = cell.Width / Math.Max(texture.Width, texture.Height);
        gui.Canvas.Draw(texture, cell with { Width = texture.Width * scale, Height = texture.Height * scale }, Color.White);
    }
}
