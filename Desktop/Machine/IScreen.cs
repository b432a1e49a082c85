using Engine.Platform;

namespace PDLX.Desktop.Machine;

/// <summary>What only the window knows about the machine.</summary>
public interface IScreen
{
    ScreenInfo Info { get; }

    string Clipboard { get; set; }

    void Resize(int width, int height);

    void Minimize();

    /// <summary>Shows the window to a player who is busy with others.</summary>
    void BringToFront();

    void ShowNotification(string title, string text);
}
