using Lattix.DesignConsole;

namespace Tests.Play.DesignConsole;

public static class ConsolePlay
{
    /// <summary>Opens the console, goes back to its root and presses the given buttons.</summary>
    public static ConsoleDriver OpenConsole(this HeadlessGame game, params string[] path)
    {
        game.Resolve<DesignConsoleToggler>().SetDesignConsoleEnabled(true, evenIfNotTestDevice: true);
        var console = new ConsoleDriver(game.Test).Open();
        while (console.Screen is not IDesignConsoleMainScreen)
            console.Window.PopScreen();
        return console.Press(path);
    }
}
