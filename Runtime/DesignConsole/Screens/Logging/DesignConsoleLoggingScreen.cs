/*
 * Builds the console controls for log capture and draws the captured lines beneath them. The
 * controls replace the immutable view record or change the shared state of LogCapture. On a layout
 * pass, OnGUI compares both with what it last formatted and rebuilds the line list only on a
 * difference. Other passes reuse that list.
 */
using Engine.Injection;
using Lattix.DesignConsole.Controls;
using Lattix.GameData;

namespace Lattix.DesignConsole.Screens.Logging;

/// <summary>Shows the captured log, and switches the capture and the log stream.</summary>
public sealed class DesignConsoleLoggingScreen() : DesignConsoleScreen("Logging")
{
    /// <summary>In the order of <see cref="LogKind"/>.</summary>
    private static readonly string[] LevelNames = ["Error", "Assert", "Warning", "Log", "Exception"];

    private LogView view = new();
    /// <summary>
    /// Null until the first layout pass, which therefore always formats. The view is a record and
    /// compares by value, so choosing the same setting again causes no rebuild.
    /// </summary>
    private (LogView View, int Revision)? displayed;
    private List<string> displayedLogs = [];
    private string customLogMessage = "";

    [InjectedProperty]
    private GameplayConfigurationConstantsManager ConstantsManager { get; set; } = null!;

    public override void OnPush()
    {
        AddToggle(
            "Local Notification Logging",
            () => ConstantsManager.Constants.LogLocalNotifications,
            isOn => ConstantsManager.Constants.LogLocalNotifications = isOn
        );
        // Switching off stops further capture but keeps the messages already held; only Clear
        // empties them.
        AddToggle("Read Logs Here", static () => LogCapture.IsReadingLogs, LogCapture.SetReadingLogs);
        AddToggle("Enable log stream (SSE)", static () => LogCapture.IsLogStreamEnabled, LogCapture.SetLogStreamEnabled);
        AddText(static () => VornickDebug.GetLogStreamUrl() is { Length: > 0 } url ? $"Connect at {url}" : "Log stream is disabled");
        AddEnumSelectionGrid("Stack Trace Display", view.StackTraceDisplay, display => view = view with { StackTraceDisplay = display }, 3);
        // The grid index is cast straight to LogKind, so the names must keep the enum's order.
        // Filtering goes by LogView's own severity ranking: "Warning" also lets errors, asserts
        // and exceptions through.
        AddSelectionGrid("Min Log Level", (int)view.MinLogLevel, LevelNames, level => view = view with { MinLogLevel = (LogKind)level }, 2);
        AddButton("Clear Logs", LogCapture.Clear);
        AddScreenButton("View Native Logs", ViewNativeLogs);
        AddTextField("Filter", view.Filter, text => view = view with { Filter = text });
        AddSpace();
        AddTextField(() => customLogMessage, text => customLogMessage = text);
        AddButton("Log Custom Message", LogCustomMessage);
        AddSpace();
    }

    public override void OnGUI(IDesignConsoleDisplayer displayer)
    {
        base.OnGUI(displayer);

        // The other passes of a frame must draw the lines that were laid out.
        if (World.Current.Gui.IsLayout && displayed != (view, LogCapture.Revision))
        {
            // The revision is read before the messages. A message that arrives in between costs
            // one more rebuild, whereas the reverse order could leave it unlisted.
            displayed = (view, LogCapture.Revision);
            displayedLogs = view.Format(LogCapture.GetMessages());
        }

        LogCapture.Display(() => displayedLogs.ForEach(static line => DesignConsoleTextControl.DisplayOnce(line)));
    }

    private static TextScreen ViewNativeLogs() =>
        new("Native Logs", NativeLogUtil.CollectLogMessages(null) ?? "No native logs are available on this platform");

    private void LogCustomMessage()
    {
        if (!string.IsNullOrWhiteSpace(customLogMessage))
            Log.D(customLogMessage);
    }
}
