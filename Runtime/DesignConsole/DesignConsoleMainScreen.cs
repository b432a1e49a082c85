using Lattix.DesignConsole.Controls;
using Lattix.DesignConsole.Slots;

namespace Lattix.DesignConsole;

/// <summary>The framework's root screen: a search field over a list of buttons. A game derives from it to add its own.</summary>
public class DesignConsoleMainScreen : DesignConsoleScreen, IDesignConsoleMainScreen
{
    private string filter = "";

    public DesignConsoleMainScreen()
        : this(includeDefaultControls: true) { }

    protected DesignConsoleMainScreen(bool includeDefaultControls)
    {
        if (!includeDefaultControls)
            return;

        AddTextField("Search", filter, text => filter = text);
        AddButton(
            static () => DesignConsoleSaveScreen.ButtonTitle,
            static click => click.Displayer.PushScreen(new DesignConsoleSaveScreen())
        );
    }

    public override bool ShouldShowControl(DesignConsoleControl control) =>
        control is not DesignConsoleButtonControl button || button.Title.Contains(filter, StringComparison.InvariantCultureIgnoreCase);

    /// <summary>Appends the buttons of the framework's diagnostic and service screens.</summary>
    protected void AddSupplementaryScreens() { }
}
