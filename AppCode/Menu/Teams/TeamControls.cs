using Engine.Drawing;
using Engine.Text;
using Engine.UI.Graphics;
using PDLX.Kit;
using PDLX.Kit.Controls;
using PDLX.Kit.Motion;
using PDLX.Kit.Painting;
using PDLX.Menu.Dialogs;

namespace PDLX.Menu.Teams;

/// <summary>Small controls that the team screens share.</summary>
internal static class TeamControls
{
    public static Sprite Panel { get; } = Rounded("team panel", Palette.Panel, Palette.Panel, 6f);

    public static Sprite Rounded(string name, Color bottom, Color top, float radius, Color? line = null) =>
        new SurfaceSprite(
            name,
            new Surface
            {
                Fill = new Gradient(bottom, top),
                Radius = radius,
                Line = line,
                EdgeLight = 0.06f,
            }
        );

    /// <summary>One line of text from another player or the server: tags are shown as written, and what does not fit is cut.</summary>
    public static Label AddPlainLine(
        this SceneObject place,
        TextStyle style,
        Color? color = null,
        HorizontalAlignment alignment = HorizontalAlignment.Left
    ) => place.AddText("", style with { IsRich = false, Wraps = false, Overflow = TextOverflow.Ellipsis }, color, alignment);

    /// <summary>Fills the place with a hidden sign that something is loading.</summary>
    public static SceneObject AddSpinner(this SceneObject place)
    {
        place.Name = "Loading";
        place.IsActive = false;
        place
            .Inside(Edge.Center, 44f, 44f)
            .AddIcon("reroll", Palette.Amber)
            .SceneObject.AddComponent(new RotateOverTime { Speed = new Vector3(0f, 0f, -240f) });
        return place;
    }

    /// <summary>A dialog that its cross, a press beside it and Back close.</summary>
    public static DialogFrame AddClosableDialog(this SceneObject place, string title)
    {
        var frame = place.AddDialog(title);
        place.AddComponent(new GenericFocusableDialog { DialogFocusPriority = FocusPriorities.Panel });
        frame.CloseButton.Clicked.Bind(frame.Close);
        frame.Background.Clicked.Bind(frame.Close);
        return frame;
    }

    /// <summary>Adds a captioned row to a dialog's column, and returns the place beside the caption.</summary>
    public static SceneObject AddFormRow(this SceneObject column, string caption, float height)
    {
        const float CaptionWidth = 170f;
        var row = column.Cell(536f, height);
        row.Inside(Edge.Left, CaptionWidth, height).AddText(caption, Lettering.Body, Palette.Steel);
        return row.Fill(left: CaptionWidth);
    }
}
