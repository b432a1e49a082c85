using Engine.Gui;
using Engine.Json;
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
        (Title, Message, this.buttons, this.callbackName) = (title, message, buttons, callbackName);
        Callback = Answer;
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

    private void Answer(Result result)
    {
        var message = new JsonMap { ["message"] = callbackName, ["userData"] = userData };
        World.Scenes.FindObject(nameof(Skarnel))?.SendMessage("NativeCallback", message.ToJson());
        SceneObject.Destroy();
    }
}
