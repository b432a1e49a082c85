/*
 * Lists the resolutions and the measurements of the display in the constructor. Values given as
 * delegates can follow later changes, while the others stay as they were at creation. The
 * resolution button resizes through the platform, and the toggle creates a scene object that
 * paints the cut-outs. That object does not belong to the screen's controls, so OnPop has to
 * remove it.
 */
using Engine.Platform;
using Lattix.Util.Device;
using Lattix.Util.UI;

namespace Lattix.DesignConsole.Screens.Device;

/// <summary>Describes the display and the window, and steps through the resolutions.</summary>
public sealed class DesignConsoleScreenInfoScreen : DesignConsoleScreen
{
    private const int LastApiLevelWithoutWindowMetrics = 29;

    /// <summary>
    /// Copied once, so the indexes in the printed list stay valid for the button that steps through
    /// it.
    /// </summary>
    private readonly List<(int Width, int Height, int RefreshRate)> resolutions = [.. Screen.Resolutions];
    private int resolutionIndex;
    private SceneObject? cutoutShower;

    public DesignConsoleScreenInfoScreen()
        : base("Screen Info")
    {
        // The refresh rate is not compared, so the first entry of the current size is taken. If
        // there is none the index is -1, and the first press leads to entry 0.
        resolutionIndex = resolutions.FindIndex(static size => (size.Width, size.Height) == (Screen.Width, Screen.Height));
        AddToggle("Show Screen Cutouts And Safe Zone", false, SetShowCutouts);
        AddText("<b>Screen Resolutions Available</b>");
        foreach (var (index, (width, height, rate)) in resolutions.Index())
            AddText($"[{index}] -", $"{width} x {height} @ {rate}Hz");
        AddText("Current Resolution:", static () => $"{Screen.Width} x {Screen.Height}");
        AddText("Full Screen Mode:", static () => Screen.IsFullScreen ? "FullScreenWindow" : "Windowed");
        AddButton("Next resolution", SetNextResolution);

        var display = new MainDisplay();
        AddText("<b>Main Display</b>");
        AddText("System Width:", $"{display.SystemWidth}");
        AddText("System Height:", $"{display.SystemHeight}");
        AddText("Render Width:", $"{display.RenderingWidth}");
        AddText("Render Height:", $"{display.RenderingHeight}");

        AddText("<b>Window Manager</b>");
        AddWindowManagerInfo(display);
        AddText("Keyboard Height:", static () => $"{ScreenUtils.GetAndroidKeyboardHeight()}");
        // Discards what is typed. It gives the keyboard a field to open for, so that its height
        // can be read above.
        AddTextField("Keyboard Test Area", "", static _ => { });
    }

    private static ScreenInfo Screen => World.Current.Platform.Screen;

    public override void OnPop() => SetShowCutouts(false);

    /// <summary>
    /// A failure becomes a text, so that the constructor still adds the controls that follow. A
    /// level of 0 or less is left out of the message.
    /// </summary>
    private void AddWindowManagerInfo(MainDisplay display)
    {
        try
        {
            AddText("Display Size:", $"{display.SystemWidth}x{display.SystemHeight}");
            var level = ApplicationUtils.AndroidAPILevel;
            if (level > LastApiLevelWithoutWindowMetrics)
                AddText("Current Window Metrics Bounds:", $"0, 0 - {Screen.Width}, {Screen.Height}");
            else
                AddText($"API Level {(level > 0 ? level : "")} doesn't support CurrentWindowMetrics");
        }
        catch (Exception failure)
        {
            AddText($"Error while setting up Window Manager Info: {failure}");
        }
    }

    private void SetNextResolution()
    {
        // With an empty list the remainder below would be a division by zero.
        if (resolutions.Count == 0)
            return;

        // Wraps around: with 5 entries, index 4 is followed by (4 + 1) % 5 = 0.
        resolutionIndex = (resolutionIndex + 1) % resolutions.Count;
        World.Current.Platform.Resize(resolutions[resolutionIndex].Width, resolutions[resolutionIndex].Height);
    }

    private void SetShowCutouts(bool isShown)
    {
        // Any earlier object goes first, so there is at most one at a time. With nothing shown, as
        // on most calls from OnPop, nothing is destroyed.
        if (cutoutShower.IsAlive())
            cutoutShower.Destroy();
        cutoutShower = isShown ? World.Current.Scenes.Persistent.Create("Cutout Shower") : null;
        cutoutShower?.AddComponent<CutoutShower>();
    }
}
