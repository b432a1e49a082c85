using Lattix.Util.Collections;
using Lattix.Util.Device;

namespace Lattix.Util.UI;

/// <summary>An alert of the platform, above everything that the game shows. May be shown from any thread.</summary>
public sealed class NativeDialog(string title, string message, string[] buttons)
{
    private const int NoButton = -1;
    private const string ButtonKey = "button";

    public NativeDialog()
        : this("", "", ["OK"]) { }

    public string Title { get; set; } = title;

    public string Message { get; set; } = message;

    /// <summary>In the order of display.</summary>
    public string[] Buttons { get; set; } = buttons;

    /// <summary>The pressed one; -1 as long as there is no answer.</summary>
    public int ButtonIndex { get; private set; } = NoButton;

    public static void Show(string title, string message, string button, Action? callback = null) =>
        new NativeDialog(title, message, [button]).Show(_ => callback?.Invoke());

    /// <param name="callback">Receives the index of the pressed button.</param>
    public static void Show(string title, string message, string[] buttons, Action<int>? callback = null) =>
        new NativeDialog(title, message, buttons).Show(dialog => callback?.Invoke(dialog.ButtonIndex));

    /// <returns>The text of the pressed button; null when the dialog was closed without one.</returns>
    public static Task<string?> AskAsync(string title, string message, params string[] buttons)
    {
        var answer = new TaskCompletionSource<string?>();
        Show(title, message, buttons, index => answer.TrySetResult(buttons.ElementAtOrDefault(index)));
        return answer.Task;
    }

    public void Show(Action<NativeDialog>? callback = null) =>
        ThreadingUtil.Instance.RunOnEngineMainThread(() =>
        {
            var answer = Skarnel.Instance.RegisterOneShotCallback(userData =>
            {
                ButtonIndex = userData.Get(ButtonKey, NoButton);
                callback?.Invoke(this);
            });
            NativePlugin.Current.ShowDialog(Title, Message, Buttons, answer);
        });
}
