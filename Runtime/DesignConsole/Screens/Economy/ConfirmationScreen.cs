namespace Lattix.DesignConsole.Screens.Economy;

/// <summary>Asks before an action that cannot be taken back. Either answer returns to the screen below.</summary>
public sealed class ConfirmationScreen : DesignConsoleScreen
{
    public ConfirmationScreen(string message, Action onConfirm)
        : base("Confirm Bad Choice")
    {
        AddText(message);
        AddButton(
            "Yes",
            click =>
            {
                onConfirm();
                click.Displayer.PopScreen();
            }
        );
        AddButton("No", static click => click.Displayer.PopScreen());
    }
}
