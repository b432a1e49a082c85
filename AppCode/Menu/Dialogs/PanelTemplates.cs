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

    /// <summary>A panel without buttons, closed by its cross, by Back or by a click beside it.</summary>
    public static DialogFrame AddReadingPanel(this SceneObject page, string title)
    {
        var frame = page.AddPanel(title);
        page.AddComponent<GenericFocusableDialog>();
        frame.Buttons.IsActive = false;
        frame.CloseButton.Clicked.Bind(frame.Close);
        frame.Background.Clicked.Bind(frame.Close);
        return frame;
    }

    private sealed class OpensWhenActivated : Component
    {
        protected override void OnEnabled() => SceneObject.GetComponent<Popup>()!.Open();
    }
}
