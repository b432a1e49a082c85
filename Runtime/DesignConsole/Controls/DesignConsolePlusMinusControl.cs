/*
 * Builds a row of a text field and two buttons that holds no number itself: each reads through
 * getValue and reports through changed.
 */
namespace Lattix.DesignConsole.Controls;

/// <summary>An integer field with buttons that step it by one.</summary>
public sealed class DesignConsolePlusMinusControl : DesignConsoleControlRow
{
    public DesignConsolePlusMinusControl(string? label, Func<int> getValue, Action<int> changed)
    {
        AddControls(
            new DesignConsoleTextFieldControl(label, () => $"{getValue()}", Parse),
            new DesignConsoleButtonControl("-", () => Step(-1)),
            new DesignConsoleButtonControl("+", () => Step(1))
        );

        // The long step widens the sum, so it cannot overflow before it is clamped: int.MaxValue
        // plus 1 stays int.MaxValue.
        void Step(long step) => changed(int.CreateSaturating(getValue() + step));

        void Parse(string text)
        {
            // Text that is no int, such as a lone "-", is not reported.
            if (int.TryParse(text, out var value))
                changed(value);
        }
    }
}
