/*
 * Draws three sliders that each take the displayer's present value and write the outcome straight
 * back, so the control itself holds no state.
 */
using Lattix.DesignConsole.Controls;

namespace Lattix.DesignConsole.Screens.Device;

/// <summary>Sliders for the size and the scale of the console's own window.</summary>
internal sealed class ConsoleSizeControl : DesignConsoleControl
{
    /// <summary>
    /// Keeps the window from being shrunk to nothing: with a largest width of 1,000 the slider runs
    /// from 100 to 1,000.
    /// </summary>
    private const float SmallestShare = 0.1f;

    protected override string GetTitleForMatching() => nameof(ConsoleSizeControl);

    protected override void ControlOnGUI(IDesignConsoleDisplayer displayer, DesignConsoleScreen screen)
    {
        var (size, largest) = (displayer.WindowSize, displayer.MaxWindowSize);
        // Both sliders start from the size read above, and the new size is assigned once, after
        // both have been drawn.
        displayer.WindowSize = new Vector2(
            DesignConsoleSliderControl.DisplayOnce(
                "Console Width",
                SmallestShare * largest.X,
                largest.X,
                size.X,
                DesignConsoleSliderControl.IntDisplayer
            ),
            DesignConsoleSliderControl.DisplayOnce(
                "Console Height",
                SmallestShare * largest.Y,
                largest.Y,
                size.Y,
                DesignConsoleSliderControl.IntDisplayer
            )
        );
        displayer.RequestedScale = DesignConsoleSliderControl.DisplayOnce("Console Scale", 0.5f, 2f, displayer.RequestedScale);
    }
}
