using Engine.Gui;
using Engine.Json;
using Lattix.MessageQueue;
using Lattix.Util.Device;
using Lattix.Util.Json;

namespace Lattix.Util.UI;

/// <summary>Stands in for the alerts that a mobile system draws itself: any number of buttons, in a window above the game.</summary>
internal sealed class SystemDialog : GUIDialog
{
    private readonly string[] buttons;
    private readonly string callbackName;
    private readonly JsonMap userData = [];

    public SystemDialog(string title, string message, string[] buttons, string callbackName)
    {
        Title = title;
        Message = message;
        this.buttons = buttons;
        this.callbackName = callbackName;
        Callback = Answer;
    }

    /// <summary>Shows an alert with up to three buttons as one of the game's dialogs, and answers in the same way.</summary>
    public static void ShowInGameStyle(MessageQueue.MessageQueue queue, string title, string message, string[] buttons, string callbackName)
    {
        DialogResult[] results = [DialogResult.Yes, DialogResult.No, DialogResult.Cancel];
        var dialog = new DialogMessage(
            message,
            title,
            buttons.ElementAtOrDefault(0),
            buttons.ElementAtOrDefault(1),
            buttons.ElementAtOrDefault(2)
        );
        queue.QueueMessage(dialog, end => SendAnswer(callbackName, new JsonMap { ["button"] = Array.IndexOf(results, end.Result) }));
    }

    protected override void DrawButtons(ImmediateGui gui, GuiStyle style)
    {
        for (var i = 0; i < buttons.Length; i++)
        {
            if (!gui.Button(buttons[i], style))
                continue;

            userData["button"] = i;
            Dismiss(Result.Yes);
        }
    }

    private static void SendAnswer(string callbackName, JsonMap userData)
    {
        var message = new JsonMap { ["message"] = callbackName, ["userData"] = userData };
        World.Current.Scenes.FindObject(nameof(Skarnel))?.SendMessage("NativeCallback", message.ToJson());
    }

    private void Answer(Result result)
    {
        SendAnswer(callbackName, userData);
        SceneObject.Destroy();
    }
}
