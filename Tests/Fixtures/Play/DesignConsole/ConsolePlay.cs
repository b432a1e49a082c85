using Lattix.DesignConsole;
using Lattix.Util.Net.Services.Authentication;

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

    /// <summary>Gives the hosted service's user an e-mail sign-in, without the game's dialogs.</summary>
    public static void LinkEmail(this HeadlessGame game)
    {
        var auth = game.Resolve<IBackendAuth>();
        var user = auth.CurrentUser ?? game.Test.Await(auth.SignInAnonymouslyAsync());
        game.Test.Await(user.LinkWithCredentialAsync(BackendCredential.ForEmail("gale@example.com", "holeshot")));
    }
}
