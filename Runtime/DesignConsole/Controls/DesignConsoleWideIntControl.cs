using Engine.Gui;

namespace Lattix.DesignConsole.Controls;

/// <summary>A slider over all 32-bit integers. One pixel of it spans millions, so a field beside it takes exact values.</summary>
internal sealed class DesignConsoleWideIntControl(string label, Func<int> getValue, Action<int> changed) : DesignConsoleControl
{
    protected override void ControlOnGUI(IDesignConsoleDisplayer displayer, DesignConsoleScreen screen)
    {
        var value = getValue();
        using var row = Gui.BeginHorizontal();
        DisplayLabel(label);
        var typed = Gui.TextField($"{value}", style: Styles.TextField);
        var slid = Gui.Slider(
            value,
            int.MinValue,
            int.MaxValue,
            Styles.Slider,
            Styles.SliderThumb,
            new GuiLayout(Styles.Label.FixedWidth * 0.7f)
        );
        if (slid != value)
            changed(int.CreateSaturating(slid));
        else if (int.TryParse(typed, out var entered) && entered != value)
            changed(entered);
    }

    protected override string GetTitleForMatching() => label;
}
