using Engine.Gui;
using Engine.Text;
using Lattix.DesignConsole.Controls;

namespace Lattix.DesignConsole;

/// <summary>The last exception of a console screen. It stays on show until the next input, since a click fails in one pass only.</summary>
internal sealed class ScreenFailure
{
    private Exception? lastLoggedException;
    private string? message;
    private string? laidOutMessage;

    public void Report(Exception failure)
    {
        // A broken screen fails in every pass; one log entry is enough.
        if (lastLoggedException is null || lastLoggedException.StackTrace != failure.StackTrace)
            EngineLog.Exception(failure);
        lastLoggedException = failure;
        message = failure.Message;
    }

    public void Clear() => message = null;

    public void Draw(ImmediateGui gui)
    {
        // The other passes of a frame must draw the controls that were laid out.
        if (gui.IsLayout)
            laidOutMessage = message;
        if (laidOutMessage is not null)
            DesignConsoleTextControl.DisplayOnce($"<color=red>{Markup.Escape(laidOutMessage)}</color>");
    }
}
