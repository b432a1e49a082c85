using Engine.Text;
using Engine.UI.Controls;
using Engine.UI.Graphics;
using PDLX.Kit;
using PDLX.Kit.Controls;
using PDLX.Kit.Sounds;

namespace PDLX.Menu.Hud;

/// <summary>The rows of the drawer's pages: a hairline, an icon and a title.</summary>
internal static class DrawerRows
{
    private const float Height = 60f;

    private static readonly TextStyle Title = Lettering.Value with { Size = 18f, Wraps = false };

    private static readonly ControlLook LinkLook = new()
    {
        Hover = new StateLook { Tint = Palette.Amber },
        Pressed = new StateLook { Tint = Palette.Amber },
    };

    /// <returns>The row, for a control at its right end.</returns>
    public static SceneObject AddRow(this SceneObject page, string icon, string title)
    {
        var row = page.Cell(MenuHudTemplate.PageWidth, Height);
        row.Name = title;
        row.Strip(Height - 1f, 1f).AddComponent(new Image { Color = Palette.Card, IsHitTarget = false });
        row.Inside(Edge.Left, 26f, 26f).AddIcon(icon, Palette.Amber);
        row.Fill(left: 42f).AddText(title, Title);
        return row;
    }

    /// <summary>A row that is pressed as a whole and leads somewhere else.</summary>
    public static Button AddLinkRow(this SceneObject page, string icon, string title, string note = "")
    {
        var row = page.AddRow(icon, title);
        var titleText = row.GetComponentInChildren<Label>(includeInactive: true);
        row.AddComponent(new Image { Color = Color.Clear });
        row.Fill(right: 32f).AddText(note, Lettering.Label with { Wraps = false }, Palette.Steel, HorizontalAlignment.Right);
        row.Inside(Edge.Right, 18f, 18f).AddIcon("next", Palette.Steel);
        row.AddComponent<ButtonClickSound>();
        return row.AddComponent(new Button { TargetGraphic = titleText, Look = LinkLook });
    }
}
