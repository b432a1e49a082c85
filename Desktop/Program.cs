/*
 * Starts the program and turns its outcome into an exit code: 0 for an orderly end, 1 for a
 * failure. Main parses the options, then shows the help, serves or plays. Play claims the folders,
 * starts the services or uses those at a given address, builds window, platform and world, and
 * stays in the game loop until it ends. Serve runs the services alone until a quit signal.
 * Failures of both come back to Main, which shows a LaunchException as a plain message and logs
 * other exceptions as crashes.
 */
using Engine.Preferences;
using Lattix.Util.Logging;
using PDLX.Content;
using PDLX.Content.Art;
using PDLX.Desktop.Audio;
using PDLX.Desktop.Machine;
using PDLX.Desktop.Window;
using PDLX.Kit.Painting;
using PDLX.Server;
using PDLX.Server.Hosting;

namespace PDLX.Desktop;

internal static class Program
{
    private static int Main(string[] arguments)
    {
        LaunchOptions options;
        // Parsing has a try block of its own, so that a FormatException thrown later by the game
        // is not shown as a mistake in the command line.
        try
        {
            options = LaunchOptions.Parse(arguments);
        }
        catch (FormatException mistake)
        {
            Caller.TellFailure(mistake.Message, LaunchOptions.Help);
            return 1;
        }

        try
        {
            if (options.WantsHelp)
                Caller.Tell(LaunchOptions.Help);
            else if (options.ServePort is { } port)
                Serve(new HomeFolder(options.Environment, options.Home), port);
            else
                Play(new HomeFolder(options.Environment, options.Home), options, arguments);
            return 0;
        }
        catch (LaunchException failure)
        {
            Caller.TellFailure(failure.Message);
        }
        catch (Exception failure) when (Report(failure))
        {
            // The user sees the first line of the innermost message; the whole exception goes
            // along as the detail.
            Caller.TellFailure(
                $"The game has stopped because of an error: {failure.GetBaseException().Message.Split('\n')[0]}",
                failure.ToString()
            );
        }

        return 1;
    }

    /// <summary>As an exception filter it runs while the world still exists, and with it the folder for crash reports.</summary>
    private static bool Report(Exception failure)
    {
        CrashReporter.LogThrownException(failure);
        return true;
    }

    private static void Play(HomeFolder home, LaunchOptions options, string[] arguments)
    {
        var services = EnvironmentOf(home);
        // The lock is tested first because TrySend may wait ten seconds for a game to listen. If
        // sending fails, the start goes on, and Lock below reports a game that still holds the
        // folder.
        if (options.Link is { } link && HomeFolder.IsLocked(home.DataPath) && LinkInbox.TrySend(home.DataPath, link))
            return;

        // Declared first and so disposed last: the folder stays claimed until the loop, the world
        // and the server have closed.
        using var dataLock = HomeFolder.Lock(home.DataPath);
        // With a given address another process runs the services and holds their folder, so
        // neither lock nor server is created here.
        using var servicesLock = options.ServicesAddress is null ? HomeFolder.Lock(home.ServicesPath) : null;
        using var server = options.ServicesAddress is null ? LocalServer.Start(services, ServiceList.Create) : null;
        // The server is null only when ServicesAddress is set, so the fallback is never null.
        var address = server?.Address ?? Task.FromResult(options.ServicesAddress!);

        // Without --size the window starts at 1280 by 720 and is then fitted to the screen.
        using var window = new GameWindow(DesktopPlatform.Title, options.Size?.Width ?? 1280, options.Size?.Height ?? 720);
        if (options.Size is null)
            window.FitToScreen();
        window.SetIcon(ProgramIcon.Sprite.ToPixels(pixelsPerUnit: 2f));

        var platform = new DesktopPlatform(window, home, arguments) { FindPage = new BrowserLinks(services, address).FindPage };

        // No mail leaves the machine: the link of a password reset opens in the browser at once.
        services.Mailbox.Delivered += link => platform.OpenUrl(link);
        using var world = new World(platform, new FilePreferenceStore(Path.Combine(home.DataPath, "preferences.json")));
        world.Http = new HttpClient(server?.Handler ?? LocalServer.ConnectTo(options.ServicesAddress!));
        world.Pictures = new PictureMaker();
        using var sound = new AudioDevice(world.Audio);
        using var signals = new QuitSignals(world.RequestQuit);
        // The inbox calls back on another thread, so the link is posted to the world's main
        // thread.
        using var links = new LinkInbox(home.DataPath, opened => world.MainThread.Post(_ => platform.ActivateLink(opened), null));
        GameLaunch.Start(world, options.Scene);
        // The parser checks only the environment of a scene; its name is checked here, against the
        // list of the world.
        if (options.Scene is { } scene && !world.Scenes.IsKnown(scene))
            throw new LaunchException($"There is no scene '{scene}', but {string.Join(", ", world.Scenes.Known)}.");

        using var loop = new GameLoop(window, world, options);
        loop.Run();
    }

    /// <summary>Runs the online services without a window, for games that are started with their address.</summary>
    private static void Serve(HomeFolder home, int port)
    {
        using var servicesLock = HomeFolder.Lock(home.ServicesPath);
        // Declared before the signals that set it, so it is disposed after them.
        using var quit = new ManualResetEventSlim();
        using var signals = new QuitSignals(quit.Set);
        var services = EnvironmentOf(home);
        services.Mailbox.Delivered += _ => Caller.Tell($"A mail has arrived in {services.Mailbox.Folder}");
        using var server = LocalServer.Start(services, ServiceList.Create, port);
        try
        {
            // Waits until the address is known. GetResult throws the cause of a failed start
            // itself and not an AggregateException, so the message below names that cause.
            Caller.Tell($"Serving. Start a game with --services {server.Address.GetAwaiter().GetResult()}");
        }
        catch (Exception failure)
        {
            throw new LaunchException($"The services cannot start: {failure.Message}");
        }

        // Blocks until a quit signal sets the event; then the server is disposed first and the
        // folder's lock last.
        quit.Wait();
    }

    private static ServiceEnvironment EnvironmentOf(HomeFolder home) => new(home.ShippedAssetsPath, home.ServicesPath, TimeProvider.System);
}
