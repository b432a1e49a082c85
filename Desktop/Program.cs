using System.Runtime.InteropServices;
using Engine.Preferences;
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
        try
        {
            Run(LaunchOptions.Parse(arguments), arguments);
            return 0;
        }
        catch (FormatException mistake)
        {
            Console.Error.WriteLine($"{mistake.Message}\n\n{LaunchOptions.Help}");
        }
        catch (WindowException failure)
        {
            Console.Error.WriteLine(failure.Message);
        }

        return 1;
    }

    private static void Run(LaunchOptions options, string[] arguments)
    {
        using var window = new GameWindow("Ember Flats Raceway", options.Size?.Width ?? 1280, options.Size?.Height ?? 720);
        if (options.Size is null)
            window.FitToScreen();
        window.SetIcon(ProgramIcon.Sprite.ToPixels(pixelsPerUnit: 2f));

        var platform = new DesktopPlatform(window, options.Environment, arguments);
        var environment = new ServiceEnvironment(platform.ShippedAssetsPath, platform.ServicesPath, platform.Time);
        using var servers = LocalServer.Start(environment, ServiceList.Create);
        platform.FindPage = new BrowserLinks(environment, servers.Address).FindPage;
        using var world = new World(platform, new FilePreferenceStore(Path.Combine(platform.PersistentDataPath, "preferences.json")));
        world.Http = new HttpClient(servers.Handler);
        world.Pictures = new PictureMaker();
        using var sound = AudioDevice.Open(world.Audio);
        GameLaunch.Start(world, options.Scene);
        using var termination = PosixSignalRegistration.Create(
            PosixSignal.SIGTERM,
            signal =>
            {
                // The loop ends by itself, so that progress is saved.
                signal.Cancel = true;
                world.RequestQuit();
            }
        );
        using var loop = new GameLoop(window, world, options);
        loop.Run();
    }
}
