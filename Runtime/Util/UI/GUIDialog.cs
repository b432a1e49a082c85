using System.Collections;
using Engine.Gui;
using Engine.Input;

namespace Lattix.Util.UI;

/// <summary>
/// A plain dialog that needs neither a template nor a canvas, for questions before the game's own UI stands. While one is open
/// the UI beneath gets no input.
/// </summary>
public class GUIDialog : Component
{
    private const int FirstWindowID = 1000;

    // Sizes in a window of 480 x 320.
    private const float FontSize = 14f;
    private const float TextFontSize = 12f;
    private const float TextTopPadding = 12f;

    private static readonly Color ControlTint = new(0.5f, 0.5f, 0.5f);

    private int windowID;
    private GuiRect windowRect;
    private GuiStyle? windowStyle;
    private GuiStyle textStyle = GuiSkin.Default.Label;
    private GuiStyle buttonStyle = GuiSkin.Default.Button;
    private GuiStyle textboxStyle = GuiSkin.Default.TextField;
    private bool enteringText;
    private int maxTextLength = -1;
    private Result? answer;

    public delegate void DialogDismissedCallback(Result result);

    /// <summary>How a dialog ended.</summary>
    public enum Result
    {
        Yes = 0,
        No = 1,
        Cancel = 2,
        Escape = 3,
        Dismissed = 4,
        Destroyed = 5,
    }

    public string Title { get; set; } = "";

    public string Message { get; set; } = "";

    public string OK { get; set; } = "";

    /// <summary>Null for no such button.</summary>
    public string? Cancel { get; set; }

    /// <summary>What the player has written; to be read when the dialog has ended, too.</summary>
    public string InputText { get; set; } = "";

    /// <summary>Called with the answer, at the end of the frame in which it was given.</summary>
    protected DialogDismissedCallback? Callback { get; set; }

    /// <param name="parent">Carries the dialog; it stays when the dialog ends.</param>
    public static GUIDialog ShowDialog(
        SceneObject parent,
        string message,
        string title = "Alert",
        string ok = "OK",
        string? cancel = "Cancel",
        DialogDismissedCallback? callback = null
    ) =>
        parent.AddComponent(
            new GUIDialog
            {
                Message = message,
                Title = title,
                OK = ok,
                Cancel = cancel,
                Callback = callback,
            }
        );

    /// <summary>A dialog with one button.</summary>
    public static GUIDialog ShowAlert(
        SceneObject parent,
        string message,
        string title = "Alert",
        string dismiss = "Dismiss",
        DialogDismissedCallback? callback = null
    ) => ShowDialog(parent, message, title, dismiss, null, callback);

    /// <param name="maxTextLength">Negative sets no limit.</param>
    public static GUIDialog ShowTextPrompt(
        SceneObject parent,
        string message,
        string defaultText = "",
        int maxTextLength = -1,
        string title = "Alert",
        string ok = "OK",
        string? cancel = "Cancel",
        DialogDismissedCallback? callback = null
    )
    {
        var dialog = ShowDialog(parent, message, title, ok, cancel, callback);
        dialog.enteringText = true;
        dialog.InputText = defaultText;
        dialog.maxTextLength = maxTextLength;
        return dialog;
    }

    /// <summary>Takes the dialog away without an answer.</summary>
    public void Close()
    {
        Callback = null;
        Destroy();
    }

    protected override void OnEnabled()
    {
        if (windowID == 0)
            windowID = World.State<WindowIDs>().Count == 0 ? FirstWindowID : World.State<WindowIDs>()[^1] + 1;
        World.State<WindowIDs>().Add(windowID);
        World.Ui.Events.IsEnabled = false;
    }

    protected override void OnDisabled()
    {
        World.State<WindowIDs>().Remove(windowID);
        if (World.State<WindowIDs>().Count == 0)
            World.Ui.Events.IsEnabled = true;
    }

    protected override void Update()
    {
        if (World.Devices.WasReleased(Key.Escape))
            Dismiss(Result.Escape);
    }

    protected override void OnGui(ImmediateGui gui)
    {
        if (windowStyle is null)
            Prepare(gui);

        var area = gui.Window(windowID, windowRect, Title, () => DrawContent(gui), windowStyle);
        windowRect = area with
        {
            X = Math.Min(Math.Max(0f, area.X), gui.ScreenSize.X - area.Width),
            Y = Math.Min(Math.Max(0f, area.Y), gui.ScreenSize.Y - area.Height),
        };
    }

    protected virtual void DrawButtons(ImmediateGui gui, GuiStyle style)
    {
        if (gui.Button(OK, style))
            Dismiss(Result.Yes);
        if (Cancel is not null && gui.Button(Cancel, style))
            Dismiss(Result.No);
    }

    /// <summary>Only the first answer counts.</summary>
    protected void Dismiss(Result result)
    {
        if (answer is not null)
            return;

        answer = result;
        StartRoutine(AnswerAtEndOfFrame());
    }

    protected override void OnDestroyed()
    {
        answer ??= Result.Destroyed;
        Answer();
    }

    private void Prepare(ImmediateGui gui)
    {
        var scale = Math.Min(gui.ScreenSize.X / 480f, gui.ScreenSize.Y / 320f);
        var (fontSize, textFontSize) = (MathF.Truncate(scale * FontSize), scale * TextFontSize);
        var (skin, padding, windowPadding) = (gui.Skin, gui.Skin.Label.Padding, gui.Skin.Window.Padding);
        windowStyle = skin.Window with
        {
            FontSize = fontSize,
            Padding = windowPadding with { Top = windowPadding.Top * fontSize / skin.Window.FontSize },
        };
        buttonStyle = skin.Button with { FontSize = fontSize };
        textboxStyle = skin.TextField with { FontSize = textFontSize };
        textStyle = skin.Label with
        {
            FontSize = textFontSize,
            Padding = padding with { Top = padding.Top + MathF.Truncate(scale * TextTopPadding) },
        };

        var screen = gui.ScreenSize;
        var textWidth = new[] { Message, Title, OK }.Max(text => gui.Measure(text, textStyle).X);
        var width = Math.Min(textWidth + windowStyle.Padding.Across, MathF.Truncate(screen.X / 2f));
        windowRect = new GuiRect((screen.X - width) * 0.5f, MathF.Truncate(screen.Y / 2f), width, 0f);
    }

    private void DrawContent(ImmediateGui gui)
    {
        gui.BackgroundColor = ControlTint;
        gui.Label(Message, textStyle);
        if (enteringText)
            InputText = gui.TextField(InputText, maxTextLength, textboxStyle);

        using (gui.BeginHorizontal())
            DrawButtons(gui, buttonStyle);
        gui.DragWindow();
    }

    private IEnumerator AnswerAtEndOfFrame()
    {
        yield return new WaitForEndOfFrame();
        Answer();
        Destroy();
    }

    /// <summary>Once, also when the object goes away between the answer and the end of the frame.</summary>
    private void Answer()
    {
        var callback = Callback;
        Callback = null;
        callback?.Invoke(answer!.Value);
    }

    /// <summary>Those of the open dialogs.</summary>
    private sealed class WindowIDs : List<int>;
}
