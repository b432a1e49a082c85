using Lattix.DesignConsole;
using Lattix.Startup;

namespace PDLX.DesignConsole;

/// <summary>The game's root console screen: one button for each of its screens, then those of the framework.</summary>
public sealed class AppMainScreen : DesignConsoleMainScreen
{
    public AppMainScreen(TestEnvironmentInstance testEnvironmentInstance)
    {
        AddText("Environment", testEnvironmentInstance.EnvironmentString);
        AddSpace();
        AddSupplementaryScreens();
    }
}
