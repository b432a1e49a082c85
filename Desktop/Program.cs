using Engine.Preferences;
using Lattix.Startup;
using Lattix.Support;
using PDLX.Content.Art;
using PDLX.Content.Art.Icons;
using PDLX.Content.Scenes;
using PDLX.Content.Sounds;
using PDLX.Content.Templates.Cars;
using PDLX.Desktop.Audio;
using PDLX.Desktop.Machine;
using PDLX.Desktop.Window;
using PDLX.Services;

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
        using var servers = LocalServer.Start(() => ServiceList.Create(platform.ShippedAssetsPath, platform.ServicesPath));
        platform.FindPage = servers.FindPage;
        using var world = new World(platform, new FilePreferenceStore(Path.Combine(platform.PersistentDataPath, "preferences.json")));
        world.Http = new HttpClient(servers.Handler);
        world.Pictures = new PictureMaker();
        LoadHooks.Run();
        IssueManager.Instance.Initialize();
        GameIcons.AddTo(world.Text.Library);
        SceneList.Register(world.Scenes);
        SoundLibrary.Register(world.Content);
        CarTemplates.Register(world.Content);

        var scene = options.Scene ?? SceneList.Start;
        if (!world.Scenes.IsKnown(scene))
            throw new FormatException($"There is no scene '{scene}', but {string.Join(", ", world.Scenes.Known)}.");

        using var sound = AudioDevice.Open(world.Audio);
        world.Scenes.Load(scene);
        using var loop = new GameLoop(window, world, options);
        loop.Run();
    }
}
