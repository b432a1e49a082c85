using Engine.UI.Graphics;
using PDLX.Kit;
using PDLX.Kit.Controls;

namespace PDLX.Menu.Dialogs;

/// <summary>Dialogs that belong to a screen and wait in no queue. One is open while its object is active.</summary>
public static class PanelTemplates
{
    /// <summary>The caller binds its close button and makes it answer Back.</summary>
    public static DialogFrame AddPanel(this SceneObject page, string title)
    {
        var frame = page.AddDialog(title);
        page.AddComponent<OpensWhenActivated>();
        return frame;
    }

    /// <summary>A panel with a scrolling column and no buttons, closed by its cross, by Back or by a click beside it.</summary>
    public static ReadingPanel AddReadingPanel(this SceneObject page, string title)
    {
        var frame = page.AddPanel(title);
        page.AddComponent<GenericFocusableDialog>();
        frame.Buttons.IsActive = false;
        frame.CloseButton.Clicked.Bind(frame.Close);
        frame.Background.Clicked.Bind(frame.Close);
        return page.AddComponent(new ReadingPanel { List = frame.Content.Cell(height: 500f).AddScrollView(spacing: 6f) });
    }

    /// <summary>Two of them fill the panel's row of buttons.</summary>
    public static GameButton AddPanelButton(this DialogFrame frame, string title, ButtonStyle? style = null) =>
        frame.Buttons.Cell(257f, 56f).AddButton(title, style);

    /// <summary>Plain text, so that it may hold what the player has typed.</summary>
    public static Label AddParagraph(this SceneObject column, string text) =>
        column.Cell().AddText(text, Lettering.Body with { Size = 18f, IsRich = false });

    private sealed class OpensWhenActivated : Component
    {
        protected override void OnEnabled() => SceneObject.GetComponent<Popup>()!.Open();
    }
}
